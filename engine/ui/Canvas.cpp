#include "engine/ui/Canvas.h"

#include "engine/scene/Object.h"

namespace engine {

std::optional<Sorting> Canvas::SortingBelow() const {
  if (sortingLayer) return Sorting{*sortingLayer, sortingOrder};
  Object* parent = object().parent();
  Canvas* above = parent ? parent->GetAbove<Canvas>() : nullptr;
  return Sorting{above ? above->SortingBelow()->layer : SortingLayer{}, sortingOrder};
}

}  // namespace engine
