#include "game/match3/kinds/Gravity.h"

#include <algorithm>

namespace QvMatch3 {
namespace {

struct Directions {
  Few<IntVector2, 4> force, ortho;
  Few<Gravity::SandflowDirection, 8> sandflow;
};

constexpr Directions DirectionsOf(bool up, bool down, bool left, bool right) {
  Directions made;
  if (up) made.force.push_back(IntVector2::up);
  if (down) made.force.push_back(IntVector2::down);
  if (left) made.force.push_back(IntVector2::left);
  if (right) made.force.push_back(IntVector2::right);

  if (up || down) {
    made.ortho.push_back(IntVector2::right);
    made.ortho.push_back(IntVector2::left);
  }
  if (left || right) {
    made.ortho.push_back(IntVector2::up);
    made.ortho.push_back(IntVector2::down);
  }

  for (IntVector2 force : made.force) {
    IntVector2 side = force.x == 0 ? IntVector2::left : IntVector2::up;
    made.sandflow.push_back({side, force});
    made.sandflow.push_back({-side, force});
  }
  return made;
}

// All sixteen possible gravities.
constexpr auto directions = [] {
  std::array<Directions, 16> all;
  for (size_t i = 0; i < all.size(); ++i) all[i] = DirectionsOf(i & 1, i & 2, i & 4, i & 8);
  return all;
}();

const Directions& Of(const Gravity& gravity) {
  return directions[gravity.up * 1u + gravity.down * 2u + gravity.left * 4u + gravity.right * 8u];
}

}  // namespace

const Few<IntVector2, 4>& Gravity::forceDirections() const {
  return Of(*this).force;
}
const Few<IntVector2, 4>& Gravity::orthoDirections() const {
  return Of(*this).ortho;
}
const Few<Gravity::SandflowDirection, 8>& Gravity::sandflowDirections() const {
  return Of(*this).sandflow;
}

bool Gravity::IsLettingIn(const SandflowDirection& slide) const {
  auto order = [](IntVector2 force) { return std::ranges::find(IntVector2::upDownLeftRight, force); };
  return std::ranges::none_of(sandflowDirections(), [&](const SandflowDirection& back) {
    return back.offset() == -slide.offset() && order(back.forceDirection) < order(slide.forceDirection);
  });
}

}  // namespace QvMatch3
