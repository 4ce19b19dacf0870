// Marks saves whose changes are no reason to keep this device's state if another device has a newer one:
// payments, because they are credited again in the newer state, and small things such as the chosen room or
// the sound settings. While a MinorNews exists, documents are saved as usual, and cloud save sends them:
//
//   const MinorNews paid;
//   Credit(product);
//
// Otherwise a payment that is credited late would make the state in which a device was left look newer than
// everything that the player did on another device since.
#pragma once

class MinorNews {
 public:
  [[nodiscard]] MinorNews();
  ~MinorNews();
  MinorNews(const MinorNews&) = delete;

  static bool IsSaved();  // for cloud save: whether a MinorNews exists
};
