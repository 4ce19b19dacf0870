// Takes the player past the first minutes, in which everything begins by itself: the introduction to the
// first stage has been shown, and the player owns the first things of the room.
#pragma once

#include "game/home/progress/RoomsBackend.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/SavedTogether.h"

inline void SettleIn() {
  const SavedTogether all;
  QvMatch3::Match3StagesDB::instance()->currentStage().SetIntroMessageShown(true);
  const auto room = RoomsBackend::instance()->GetRoom("living");
  for (const char* thing : {"rug", "walls", "window"})
    room->GetVisualObject(thing)->visualObject->isOwned = true;
  RoomsBackend::instance()->Save();
}
