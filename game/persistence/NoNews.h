// Marks saves that don't result from the player's actions: a record created because code asked for it, lives
// stored again because the clock was put back, owed coins that are paid out. While a NoNews exists, documents
// are saved as usual, but cloud save isn't told:
//
//   const NoNews asked;
//   Save();
//
// Otherwise a device on which nothing happened would count as changed, and its old state might win.
#pragma once

class NoNews {
 public:
  [[nodiscard]] NoNews();
  ~NoNews();
  NoNews(const NoNews&) = delete;

  static bool IsSaved();  // for the document store: whether a NoNews exists
};
