// The flight of one missile. Its path has three parts that join smoothly: an arc of a large circle that
// starts at the launch point, an arc of a small circle that touches the large one from inside, and a straight
// line from there to the target. The missile gains speed all the way. The duration doesn't depend on the
// number of steps.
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

  // t, from 0 to 1, chooses between a short first arc with a long second one, and the reverse. If no path is
  // found, or the radius or the speed is 0, the missile lands at once.
  MissileFlight(const SeekingMissileActionSettings& settings, float slotWidth, Vector2 start, Vector2 end,
                float t);

  void Advance(float time);

 private:
  struct Arc {  // anticlockwise; angles in radians
    Vector2 center{0};
    float radius = 0;
    float startAngle = 0, exitAngle = 0;  // exitAngle is relative to startAngle

    float Length() const { return radius * exitAngle; }
    Vector2 At(float angle) const;
  };
  struct Trajectory {
    Arc big, small;
    Vector2 lineStart{0}, lineEnd{0};
  };

  const SeekingMissileActionSettings& settings_;
  const float bigRadius_;
  const float bigExitAngle_, smallExitAngle_;  // smallExitAngle_ is the ideal value
  Trajectory trajectory_;
  float distance_ = 0;  // on the current part of the path
  float time_ = 0;      // since the start of the current part
  float speed_ = 0;
  float heightAtDescent_ = 0;

  std::optional<Trajectory> TrajectoryFromAngle(float bigAngle, Vector2 start, Vector2 end) const;
  std::optional<Trajectory> BestTrajectory(Vector2 start, Vector2 end) const;
  float Length() const;  // of the current part
  void Step(float time);
  void Place();
};

}  // namespace QvMatch3
