// The end of a room or a car: a banner, its gifts, and then the list, where the next one opens. The gifts are
// owed until they have been shown, whatever comes between.
#pragma once

#include "game/home/HomeCards.h"
#include "game/home/progress/ProgressState.h"

class Completion : public Component {
 public:
  std::string title;  // a key of the texts

  // Saves it when all is there. Answers whether there is something to celebrate.
  static bool Note(const HomePlace& place, const ProgressState& progress);

  void Celebrate(const HomePlace& place, HomeCards* list);

  FIELDS(title)

 private:
  const HomePlace* place_ = nullptr;  // that is celebrated
  Ref<HomeCards> list_;

  void OnWellDone();
  void OnGiftsTaken();
};
