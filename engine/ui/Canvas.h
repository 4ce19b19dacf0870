// Says in front of what everything below its object is drawn. Inside one canvas the tree's order decides; a
// canvas within another lifts its part of the tree out, or lets it lie deeper.
#pragma once

#include "engine/draw/DrawGroup.h"

namespace engine {

class Canvas : public DrawGroup {
 public:
  std::optional<SortingLayer> sortingLayer;  // none: that of the canvas above
  int sortingOrder = 0;                      // within the layer, among all canvases

  std::optional<Sorting> SortingBelow() const override;

  FIELDS(sortingLayer, sortingOrder)

 private:
  mutable Canvas* above_ = nullptr;
  mutable uint32_t structure_ = 0;  // of the world in which that was so
};

}  // namespace engine
