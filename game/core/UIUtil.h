// Places interface rectangles relative to each other, in the world's units.
#pragma once

#include <vector>

#include "engine/draw/Camera.h"
#include "engine/scene/RectTransform.h"
#include "game/Engine.h"
#include "game/core/Pair.h"

class UIUtil {
 public:
  Vector2 GetWorldDimensions(const RectTransform& rect) const;

  // The lower left and upper right corner of what encloses them all; upside down for none.
  Pair<Vector2, Vector2> GetAABB(const std::vector<Ref<RectTransform>>& rects) const;

  // To a point given in pixels of constrainRect's own size, from its lower left. It may lie outside.
  void PositionRectInsideRect(const RectTransform& constrainRect, RectTransform& rect,
                              Vector2 screenSpacePosition) const;

  // Holds its world position within the other's local bounds, which should stand at the origin.
  void RestrictRectTransform(RectTransform& rectTrans, const RectTransform& constrainingRectTrans) const;

  // Stretches it over what the camera sees, as a share of its parent's size.
  void AnchorRectInsideScreen(RectTransform& rectTrans, const Camera& camera) const;
};
