#include "game/match3/board/PositionIntegrator.h"

namespace QvMatch3 {

void PositionIntegrator::Update(float deltaTime, float dampingFactor, float stiffness) {
  for (time += deltaTime; time >= step; time -= step) {
    Vector3 velocity = (currentPosition - prevPosition) * (1 - dampingFactor);
    prevPosition = currentPosition;
    Vector3 next = currentPosition + velocity + acceleration * step * step;
    currentPosition = next - next * (glm::length(next) * stiffness / 2);  // the pull back grows further out
  }
}

}  // namespace QvMatch3
