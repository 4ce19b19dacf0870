// Celebrates a completed room or car: first a banner, then its gifts, then the list, where the next one
// opens. The gifts are owed until they have been shown, even if the game is closed in between.
#pragma once

#include "game/home/HomeCards.h"
#include "game/home/progress/ProgressState.h"

class Completion : public Component {
 public:
  std::string title;  // a key of the texts

  // Once everything is owned, saves that the room or car is complete. Returns whether there is something to
  // celebrate.
  bool Note(const ProgressState& progress) const;

  void Celebrate(HomeCards* list);

  FIELDS(title)

 private:
  Ref<HomeCards> list_;

  const HomePlace& place() const;
  void OnWellDone();
  void OnGiftsTaken();
};
