// The effect that the preview of a disco ball with another powerup has prepared. The ball, the other powerup,
// and the powerups that pieces have become go off one after the other.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/play/SwapRequest.h"

namespace QvMatch3 {

class DiscoPowerupBlast final : public IAffectorExportAction {
 public:
  struct Params {
    Slot* originSlot = nullptr;   // of the disco ball
    Slot* powerupSlot = nullptr;  // of the other powerup
    std::vector<Slot*> slots;     // where pieces have become powerups
  };

  DiscoPowerupBlast(Match3Game& game, const Params& params) : game_(game), params_(params) {}

  void Execute() override;   // as part of a move that has been counted
  void OnCancel() override;  // counts as a move, too, since the powerups exist already

 private:
  Match3Game& game_;
  const Params params_;
  bool isDone_ = false;
};

// The same after a preview that was cut short. It waits until the last powerup has been created.
class DiscoPowerupBlastAction final : public SteppedAction {
 public:
  struct Params {
    DiscoPowerupBlast::Params blast;
    std::vector<BoardAction*> creations;
  };

  const Params params;

  DiscoPowerupBlastAction(Match3Game& game, const Params& params);

 private:
  Lock& globalLock_;

  Steps Run() override;
};

}  // namespace QvMatch3
