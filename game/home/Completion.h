// The end of the room or the car that a home shows: a banner, its gifts, and then the list, where the next
// one opens. The gifts are owed until they have been shown, whatever comes between.
#pragma once

#include "game/home/HomeCards.h"
#include "game/home/progress/ProgressState.h"

class Completion : public Component {
 public:
  std::string title;  // a key of the texts

  // Saves it when all is there. Answers whether there is something to celebrate.
  bool Note(const ProgressState& progress) const;

  void Celebrate(HomeCards* list);

  FIELDS(title)

 private:
  Ref<HomeCards> list_;

  const HomePlace& place() const;
  void OnWellDone();
  void OnGiftsTaken();
};
