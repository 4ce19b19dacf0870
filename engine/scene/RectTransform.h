// A rectangle of the user interface. Its edges are tied to anchors in its parent's rectangle: (0, 0) is the
// parent's lower left, (1, 1) its upper right. Without a parent the whole screen takes the parent's place.
#pragma once

#include <array>

#include "engine/scene/Transform.h"

namespace engine {

class RectTransform : public Transform {
 public:
  Vector2 anchorMin{0.5f}, anchorMax{0.5f};
  Vector2 pivot{0.5f};  // the point that offset places, and about which the rectangle turns and scales
  Vector2 offset{0};    // from the anchors (interpolated by the pivot) to the pivot
  Vector2 size{100};    // added to the space between the anchors

  void SetAnchors(Vector2 min, Vector2 max);
  void SetPivot(Vector2 to);
  void SetOffset(Vector2 to);
  void SetSize(Vector2 relativeToAnchors);
  void SetActualSize(Vector2 to);  // whatever the anchors are
  void SetLocalPosition(Vector3 local) override;

  // In local units, the pivot at (0, 0).
  Rect rect() const;

  // Bottom left, top left, top right, bottom right.
  std::array<Vector3, 4> LocalCorners() const;
  std::array<Vector3, 4> WorldCorners() const;

  FIELDS_WITH(Transform, anchorMin, anchorMax, pivot, offset, size)

 protected:
  void Refresh() const override;

 private:
  mutable Rect rect_;

  Rect Space() const;  // the parent's rectangle
  Vector2 AnchorPoint() const;
};

}  // namespace engine
