// How a piece falls from the centre of one slot to the centre of the next. It speeds up the more, the higher
// it is on the board, and hands back the time that it did not need, so that it can start its next move in the
// same step: a column falls without a hitch at any frame rate.
#pragma once

#include <cstdint>

#include "engine/base/Maths.h"
#include "game/Engine.h"

namespace QvMatch3 {

class SlotComponent;

struct UpdateParams {
  int udpateIteration;  // 0 for the first advance in a step; only that one accelerates
  float deltaTime;
};
struct UpdateResult {
  bool wasTraveling = false;
  float leftOverDeltaTime = 0;  // 0 when the end was not reached
};

// Moves a point towards the end, along both axes at the same speed and never past it. Answers the time left
// over.
float TravelTowards(Vector3& position, Vector3 end, float speed, float deltaTime);
bool IsSamePosition(Vector3 a, Vector3 b);

class ChipPhysics {
 public:
  Vector3 movingFrom{0}, movingTo{0};  // in the board's space
  Vector3 currentPosition{0};
  Vector3 velocity{0};  // kept when a move ends: a piece that falls on carries its speed along
  bool isActive = false;
  float lastMoveTime = -2;
  int64_t lastMoveFrameIndex = -2;

  float speed() const { return std::max(velocity.x, velocity.y); }
  void SetSpeed(float speed) { velocity.x = velocity.y = speed; }
  bool isArrivedToDestination() const { return IsSamePosition(currentPosition, movingTo); }

  void StartMove(Vector3 from, Vector3 to, int64_t frameIndex, float currentTime);
  UpdateResult OnUpdate(SlotComponent& piece, const UpdateParams& params);
};

}  // namespace QvMatch3
