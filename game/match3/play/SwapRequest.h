// What the player's finger hands over when a move is made: the move itself, and what its live preview has
// already shown, so that the effects of the move go on from there.
#pragma once

#include <memory>
#include <vector>

#include "game/match3/board/LightingBolt.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class Match3Game;
class Slot;

// An effect that a preview has prepared, in place of the swap.
class IAffectorExportAction {
 public:
  virtual ~IAffectorExportAction() = default;

  virtual void Execute() = 0;
  virtual void OnCancel() = 0;
};

class InputAffectorExport {
 public:
  // The bolts that a preview drew from one slot.
  struct InputAffectorForSlot {
    Slot* slot = nullptr;
    std::vector<LightingBolt*> bolts;

    LightingBolt* GetLigtingBoltForSlots(IntVector2 start, IntVector2 end);  // which then is the caller's
  };

  std::vector<std::shared_ptr<IAffectorExportAction>> actions;
  std::vector<InputAffectorForSlot> affectorExports;

  bool hasActions() const { return !actions.empty(); }
  void AddAction(std::shared_ptr<IAffectorExportAction> action);  // once
  void ExecuteActions();

  InputAffectorForSlot* GetInputAffectorForSlot(const Slot* slot);
  LightingBolt* GetLigtingBoltForSlots(IntVector2 start, IntVector2 end);  // which then is the caller's

  void Clear(Match3Game& game);  // what nobody took: bolts go, actions hear that they are cancelled
};

// One swap, as it is asked for.
struct SwitchSlotsArguments {
  IntVector2 pos1, pos2;
  bool instant = false;  // the pieces change places without an animation
  std::vector<LightingBolt*> bolts;
  float affectorDuration = 0;      // so long the preview ran
  bool isAlreadySwitched = false;  // the preview has exchanged the pieces
  std::shared_ptr<InputAffectorExport> affectorExport = std::make_shared<InputAffectorExport>();
};

// The player's move, as everything that follows from it knows it.
struct SwapParams {
  IntVector2 startPosition, swipeToPosition;
  std::shared_ptr<InputAffectorExport> affectorExport = std::make_shared<InputAffectorExport>();
};

// The bolts that a preview drew to the pieces of a match, until the powerup that they become takes them.
struct BoltCollection {
  std::vector<LightingBolt*> bolts;

  LightingBolt* GetBoltEndingOnSlot(const Slot* slot) const;
  void AddUsedBolt(const LightingBolt* bolt);  // it belongs to somebody else now
  void Clear(Match3Game& game);
};

}  // namespace QvMatch3
