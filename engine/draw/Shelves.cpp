#include "engine/draw/Shelves.h"

#include <algorithm>

namespace engine {

std::optional<Shelves::Place> Shelves::Add(int width, int height) {
  auto gapIn = [&](Shelf& shelf) {
    return std::ranges::find_if(shelf.gaps, [&](const Gap& gap) { return gap.to - gap.from >= width; });
  };
  Shelf* best = nullptr;  // the lowest that is high enough
  for (Shelf& shelf : shelves_) {
    if (shelf.height < height || gapIn(shelf) == shelf.gaps.end()) continue;
    if (!best || shelf.height < best->height) best = &shelf;
  }
  int free = shelves_.empty() ? 0 : shelves_.back().y + shelves_.back().height;
  bool roomAbove = free + height <= height_ && width <= width_;
  if (roomAbove && (!best || best->height > height * 3 / 2))
    best = &shelves_.emplace_back(Shelf{free, height, {{0, width_}}});
  if (!best) return {};
  auto gap = gapIn(*best);
  Place place{gap->from, best->y};
  gap->from += width;
  if (gap->from == gap->to) best->gaps.erase(gap);
  return place;
}

void Shelves::Remove(const Place& place, int width) {
  auto shelf = std::ranges::find(shelves_, place.y, &Shelf::y);
  if (shelf == shelves_.end()) return;
  auto& gaps = shelf->gaps;
  auto next = std::ranges::find_if(gaps, [&](const Gap& gap) { return gap.from > place.x; });
  auto gap = gaps.insert(next, {place.x, place.x + width});
  if (gap + 1 != gaps.end() && gap->to == (gap + 1)->from) {
    gap->to = (gap + 1)->to;
    gaps.erase(gap + 1);
  }
  if (gap != gaps.begin() && (gap - 1)->to == gap->from) {
    (gap - 1)->to = gap->to;
    gaps.erase(gap);
  }
  auto isFree = [&](const Shelf& last) {
    return last.gaps.size() == 1 && last.gaps[0].to - last.gaps[0].from == width_;
  };
  while (!shelves_.empty() && isFree(shelves_.back())) shelves_.pop_back();
}

}  // namespace engine
