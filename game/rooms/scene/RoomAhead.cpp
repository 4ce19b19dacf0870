#include "game/rooms/scene/RoomAhead.h"

#include "engine/model/Model.h"
#include "game/home/HomeIndex.h"
#include "game/rooms/scene/RoomsDB.h"

void RoomAhead::OnStarted() {
  HomeIndex::BringBack(HomeIndex::Home::Rooms);  // the game always begins in the rooms
  Run(Load());
}

// Waits for a frame, so that the splash's own pictures come first.
Steps RoomAhead::Load() {
  co_await NextFrame{};
  RoomsDB::instance()->LoadAhead();
  Model::IsReady("mia");  // begins to load it
}
