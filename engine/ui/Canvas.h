// Sets the drawing order of everything below its object. Within one canvas the tree's order decides. A canvas
// inside another moves its part of the tree in front of the rest, or behind it.
#pragma once

#include "engine/draw/DrawGroup.h"

namespace engine {

class Canvas : public DrawGroup {
 public:
  std::optional<SortingLayer> sortingLayer;  // absent: that of the canvas above
  int sortingOrder = 0;                      // within the layer, among all canvases

  std::optional<Sorting> SortingBelow() const override;

  FIELDS(sortingLayer, sortingOrder)

 private:
  mutable Canvas* above_ = nullptr;
  mutable uint32_t structure_ = 0;  // the World::structure() for which above_ was found
};

}  // namespace engine
