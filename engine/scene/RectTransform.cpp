#include "engine/scene/RectTransform.h"

#include "engine/scene/Screen.h"

namespace engine {

Rect RectTransform::Space() const {
  Transform* above = Above();
  if (auto* rect = dynamic_cast<RectTransform*>(above)) return rect->rect();
  if (above) return {};
  Vector2 screen = Screen::Size();
  return {-screen.x / 2, -screen.y / 2, screen.x, screen.y};
}

Vector2 RectTransform::AnchorPoint() const {
  Rect space = Space();
  return space.Min() + Vector2(space.width, space.height) * (anchorMin + (anchorMax - anchorMin) * pivot);
}

void RectTransform::Refresh() const {
  Rect space = Space();
  Vector2 actual = Vector2(space.width, space.height) * (anchorMax - anchorMin) + size;
  Vector2 corner = -actual * pivot;
  rect_ = {corner.x, corner.y, actual.x, actual.y};
  place_ = Vector3(AnchorPoint() + offset, position.z);
}

Rect RectTransform::rect() const {
  LocalToWorld();
  return rect_;
}

void RectTransform::SetAnchors(Vector2 min, Vector2 max) {
  anchorMin = min;
  anchorMax = max;
  Changed();
}

void RectTransform::SetPivot(Vector2 to) {
  pivot = to;
  Changed();
}

void RectTransform::SetOffset(Vector2 to) {
  offset = to;
  Changed();
}

void RectTransform::SetSize(Vector2 relativeToAnchors) {
  size = relativeToAnchors;
  Changed();
}

void RectTransform::SetActualSize(Vector2 to) {
  Rect now = rect();
  SetSize(size + to - Vector2(now.width, now.height));
}

void RectTransform::SetLocalPosition(Vector3 local) {
  offset = Vector2(local) - AnchorPoint();
  position.z = local.z;
  Changed();
}

std::array<Vector3, 4> RectTransform::LocalCorners() const {
  Rect r = rect();
  return {Vector3(r.x, r.y, 0), Vector3(r.x, r.y + r.height, 0), Vector3(r.x + r.width, r.y + r.height, 0),
          Vector3(r.x + r.width, r.y, 0)};
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
  auto corners = LocalCorners();
  for (Vector3& corner : corners) corner = ToWorld(corner);
  return corners;
}

}  // namespace engine
