// For what is saved though the player did nothing: a record that is made because somebody asked for it, lives
// that two clocks see apart, coins that were owed and are paid. While one of these lives, documents are saved
// as ever, and cloud save does not hear of it.
//
//   const NoNews asked;
//   Save();
//
// Else a device on which nothing has happened would count as changed, and its old state might win.
#pragma once

class NoNews {
 public:
  [[nodiscard]] NoNews();
  ~NoNews();
  NoNews(const NoNews&) = delete;

  static bool IsSaved();  // for the store of documents: one of them lives
};
