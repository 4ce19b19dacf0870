#include "game/rooms/scene/RoomAhead.h"

#include "game/rooms/scene/RoomsDB.h"

void RoomAhead::OnStarted() {
  RoomsDB::instance()->LoadAhead();
}
