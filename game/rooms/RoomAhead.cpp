#include "game/rooms/RoomAhead.h"

#include "game/rooms/RoomsDB.h"

void RoomAhead::OnStarted() {
  RoomsDB::instance()->LoadAhead();
}
