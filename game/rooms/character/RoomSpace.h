// Converts a room's measures, as written by the scripts that take its picture, to the game's space. In the
// scripts' space z is up, and things face -y. In the game's, y is up, and things face +z.
#pragma once

#include "engine/base/Json.h"
#include "game/Engine.h"

namespace RoomSpace {

inline Vector3 Place(Vector3 measured) {
  return {-measured.x, measured.z, -measured.y};
}

inline Vector3 Place(const Json& measured) {
  return Place(
      Vector3(measured.at(0).get<float>(), measured.at(1).get<float>(), measured.at(2).get<float>()));
}

// Degrees about the vertical axis.
inline Vector3 Turn(float measured) {
  return {0, -measured, 0};
}

// Place and rotation of a camera, from the rows of its matrix. A camera looks along its -z in the scripts,
// and along its z in the game.
inline Vector3 Column(const Json& rows, size_t column) {
  return Place(Vector3(rows.at(0).at(column).get<float>(), rows.at(1).at(column).get<float>(),
                       rows.at(2).at(column).get<float>()));
}
inline Vector3 PlaceOf(const Json& rows) {
  return Column(rows, 3);
}
inline Quaternion TurnOf(const Json& rows) {
  return glm::normalize(glm::quat_cast(glm::mat3(Column(rows, 0), Column(rows, 1), -Column(rows, 2))));
}

}  // namespace RoomSpace
