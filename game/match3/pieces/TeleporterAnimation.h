// How a piece passes through a portal: one cell into the pipe at the entrance, then from one cell before the
// exit to the exit.
#pragma once

#include <array>

#include "game/match3/board/Shown.h"
#include "game/match3/kinds/PositionType.h"
#include "game/match3/pieces/ChipPhysics.h"

namespace QvMatch3 {

class Slot;

class TeleporterAnimation {
 public:
  struct LinearMove {
    Vector3 startPosition{0}, endPosition{0};
    Shown* pipe = nullptr;
    bool isEntrance = false;
    bool isStarted = false;
  };

  std::array<LinearMove, 2> moves;
  int activeMoveIndex = 2;  // past the last one, it is at rest
  Vector3 currentPosition{0};
  float currentSpeed = 0;
  float lastMoveTime = -2;
  int64_t lastMoveFrame = -2;

  bool isActive() const { return activeMoveIndex < static_cast<int>(moves.size()); }

  void StartMove(const Slot& from, const Slot& to, float initialSpeed);
  UpdateResult OnUpdate(SlotComponent& piece, const UpdateParams& params);

 private:
  void StartLeg(LinearMove& move, SlotComponent& piece);
  void EndLeg(LinearMove& move, SlotComponent& piece);
  void Puff(const LinearMove& move, const SlotComponent& piece, PositionType type);
};

}  // namespace QvMatch3
