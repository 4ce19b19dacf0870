// The end of a room or a car: a banner, its gifts, and then whatever shows the next one. The gifts are owed
// until they have been shown, whatever comes between.
#pragma once

#include "engine/base/Callback.h"
#include "game/home/HomePlace.h"
#include "game/home/progress/ProgressState.h"

class Completion : public Component {
 public:
  std::string title;  // a key of the texts

  // Saves it when all is there. Answers whether there is something to celebrate.
  static bool Note(const HomePlace& place, const ProgressState& progress);

  void Celebrate(const HomePlace& place, Callback<> onGiftsTaken);

  FIELDS(title)

 private:
  std::string name_;
  GiftsDefinition gifts_;
  Callback<> onGiftsTaken_;

  void OnWellDone();
  void OnGiftsTaken();
};
