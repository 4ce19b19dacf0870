#include "engine/draw/DistanceField.h"

#include <gtest/gtest.h>

#include <cmath>

namespace engine {
namespace {

// A disc, drawn with soft edges at three pixels a step.
TEST(DistanceFieldTest, KnowsTheDistanceToAFractionOfAStep) {
  constexpr int side = 90, perStep = 3, margin = 10;
  constexpr double middle = 45.4, radius = 31.7;
  std::vector<uint8_t> grey;
  for (int y = 0; y < side; ++y) {
    for (int x = 0; x < side; ++x) {
      double inside = radius - std::hypot(x + 0.5 - middle, y + 0.5 - middle);
      grey.push_back(static_cast<uint8_t>(std::clamp(inside + 0.5, 0.0, 1.0) * 255));
    }
  }
  DistanceField field({grey.data(), side, side, side}, perStep, margin);
  ASSERT_EQ(field.width, side / perStep + 2 * margin);
  for (int y = 0; y < field.height; ++y) {
    for (int x = 0; x < field.width; ++x) {
      double centre = middle / perStep + margin;
      double distance = std::hypot(x + 0.5 - centre, y + 0.5 - centre) - radius / perStep;
      ASSERT_NEAR(field.distances[static_cast<size_t>(y * field.width + x)], distance, 0.1) << x << ' ' << y;
    }
  }
}

}  // namespace
}  // namespace engine
