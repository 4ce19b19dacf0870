#include "game/rooms/scene/RoomAhead.h"

#include "engine/model/Model.h"
#include "game/rooms/scene/RoomsDB.h"

void RoomAhead::OnStarted() {
  RoomsDB::instance()->LoadAhead();
  Model::IsReady("mia");  // not yet, but it is on its way
}
