// A spring that brings the shown displacement of a slot back to rest. Explosions push it, touches pull it. It
// advances in steps of a fixed length, so that its motion doesn't depend on the frame rate.
#pragma once

#include "engine/base/Maths.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct PositionIntegrator {
  static constexpr float step = 0.016666668f;

  Vector3 currentPosition{0}, prevPosition{0};
  Vector3 acceleration{0};
  float time = 0;  // not simulated yet

  void ResetAcceleration() { acceleration = Vector3(0); }
  void SetPosition(Vector3 position) { currentPosition = prevPosition = position; }
  void Update(float deltaTime, float dampingFactor, float stiffness);
};

}  // namespace QvMatch3
