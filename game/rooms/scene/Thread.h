// Stitches around a thing in a room: a dashed line with round ends that runs along a closed outline, and its
// shadow. All of it is one shape.
#pragma once

#include <vector>

#include "engine/draw/Drawable.h"
#include "game/Engine.h"

class Thread : public Drawable {
 public:
  float stitchLength = 34, gap = 24, thickness = 11;  // pixels of the room's picture
  Color shadow{0, 0, 0, 0};
  float shadowDrop = 5;
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  void SetOutline(std::vector<Vector2> corners);

  Color tint() const override { return {}; }  // the shape has two colours of its own
  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, stitchLength, gap, thickness, shadow, shadowDrop, sortingLayer, sortingOrder)

 private:
  std::vector<Vector2> outline_;  // smooth, and closed: the last point is the first
};
