#include "engine/draw/View.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/Screen.h"

namespace engine {

Vector3 View::ToScreen(Vector3 world) const {
  Vector4 seen = toCamera * Vector4(world, 1), clipped = projection * seen;
  return {(clipped.x / clipped.w * 0.5f + 0.5f) * pixels.x, (clipped.y / clipped.w * 0.5f + 0.5f) * pixels.y,
          seen.z};
}

Vector3 View::ToWorld(Vector3 screen) const {
  Vector2 place = Vector2(screen) / pixels * 2.0f - 1.0f;
  float shrinking = projection[2][3] * screen.z + projection[3][3];  // with the distance, for a perspective
  Vector2 seen = place * shrinking / Vector2(projection[0][0], projection[1][1]);
  return Vector3(glm::inverse(toCamera) * Vector4(seen, screen.z, 1));
}

View View::Screen() {
  Vector2 half = Screen::Size() / 2.0f;
  View view;
  view.projection = glm::orthoLH_NO(-half.x, half.x, -half.y, half.y, -10000.0f, 10000.0f);
  view.pixels = Screen::Size();
  return view;
}

}  // namespace engine
