// A tutorial for one move. Until the player makes this move, nothing else can be done on the board. The
// tutorial ends when the board has come to rest.
#pragma once

#include <functional>

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class ShowPotentialMatchAction;

class ShowTutorialMaskAction final : public SteppedAction {
 public:
  struct Params {
    const LevelDefinition::TutorialMatch* match = nullptr;
    std::function<void()> onMiddle = {};  // called when the move has been made
    std::function<void()> onEnd = {};     // called when the board has come to rest
  };

  const Params params;
  bool isBoardSettled = false;  // set in every step

  ShowTutorialMaskAction(Match3Game& game, const Params& params);

  std::vector<IntVector2> cells() const;  // stay bright while the rest is dark; empty once the move has begun

 private:
  ShowPotentialMatchAction& hint_;
  bool isAskedFor_ = true;
  SetLock fromLock_, toLock_;  // the two slots may only be swapped with each other

  Steps Run() override;
  void AskForMove(bool isAskedFor);
  void AllowOnlyTheMove(Slot* from, Slot* to, Lock& touchLock, Lock& swipeLock);
};

}  // namespace QvMatch3
