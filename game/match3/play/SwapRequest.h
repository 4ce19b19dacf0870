// The records that the input passes on when the player makes a move. Besides the move itself, they contain
// the parts of its preview that are already on the screen, so that the effects of the move can continue from
// there.
#pragma once

#include <memory>
#include <vector>

#include "game/match3/board/LightingBolt.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class Match3Game;
class Slot;

// An effect that a preview has prepared and that replaces the swap.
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

    LightingBolt* GetLigtingBoltForSlots(IntVector2 start, IntVector2 end);  // the caller takes it over
  };

  std::vector<std::shared_ptr<IAffectorExportAction>> actions;
  std::vector<InputAffectorForSlot> affectorExports;

  bool hasActions() const { return !actions.empty(); }
  void AddAction(std::shared_ptr<IAffectorExportAction> action);  // ignores one that was added before
  void ExecuteActions();

  InputAffectorForSlot* GetInputAffectorForSlot(const Slot* slot);
  LightingBolt* GetLigtingBoltForSlots(IntVector2 start, IntVector2 end);  // the caller takes it over

  void Clear(Match3Game& game);  // removes unused bolts, and cancels actions that were not executed
};

// A request for one swap.
struct SwitchSlotsArguments {
  IntVector2 pos1, pos2;
  bool instant = false;  // the pieces change places without an animation
  std::vector<LightingBolt*> bolts;
  float affectorDuration = 0;      // how long the preview ran
  bool isAlreadySwitched = false;  // no exchange needed: the preview did it, or one piece is a disco ball
  std::shared_ptr<InputAffectorExport> affectorExport = std::make_shared<InputAffectorExport>();
};

// The player's move, passed to everything that follows from it.
struct SwapParams {
  IntVector2 startPosition, swipeToPosition;
  std::shared_ptr<InputAffectorExport> affectorExport = std::make_shared<InputAffectorExport>();
};

// The bolts that a preview drew to the pieces of a match. If the match creates a powerup, CreatePowerupAction
// takes them over.
struct BoltCollection {
  std::vector<LightingBolt*> bolts;

  LightingBolt* GetBoltEndingOnSlot(const Slot* slot) const;
  void AddUsedBolt(const LightingBolt* bolt);  // something else has taken it over
  void Clear(Match3Game& game);
};

}  // namespace QvMatch3
