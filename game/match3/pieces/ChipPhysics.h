// How a piece falls from the centre of one slot to the centre of the next. It accelerates faster the higher
// it is on the board. If it arrives before the step is over, its next move can use the rest of the time. So a
// column falls smoothly at any frame rate.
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
  float leftOverDeltaTime = 0;  // 0 if the end was not reached
};

// Moves a point towards the end, along both axes at the same speed and never past it. Returns the
// time left over.
float TravelTowards(Vector3& position, Vector3 end, float speed, float deltaTime);
bool IsSamePosition(Vector3 a, Vector3 b);

class ChipPhysics {
 public:
  Vector3 movingFrom{0}, movingTo{0};  // in the board's space
  Vector3 currentPosition{0};
  Vector3 velocity{0};  // kept when a move ends, so that a piece that falls on keeps its speed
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
