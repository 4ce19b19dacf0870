#include "engine/ui/Canvas.h"

#include "engine/scene/World.h"

namespace engine {

std::optional<Sorting> Canvas::SortingBelow() const {
  if (sortingLayer) return Sorting{*sortingLayer, sortingOrder};
  if (structure_ != World::structure()) {  // called for every drawable in every frame
    structure_ = World::structure();
    Object* parent = object().parent();
    above_ = parent ? parent->GetAbove<Canvas>() : nullptr;
  }
  return Sorting{above_ ? above_->SortingBelow()->layer : SortingLayer{}, sortingOrder};
}

}  // namespace engine
