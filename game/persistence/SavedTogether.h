// What belongs together is saved together: all documents that are saved while one of these lives go out in
// one write, when it ends. A program that is killed leaves all of them or none.
//
//   SavedTogether bought;
//   inventory.Add(booster, 3);
//   wallet.BuyItem(price);
//
// Inside another one it belongs to that. It ends within its frame: in a coroutine, before the next co_await.
//
// Every document also stands in the preferences, which are read first. So this is one save of theirs; the
// documents' own files follow.
#pragma once

#include <string>

class SavedTogether {
 public:
  [[nodiscard]] SavedTogether();
  ~SavedTogether();
  SavedTogether(const SavedTogether&) = delete;

  // For the store of documents: whether this file will be written when the group ends.
  static bool Takes(const std::string& name, const std::string& file);
};
