// The flight of one missile. Its way has three parts, which pass smoothly into each other: an arc of a large
// circle that begins at the start, an arc of a small circle that touches it from inside, and the straight
// line from there to the end. It gains speed all the way, and takes equally long however often it is
// advanced.
#pragma once

#include <optional>

#include "game/match3/tuning/SeekingMissileSettings.h"

namespace QvMatch3 {

class MissileFlight {
 public:
  enum class State { BigCircle, SmallCircle, Line, Landed };

  // Where it is now.
  State state = State::BigCircle;
  Vector2 position{0};
  Vector2 direction{0, 1};  // of travel
  float height = 0;

  // t, from 0 to 1, chooses between a short first arc with a long second one, and the other way round.
  // Without a way, a radius or a speed the missile lands at once.
  MissileFlight(const SeekingMissileActionSettings& settings, float slotWidth, Vector2 start, Vector2 end,
                float t);

  void Advance(float time);

 private:
  struct Arc {  // against the clock; angles in radians
    Vector2 center{0};
    float radius = 0;
    float startAngle = 0, exitAngle = 0;  // the second counts from the first

    float Length() const { return radius * exitAngle; }
    Vector2 At(float angle) const;
  };
  struct Trajectory {
    Arc big, small;
    Vector2 lineStart{0}, lineEnd{0};
  };

  const SeekingMissileActionSettings& settings_;
  const float bigRadius_;
  const float bigExitAngle_, smallExitAngle_;  // the second as it should be
  Trajectory trajectory_;
  float distance_ = 0;  // on the current part of the way
  float time_ = 0;      // since it began
  float speed_ = 0;
  float heightAtDescent_ = 0;

  std::optional<Trajectory> TrajectoryFromAngle(float bigAngle, Vector2 start, Vector2 end) const;
  std::optional<Trajectory> BestTrajectory(Vector2 start, Vector2 end) const;
  float Length() const;  // of the current part
  void Step(float time);
  void Place();
};

}  // namespace QvMatch3
