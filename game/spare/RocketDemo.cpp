#include "game/spare/RocketDemo.h"

#include <cmath>
#include <numbers>

namespace {

Vector3 UpTurnedBy(float radians) {
  return {-std::sin(radians), std::cos(radians), 0};
}

}  // namespace

RocketDemo::Tangents RocketDemo::FindOuterTangents(const Circle& c1, const Circle& c2) {
  bool firstIsLarger = c1.radius > c2.radius;
  const Circle &larger = firstIsLarger ? c1 : c2, &smaller = firstIsLarger ? c2 : c1;
  Vector2 way(larger.position - smaller.position);
  float gama = std::atan2(way.y, way.x);
  float beta = std::asin((larger.radius - smaller.radius) / glm::length(way));
  float first = gama + beta, second = gama - beta + std::numbers::pi_v<float>;
  Vector3 u1 = UpTurnedBy(first), u2 = UpTurnedBy(second);
  return {gama,
          beta,
          first,
          first,
          second,
          smaller,
          larger,
          c1.position + u1 * c1.radius,
          c2.position + u1 * c2.radius,
          c1.position + u2 * c1.radius,
          c2.position + u2 * c2.radius};
}
