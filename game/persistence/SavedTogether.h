// Groups saves that belong together. All documents saved while a SavedTogether exists are written in one step
// when it is destroyed. If the program is killed, either all of them are saved or none.
//
//   SavedTogether bought;
//   inventory.Add(booster, 3);
//   wallet.BuyItem(price);
//
// A nested SavedTogether joins the outer one. In a coroutine, it must be destroyed before the next co_await.
//
// Each document is stored in the preferences, which are read first, and in a file of its own. A group is a
// single save of the preferences; the files are written after it.
#pragma once

#include <string>

class SavedTogether {
 public:
  [[nodiscard]] SavedTogether();
  ~SavedTogether();
  SavedTogether(const SavedTogether&) = delete;

  // For the document store. If a group is open, it takes over writing this file, and the result is true.
  static bool Takes(const std::string& name, const std::string& file);
};
