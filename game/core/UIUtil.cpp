#include "game/core/UIUtil.h"

#include <limits>

#include "engine/scene/Object.h"

namespace {

enum Corner { BottomLeft, TopLeft, TopRight, BottomRight };

// Unlike std::clamp, this allows min > max.
float Clamp(float value, float min, float max) {
  return value < min ? min : value > max ? max : value;
}

}  // namespace

Vector2 UIUtil::GetWorldDimensions(const RectTransform& rect) const {
  auto corners = rect.WorldCorners();
  return {corners[TopRight].x - corners[TopLeft].x, corners[TopLeft].y - corners[BottomLeft].y};
}

Pair<Vector2, Vector2> UIUtil::GetAABB(const std::vector<Ref<RectTransform>>& rects) const {
  constexpr float far = std::numeric_limits<float>::infinity();
  Pair<Vector2, Vector2> box{Vector2(far), Vector2(-far)};
  for (RectTransform* rect : rects) {
    if (!rect) continue;
    Vector2 center = rect->Position(), half = GetWorldDimensions(*rect) / 2.0f;
    box.first = glm::min(box.first, center - half);
    box.second = glm::max(box.second, center + half);
  }
  return box;
}

void UIUtil::PositionRectInsideRect(const RectTransform& constrainRect, RectTransform& rect,
                                    Vector2 screenSpacePosition) const {
  auto corners = constrainRect.WorldCorners();
  Rect size = constrainRect.rect();
  rect.SetPosition(
      {LerpUnclamped(corners[BottomLeft].x, corners[BottomRight].x, screenSpacePosition.x / size.width),
       LerpUnclamped(corners[BottomLeft].y, corners[TopLeft].y, screenSpacePosition.y / size.height), 0});
}

void UIUtil::RestrictRectTransform(RectTransform& rectTrans,
                                   const RectTransform& constrainingRectTrans) const {
  Rect own = rectTrans.rect(), bounds = constrainingRectTrans.rect();
  Vector2 half(own.width / 2, own.height / 2);
  Vector2 min = bounds.Min() + half, max = bounds.Max() - half;
  Vector3 position = rectTrans.Position();
  rectTrans.SetPosition({Clamp(position.x, min.x, max.x), Clamp(position.y, min.y, max.y), 0});
}

void UIUtil::AnchorRectInsideScreen(RectTransform& rectTrans, const Camera& camera) const {
  View view = camera.view();
  Vector2 seen = view.ToWorld(Vector3(view.pixels, 0)) - view.ToWorld(Vector3(0));
  Vector2 space = GetWorldDimensions(*rectTrans.object().parent()->rect());
  rectTrans.SetAnchors({0, 0}, seen / space);
  rectTrans.SetOffset({0, 0});
  rectTrans.SetSize({0, 0});
}
