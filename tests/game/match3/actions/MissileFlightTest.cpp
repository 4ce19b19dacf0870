#include "game/match3/actions/MissileFlight.h"

#include <gtest/gtest.h>

namespace QvMatch3 {
namespace {

using State = MissileFlight::State;

struct Flight : testing::Test {
  SeekingMissileActionSettings settings{.bigRadiusNormalized = 0.8f,
                                        .radiusRatio = 0.6f,
                                        .bigExitDistanceRange = {0.25f, 0.5f},
                                        .smallExitDistanceRange = {0.3f, 0.6f}};
  Flight() {
    settings.bigCircleAccelerationCurve = settings.smallCircleAccelerationCurve =
        settings.lineAccelerationCurve = {.range = {0.15f, 0.35f}, .duration = 0.5f};
  }
};

constexpr Vector2 start{-3, -2};

TEST_F(Flight, GoesSmoothlyFromTheStartToTheEnd) {
  for (Vector2 end : {Vector2{4, 3}, Vector2{-3, -1}, Vector2{-2, -2}, start}) {
    for (float t : {0.0f, 0.3f, 1.0f}) {
      MissileFlight flight(settings, 1, start, end, t);
      EXPECT_LT(glm::distance(flight.position, start), 1e-4f);
      Vector2 position = flight.position, direction = flight.direction;
      float longest = 0, sharpest = 1;
      for (int steps = 0; flight.state != State::Landed && steps < 10000; ++steps) {
        flight.Advance(0.001f);
        longest = std::max(longest, glm::distance(position, flight.position));
        sharpest = std::min(sharpest, glm::dot(direction, flight.direction));
        position = flight.position;
        direction = flight.direction;
      }
      EXPECT_EQ(flight.state, State::Landed);
      EXPECT_EQ(flight.position, end);
      EXPECT_LT(longest, 0.03f);
      EXPECT_GT(sharpest, 0.99f);
    }
  }
}

TEST_F(Flight, TakesEquallyLongAtAnyRate) {
  auto duration = [&](float frameTime) {
    MissileFlight flight(settings, 1, start, {4, 3}, 0.5f);
    float time = 0;
    for (; flight.state != State::Landed; time += frameTime) flight.Advance(frameTime);
    return time;
  };
  const float usual = duration(1 / 60.0f);
  EXPECT_GT(usual, 0.7f);
  EXPECT_LT(usual, 1.5f);
  EXPECT_NEAR(duration(1 / 20.0f), usual, 1 / 20.0f);
  EXPECT_NEAR(duration(1 / 144.0f), usual, 0.02f);
  EXPECT_EQ(duration(166), 166);
}

TEST_F(Flight, EndsAtOnceWhenItCannotFly) {
  SeekingMissileActionSettings small = settings, slow = settings, wide = settings;
  small.bigRadiusNormalized = 0;
  slow.bigCircleAccelerationCurve.range = {};
  wide.radiusRatio = 1;  // whichever way it turns, its own start lies on both circles
  for (auto* broken : {&small, &slow, &wide}) {
    MissileFlight flight(*broken, 1, start, start, 0.5f);
    EXPECT_EQ(flight.state, State::Landed);
  }
}

}  // namespace
}  // namespace QvMatch3
