// Base of the renderers that build a shape over a board and draw one picture on it. The shape is kept until
// the next one is built.
#pragma once

#include "engine/draw/Drawable.h"
#include "game/Engine.h"

namespace QvMatch3 {

class ShapeRenderer : public Drawable {
 public:
  Ref<Texture> picture;
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  const Mesh& shape() const { return shape_.mesh(); }

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return picture; }
  void BuildMesh(MeshBuilder& mesh) override { mesh.Add(shape_.mesh()); }

  FIELDS_WITH(Drawable, picture, sortingLayer, sortingOrder)

 protected:
  MeshBuilder shape_;
};

}  // namespace QvMatch3
