// Marks saves whose changes are no reason to keep this device's state if another device has a newer one:
//
//   - payments, because they are credited again in the newer state
//   - a stage that was begun, but not won
//   - what follows a win or a purchase by itself, such as gifts, because the other device gives them, too
//   - small things, such as the chosen room or the sound settings
//
// While a MinorNews exists, documents are saved as usual, and cloud save sends them:
//
//   const MinorNews paid;
//   Credit(product);
//
// For example, a player leaves the phone and goes on playing on a tablet. If a payment is then credited on
// the phone, its old state has changed, but must not replace the progress from the tablet.
#pragma once

class MinorNews {
 public:
  [[nodiscard]] MinorNews();
  ~MinorNews();
  MinorNews(const MinorNews&) = delete;

  static bool IsSaved();  // for cloud save: whether a MinorNews exists
};
