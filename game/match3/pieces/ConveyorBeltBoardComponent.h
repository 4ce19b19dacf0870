// A conveyor belt. After each move of the player, once the board has come to rest, everything on the belt
// shifts by one cell. On a loop, the last cell leads to the first. On an open belt, the contents of the last
// cell leave the board through a pipe and return through another one at the first cell, or they jump there.
//
// The contents change cells at once when a shift starts; only their display travels. Each cell is locked
// until its new contents have arrived.
#pragma once

#include <vector>

#include "game/match3/board/BoardComponent.h"
#include "game/match3/board/Lock.h"
#include "game/match3/kinds/PositionType.h"
#include "game/match3/levels/ConveyorBelts.h"
#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

class Match3Board;
struct ConveyorBeltSettings;

// The ground of a belt's cell, which travels with the contents.
class ConveyorBeltPlate final : public Blocker {
 public:
  ConveyorBeltPlate() : Blocker(RidesBelt) {}
};

// A gap. A belt carries it along.
class EmptyConveyorSpace final : public Blocker {
 public:
  EmptyConveyorSpace() : Blocker(ClosesSlot | NoPowerupCreated | Occupies | RidesBelt) {}
};

class ConveyorBeltBoardComponent final : public BoardComponent {
 public:
  struct Ground {
    IntVector2 cell, way;  // the direction of the belt there
  };

  // The display of the belt itself.
  std::vector<Ground> ground;
  Color color;
  float tile = 0;                // how far the last shift has moved it, from 0 to 1 cell
  Shown entrancePipe, exitPipe;  // at the last cell, where things leave, and at the first

  void Init(Match3Game& game, const LevelDefinition::ConveyorBelt& belt, int colorIndex);

  bool isMoving() const { return isMoving_; }
  int lastMoveConveyorTookAction() const { return movesCountWhenTookAction_; }
  bool needsToActivateConveyor() const;  // the player has moved since the last shift
  bool IsMoveConveyorSuspended() const;  // something on the belt is not at rest yet
  void Update(float deltaTime) override;

 private:
  // One leg of the way outside the board.
  struct LinearMove {
    Vector3 startPosition{0}, endPosition{0};
    Shown* pipe = nullptr;
    PositionType particles = PositionType::PipeEnterParticle;  // of the pipe
    bool resetVisuallyWhenStart = false;                       // soft bodies don't swing
    bool isJump = false;
    bool isStarted = false, isEnded = false;
  };

  // From one cell to the next.
  struct Movement {
    Slot* fromSlot;
    Slot* toSlot;
    std::vector<LinearMove> linearMoves;  // empty between neighbours
    float durationScale = 1;
    std::vector<SlotComponent*> moveComponents;  // travelling now
    bool isEnded = true;
  };

  // Where travelling things are shown, and at what size.
  struct Place {
    Vector3 position, scale{1};
    std::optional<Shown::Mouth> mouth = {};
  };

  Match3Game* game_ = nullptr;
  Match3Board* board_ = nullptr;
  std::vector<Movement> moveList_;  // one from each cell, in the order of travel
  Lock globalLock_;                 // locks the cells while things travel

  bool isMoving_ = false;
  float movingTime_ = 0;
  Color colorWhenStartMove_;
  int movesCountWhenTookAction_ = 0;  // the player's moves at the last shift

  const ConveyorBeltSettings& settings() const;

  void PlanWayOutside(const LevelDefinition::ConveyorBelt& belt, int colorIndex);
  void StartMove();
  void UpdateMove(float deltaTime);
  Place TravelOutside(Movement& movement, float progress);
  void Start(LinearMove& move, const Movement& movement);
  void End(LinearMove& move, const Movement& movement);
  void End(Movement& movement);
};

}  // namespace QvMatch3
