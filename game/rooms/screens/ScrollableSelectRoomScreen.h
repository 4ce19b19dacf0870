// The rooms of the house, to pick from.
#pragma once

#include "game/home/HomeCards.h"
#include "game/rooms/scene/RoomsDB.h"

class ScrollableSelectRoomScreen : public HomeCards {
 protected:
  HomePlaces& places() const override { return *RoomsDB::instance(); }
};
