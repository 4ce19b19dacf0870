#include "game/rooms/character/RoomPlaces.h"
#include "game/rooms/character/RoomSpace.h"
RoomPlaces::RoomPlaces(const Json&) {
  things_.push_back({"sofa", {RoomSpace::Place(Vector3(1.53f,-1.5f,0)), 180}, Spot{RoomSpace::Place(Vector3(1.53f,-0.92f,0.38f)), 0}});
  things_.push_back({"table", {RoomSpace::Place(Vector3(2.7f,-2.3f,0)), 90}, {}});
}
const RoomPlaces::Thing* RoomPlaces::Find(std::string_view name) const {
  for (auto& thing : things_) if (thing.name == name) return &thing;
  return nullptr;
}
std::vector<Vector3> RoomPlaces::Way(Vector3 from, Vector3 to) const { return {from, to}; }
