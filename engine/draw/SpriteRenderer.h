// Shows a sprite in the world, its middle on the object's place: pieces, effects, rooms.
#pragma once

#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

namespace engine {

class SpriteRenderer : public Drawable {
 public:
  Ref<Sprite> sprite;
  bool flipX = false, flipY = false;
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  Rect bounds() const;  // in the object's own units; empty without a sprite

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override;
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, sprite, flipX, flipY, sortingLayer, sortingOrder)
};

}  // namespace engine
