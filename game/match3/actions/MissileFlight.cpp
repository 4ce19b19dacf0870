#include "game/match3/actions/MissileFlight.h"

#include <numbers>

namespace QvMatch3 {
namespace {

constexpr float pi = std::numbers::pi_v<float>;
constexpr float turn = 2 * pi;

constexpr float updateTime = 1 / 60.0f;  // the tuning gives the speed gained per this time
constexpr float leastSpeed = 1;          // in cells a second, so that the missile arrives with any curves

Vector2 Direction(float angle) {
  return {std::cos(angle), std::sin(angle)};
}

}  // namespace

Vector2 MissileFlight::Arc::At(float angle) const {
  return center + Direction(startAngle + angle) * radius;
}

MissileFlight::MissileFlight(const SeekingMissileActionSettings& settings, float slotWidth, Vector2 start,
                             Vector2 end, float t)
    : position(start),
      settings_(settings),
      bigRadius_(slotWidth * settings.bigRadiusNormalized),
      bigExitAngle_(turn * Clamp01(settings.bigExitDistanceRange.Lerp(t))),
      smallExitAngle_(turn * settings.smallExitDistanceRange.Lerp(1 - t)) {
  const FloatRange& gain = settings.bigCircleAccelerationCurve.range;
  const bool canFly = bigRadius_ > 0 && std::max(gain.min, gain.max) > 0;
  const auto found = canFly ? BestTrajectory(start, end) : std::nullopt;
  if (!found) {
    position = end;
    state = State::Landed;
    return;
  }
  trajectory_ = *found;
  Place();
}

// The path that leaves the start with the centre of the large circle in that direction. Empty if the end lies
// within the small circle.
std::optional<MissileFlight::Trajectory> MissileFlight::TrajectoryFromAngle(float bigAngle, Vector2 start,
                                                                            Vector2 end) const {
  Trajectory found{.lineEnd = end};
  Arc &big = found.big, &small = found.small;
  big = {start + Direction(bigAngle) * bigRadius_, bigRadius_, bigAngle + pi, bigExitAngle_};

  small.startAngle = big.startAngle + big.exitAngle;
  small.radius = big.radius * settings_.radiusRatio;
  small.center = big.center + Direction(small.startAngle) * (big.radius - small.radius);

  const Vector2 fromEnd = small.center - end;
  const float distance = glm::length(fromEnd);
  if (distance < small.radius + 0.001f) return {};

  // The path leaves the circle where the line to the end is a tangent.
  const float exit = std::atan2(fromEnd.y, fromEnd.x) + std::asin(small.radius / distance) + pi / 2;
  small.exitAngle = std::fmod(exit - small.startAngle, turn);
  if (small.exitAngle < 0) small.exitAngle += turn;
  found.lineStart = small.At(small.exitAngle);
  return found;
}

// Tries 36 directions, and takes the path whose second arc is closest to its ideal length.
std::optional<MissileFlight::Trajectory> MissileFlight::BestTrajectory(Vector2 start, Vector2 end) const {
  auto from = [&](int degrees) {
    return TrajectoryFromAngle(static_cast<float>(degrees) * turn / 360, start, end);
  };
  if (settings_.overrideBigAngle) return from(settings_.bigAngle);

  std::optional<Trajectory> best;
  auto fault = [&](const Trajectory& way) { return std::abs(way.small.exitAngle - smallExitAngle_); };
  for (int degrees = 0; degrees < 360; degrees += 10) {
    auto way = from(degrees);
    if (way && (!best || fault(*way) < fault(*best))) best = way;
  }
  return best;
}

float MissileFlight::Length() const {
  if (state == State::BigCircle) return trajectory_.big.Length();
  if (state == State::SmallCircle) return trajectory_.small.Length();
  return glm::distance(trajectory_.lineStart, trajectory_.lineEnd);
}

void MissileFlight::Advance(float time) {
  for (; time > 0 && state != State::Landed; time -= updateTime) Step(std::min(time, updateTime));
  Place();
}

void MissileFlight::Step(float time) {
  const CurveParameters& gain = state == State::BigCircle     ? settings_.bigCircleAccelerationCurve
                                : state == State::SmallCircle ? settings_.smallCircleAccelerationCurve
                                                              : settings_.lineAccelerationCurve;
  speed_ += gain.Evaluate(time_) * time / updateTime;
  distance_ += std::max(leastSpeed, speed_) * time;
  time_ += time;

  while (state != State::Landed && distance_ >= Length()) {
    distance_ -= Length();
    time_ = 0;
    state = static_cast<State>(static_cast<int>(state) + 1);
  }

  const float highest = settings_.maxAltitude;
  if (state < State::Line) {
    height = heightAtDescent_ = std::min(height + highest / settings_.timeToMaxAltitude * time, highest);
  } else if (state == State::Line) {
    height = heightAtDescent_ * (1 - distance_ / Length());
  } else {
    height = 0;
  }
}

void MissileFlight::Place() {
  if (state == State::Landed) {
    position = trajectory_.lineEnd;
  } else if (state == State::Line) {
    direction = glm::normalize(trajectory_.lineEnd - trajectory_.lineStart);
    position = trajectory_.lineStart + direction * distance_;
  } else {
    const Arc& arc = state == State::BigCircle ? trajectory_.big : trajectory_.small;
    const float angle = distance_ / arc.radius;
    position = arc.At(angle);
    direction = Direction(arc.startAngle + angle + pi / 2);
  }
}

}  // namespace QvMatch3
