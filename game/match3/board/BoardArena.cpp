#include "game/match3/board/BoardArena.h"

#include <algorithm>
#include <ranges>

namespace QvMatch3 {

constexpr size_t blockSize = 64 * 1024;

BoardArena::~BoardArena() {
  for (const End& end : ends_ | std::views::reverse) end.destroy(end.object);
}

void* BoardArena::Take(size_t size, size_t alignment) {
  void* place = free_;
  if (!std::align(alignment, size, place, left_)) {
    left_ = std::max(blockSize, size + alignment);
    place = blocks_.emplace_back(new std::byte[left_]).get();
    std::align(alignment, size, place, left_);
  }
  free_ = static_cast<std::byte*>(place) + size;
  left_ -= size;
  return place;
}

}  // namespace QvMatch3
