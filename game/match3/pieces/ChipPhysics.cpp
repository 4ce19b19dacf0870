#include "game/match3/pieces/ChipPhysics.h"

#include "game/match3/board/Match3Board.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

float TravelTowards(Vector3& position, Vector3 end, float speed, float deltaTime) {
  float reach = deltaTime * speed;
  float distance = std::max(std::abs(position.x - end.x), std::abs(position.y - end.y));
  auto move = [&](float from, float to) {
    return std::abs(to - from) <= reach ? to : from + std::copysign(reach, to - from);
  };
  position = {move(position.x, end.x), move(position.y, end.y), end.z};
  return distance < reach ? deltaTime - distance / speed : 0;
}

bool IsSamePosition(Vector3 a, Vector3 b) {
  Vector3 way = a - b;
  return glm::dot(way, way) < 1e-10f;
}

void ChipPhysics::StartMove(Vector3 from, Vector3 to, int64_t frameIndex, float currentTime) {
  movingFrom = currentPosition = from;
  movingTo = to;
  lastMoveFrameIndex = frameIndex;
  lastMoveTime = currentTime;
  isActive = !isArrivedToDestination();  // without gravity, a new piece is already where it stays
}

UpdateResult ChipPhysics::OnUpdate(SlotComponent& piece, const UpdateParams& params) {
  if (!isActive || !piece.lastConnectedSlot) return {};
  const Slot& slot = *piece.lastConnectedSlot;
  const Match3Board& board = *slot.board;
  lastMoveTime = board.currentTime;
  lastMoveFrameIndex = board.currentFrameIndex;

  const GravitySettings& settings = *board.tuning.gravitySettings;
  float height = slot.normalizedPositionWithinBoard().y;
  float gravity = settings.gravityRange.Lerp(height);
  float minSpeed = settings.minVelocityRange.Lerp(height);
  for (int axis : {0, 1}) {
    velocity[axis] = std::max(minSpeed, velocity[axis]);
    bool isUnderWay = currentPosition[axis] != movingTo[axis];
    if (params.udpateIteration == 0 && isUnderWay) velocity[axis] += params.deltaTime * gravity;
  }

  float left =
      TravelTowards(currentPosition, movingTo, std::min(settings.maxVelocity, speed()), params.deltaTime);
  piece.shown.localPosition = currentPosition;
  isActive = !isArrivedToDestination();
  return {true, left};
}

}  // namespace QvMatch3
