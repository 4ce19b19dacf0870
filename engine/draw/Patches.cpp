#include "engine/draw/Patches.h"

#include <algorithm>
#include <limits>

namespace engine {
namespace {

constexpr float walk = 10'000;  // pixels that cost as much as another patch
constexpr size_t most = 12;

float Size(const Rect& area) {
  return area.width * area.height;
}

Rect Around(const Rect& a, const Rect& b) {
  Vector2 low = glm::min(a.Min(), b.Min()), size = glm::max(a.Max(), b.Max()) - low;
  return {low.x, low.y, size.x, size.y};
}

}  // namespace

void Patches::Add(Rect patch) {
  while (true) {
    auto waste = [&](const Rect& other) { return Size(Around(other, patch)) - Size(other) - Size(patch); };
    auto best = std::ranges::min_element(all_, {}, waste);
    if (best == all_.end() || (waste(*best) > walk && all_.size() < most)) break;
    patch = Around(*best, patch);
    all_.erase(best);
  }
  all_.push_back(patch);
}

}  // namespace engine
