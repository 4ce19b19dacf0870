// Places interface rectangles relative to each other, in world units.
#pragma once

#include <vector>

#include "engine/draw/Camera.h"
#include "engine/scene/RectTransform.h"
#include "game/Engine.h"
#include "game/core/Pair.h"

class UIUtil {
 public:
  Vector2 GetWorldDimensions(const RectTransform& rect) const;

  // The lower left and upper right corners of the box around all rectangles. Without any, the corners are
  // swapped: +infinity and -infinity.
  Pair<Vector2, Vector2> GetAABB(const std::vector<Ref<RectTransform>>& rects) const;

  // Moves rect to a point given in constrainRect's own units, from its lower left corner. The point may lie
  // outside.
  void PositionRectInsideRect(const RectTransform& constrainRect, RectTransform& rect,
                              Vector2 screenSpacePosition) const;

  // Keeps rectTrans inside the local bounds of constrainingRectTrans, which should be at the world's origin.
  void RestrictRectTransform(RectTransform& rectTrans, const RectTransform& constrainingRectTrans) const;

  // Stretches rectTrans over the area that the camera sees, by anchors relative to its parent.
  void AnchorRectInsideScreen(RectTransform& rectTrans, const Camera& camera) const;
};
