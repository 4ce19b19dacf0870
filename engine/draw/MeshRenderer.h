// Shows the mesh of the MeshFilter on the same object: shapes that the game makes itself.
#pragma once

#include "engine/draw/Drawable.h"

namespace engine {

// Holds a mesh for other code to fill. Several filters may share one.
class MeshFilter : public Component {
 public:
  std::shared_ptr<Mesh> mesh;

  FIELDS()
};

class MeshRenderer : public Drawable {
 public:
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  void BuildMesh(MeshBuilder& mesh) override;  // call Redraw() after the mesh has changed

  FIELDS_WITH(Drawable, sortingLayer, sortingOrder)
};

}  // namespace engine
