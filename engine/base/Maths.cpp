#include "engine/base/Maths.h"

namespace engine {

Quaternion FromEuler(Vector3 degrees) {
  Vector3 half = glm::radians(degrees) * 0.5f;
  Quaternion x(std::cos(half.x), std::sin(half.x), 0, 0);
  Quaternion y(std::cos(half.y), 0, std::sin(half.y), 0);
  Quaternion z(std::cos(half.z), 0, 0, std::sin(half.z));
  return y * x * z;
}

Vector3 ToEuler(const Quaternion& q) {
  glm::mat3 m = glm::mat3_cast(q);  // columns; m = Y * X * Z
  float level = std::hypot(m[2][0], m[2][2]);
  Vector3 angles;
  angles.x = std::atan2(-m[2][1], level);
  if (level > 1e-4f) {
    angles.y = std::atan2(m[2][0], m[2][2]);
    angles.z = std::atan2(m[0][1], m[1][1]);
  } else {  // looking straight up or down: y and z turn about the same axis
    angles.y = std::atan2(-m[0][2], m[0][0]);
    angles.z = 0;
  }
  return glm::degrees(angles);
}

}  // namespace engine
