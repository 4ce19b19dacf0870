// Rockets. A half flies along a row or a column and hits each slot that it passes. Two halves make a line,
// and several pairs make a cross.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/play/SwapRequest.h"

namespace QvMatch3 {

// One half of a rocket.
class FlyRocketPieceAction final : public SteppedAction {
 public:
  struct Params {
    IntVector2 position;
    IntVector2 direction;
    bool prelock = false;           // locks the whole path from the start
    bool ignoreOriginSlot = false;  // the other half hits it
    bool canUseScale = false;
    bool isHavingCarpet = false;
    std::shared_ptr<InputAffectorExport> affectorExport = {};
  };

  const Params params;
  const std::vector<Slot*> pathSlots;  // from the start to the edge of the board

  FlyRocketPieceAction(Match3Game& game, const Params& params);

 private:
  struct LockedSlot {
    Slot* slot;
    float timeLocked = 0;
  };

  const FlyRocketPieceActionSettings& settings_;
  Lock& prelock_;         // on each slot of the path until it is hit
  Lock& individualLock_;  // on each slot for a while after the rocket has passed
  std::vector<LockedSlot> lockedSlots_;
  const bool hasCarpet_;
  std::vector<LightingBolt*> bolts_;  // to slots of the path
  bool hasCreatedBolt_ = false;

  Steps Run() override;
  void Stretch(Shown& rocket, float speedUp) const;
  void OnReached(Slot& slot, SlotDestroyParams& hit);
  void PushNeighbours(const Slot& slot) const;
  void RemoveBolts(const Slot* endSlot);
  bool UpdateLockedSlots(float time);
};

// Two halves that fly in opposite directions along a line.
class FlyLineRocketAction final : public SteppedAction {
 public:
  struct Params {
    Chip* bombChip = nullptr;
    IntVector2 position;
    ChipType rocketType = ChipType::HorizontalRocket;
    bool prelock = false;
    bool canUseScale = false;
    bool isHavingCarpet = false;
    const SwapParams* swapParams = nullptr;
  };

  const Params params;

  FlyLineRocketAction(Match3Game& game, const Params& params);

 private:
  std::vector<FlyRocketPieceAction*> pieceActions_;

  Steps Run() override;
};

// Rockets along several rows and columns.
class FlyCrossRocketAction final : public SteppedAction {
 public:
  struct Params {
    IntVector2 originPosition;
    int rows = 1, columns = 1;
    bool prelockAll = false;
    bool useDelayBetweenRowsAndColumns = false;
    bool isHavingCarpet = false;
    std::vector<Chip*> bombChips;
    std::shared_ptr<InputAffectorExport> affectorExport = {};
  };

  const Params params;

  FlyCrossRocketAction(Match3Game& game, const Params& params);

 private:
  struct FlyDescriptor {
    IntVector2 position, direction;
    float delay;
    bool ignoreOriginSlot;
    FlyRocketPieceAction* action = nullptr;
    bool isActivated = false;
  };

  std::vector<FlyDescriptor> flyDescriptors_;
  std::shared_ptr<InputAffectorExport> affectorExport_;  // holds the bolts from params.affectorExport

  Steps Run() override;
  void AddFlyDescriptorPairs(int count, IntVector2 side, IntVector2 direction, float delay);
  FlyRocketPieceAction& CreateFlyPieceAction(const FlyDescriptor& descriptor);
};

}  // namespace QvMatch3
