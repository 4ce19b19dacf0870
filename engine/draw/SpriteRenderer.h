// Shows a sprite in the world, centred on the object: pieces, effects, rooms.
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

  Rect bounds() const { return sprite ? sprite->bounds() : Rect{}; }  // in the object's own units

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override;
  bool HasChanged() const override { return Shape{sprite, flipX, flipY} != built_; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, sprite, flipX, flipY, sortingLayer, sortingOrder)

 private:
  struct Shape {
    Sprite* sprite = nullptr;
    bool flipX = false, flipY = false;

    bool operator==(const Shape&) const = default;
  };
  Shape built_;  // what the mesh was made from
};

}  // namespace engine
