#include "engine/ui/PointerEvents.h"

#include "engine/scene/Screen.h"

namespace engine {

std::optional<Vector2> ScreenToLocal(const Transform& plane, Vector2 screen) {
  // The screen looks straight along z, so the plane's own z = 0 leaves two equations for two unknowns.
  const Matrix4& m = plane.LocalToWorld();
  Vector2 way = screen - Screen::Size() / 2.0f - Vector2(m[3]);
  float area = m[0].x * m[1].y - m[1].x * m[0].y;
  if (std::abs(area) < 1e-9f) return {};
  return Vector2(way.x * m[1].y - way.y * m[1].x, way.y * m[0].x - way.x * m[0].y) / area;
}

}  // namespace engine
