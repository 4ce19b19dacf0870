#include "game/rooms/scene/RoomAhead.h"

#include "engine/model/Model.h"
#include "game/home/HomeIndex.h"
#include "game/rooms/scene/RoomsDB.h"

void RoomAhead::OnStarted() {
  HomeIndex::BringBack(HomeIndex::Home::Rooms);  // the game begins there, wherever it ended
  Run(Load());
}

// The splash waits for pictures of its own, and comes first.
Steps RoomAhead::Load() {
  co_await NextFrame{};
  RoomsDB::instance()->LoadAhead();
  Model::IsReady("mia");  // not yet, but it is on its way
}
