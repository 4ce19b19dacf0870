// Where somebody stands, sits and walks in a room: in the game's space (RoomSpace.h), in metres.
//
// The floor is a grid. Whatever stands on it is in the way, bought or not, so that ways never change; what
// lies flat on the floor, or hangs above a head, is not.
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
    float turn = 0;  // degrees about the axis that is up
  };

  struct Thing {
    std::string name;
    Spot before;                        // on the floor, looking at it; always where one can get to
    std::map<std::string, Spot> seats;  // where one sits on it, in each of its looks
  };

  explicit RoomPlaces(const Json& measures);  // a room's room.json; throws when that is damaged

  const Thing* Find(std::string_view name) const;

  // Over the floor, round all that stands there, in straight legs; the first place is where it begins. It
  // leads as near as one can get.
  std::vector<Vector3> Way(Vector3 from, Vector3 to) const;

  // The same with people on the floor. It leads round them, unless that is no way at all, and ends beside who
  // stands at its end.
  std::vector<Vector3> Way(Vector3 from, Vector3 to, const std::vector<Vector3>& people) const;

 private:
  std::vector<Thing> things_;
  int side_ = 0;            // of the floor, in cells; the first one lies in the room's corner
  std::vector<bool> free_;  // that one can stand there, and get there; row by row

  Vector3 PlaceOf(size_t cell) const;
  std::optional<size_t> CellAt(Vector3 place) const;  // none off the floor
  std::vector<size_t> Neighbours(size_t cell) const;  // the free ones
  size_t NearestFree(Vector3 place, const std::vector<float>& detours = {}) const;
  bool IsFree(Vector3 place) const;
  bool IsOpen(Vector3 from, Vector3 to) const;  // all the straight way
  void KeepLargestArea();
};
