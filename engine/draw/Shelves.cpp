#include "engine/draw/Shelves.h"

namespace engine {

std::optional<Shelves::Place> Shelves::Add(int width, int height) {
  Shelf* best = nullptr;  // the lowest that is high enough
  for (Shelf& shelf : shelves_) {
    if (shelf.height < height || shelf.filled + width > width_) continue;
    if (!best || shelf.height < best->height) best = &shelf;
  }
  int free = shelves_.empty() ? 0 : shelves_.back().y + shelves_.back().height;
  bool roomAbove = free + height <= height_ && width <= width_;
  if (roomAbove && (!best || best->height > height * 3 / 2))
    best = &shelves_.emplace_back(Shelf{free, height, 0});
  if (!best) return {};
  Place place{best->filled, best->y};
  best->filled += width;
  return place;
}

}  // namespace engine
