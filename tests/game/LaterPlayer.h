// Makes the player an advanced one, who was last in this room and at this car (counted from 0) and has
// finished all before them.
#pragma once

#include "game/cars/model/CarsDB.h"
#include "game/home/HomeIndex.h"
#include "game/rooms/scene/RoomsDB.h"

inline void MoveOn(int room, int car) {
  const auto choose = [](HomePlaces& places, HomeIndex::Home home, int chosen) {
    for (HomePlace* place : places.all()) place->roomAccessor()->SetIsPassed(places.IndexOf(place) < chosen);
    HomeIndex::BringBack(home);
    RoomsBackend::instance()->SetSelectedRoomIndex(chosen);
  };
  choose(*CarsDB::instance(), HomeIndex::Home::Cars, car);
  choose(*RoomsDB::instance(), HomeIndex::Home::Rooms, room);  // last, because each start leads to the rooms
}
