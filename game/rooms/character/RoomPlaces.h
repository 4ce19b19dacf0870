// Where characters can stand, sit and walk in a room: in the game's space (RoomSpace.h), in metres.
//
// The floor is a grid. Everything that stands on it is in the way, bought or not, so that ways never change.
// Things that lie flat on the floor, or hang above a head, aren't in the way.
#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/base/Json.h"
#include "game/Engine.h"

class RoomPlaces {
 public:
  struct Spot {
    Vector3 place{0};
    float turn = 0;  // degrees about the vertical axis
  };

  struct Thing {
    std::string name;
    Spot before;                        // on the floor, facing the thing; can always be reached
    std::map<std::string, Spot> seats;  // the seat on it, for each of its looks
  };

  explicit RoomPlaces(const Json& measures);  // a room's room.json; throws when that is damaged

  const Thing* Find(std::string_view name) const;

  // Finds a way over the floor around everything that stands there, and returns its corners. The first is
  // `from`; the last is as near to `to` as a character can get.
  std::vector<Vector3> Way(Vector3 from, Vector3 to) const;

  // The same with people on the floor. The way leads around them if possible. If somebody stands at `to`, it
  // ends beside that person.
  std::vector<Vector3> Way(Vector3 from, Vector3 to, const std::vector<Vector3>& people) const;

 private:
  std::vector<Thing> things_;
  int side_ = 0;            // of the floor, in cells; the first cell is in the room's corner
  std::vector<bool> free_;  // whether a character can stand there, and get there; row by row

  Vector3 PlaceOf(size_t cell) const;
  std::optional<size_t> CellAt(Vector3 place) const;  // empty outside the floor
  std::vector<size_t> Neighbours(size_t cell) const;  // the free ones
  size_t NearestFree(Vector3 place, const std::vector<float>& detours = {}) const;
  bool IsFree(Vector3 place) const;
  bool IsOpen(Vector3 from, Vector3 to) const;  // whether the whole straight line is free
  void KeepLargestArea();
};
