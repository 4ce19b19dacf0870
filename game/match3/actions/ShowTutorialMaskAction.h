// One taught move. Until it is made, nothing else can be done on the board; then the board comes to rest, and
// the player has it back.
#pragma once

#include <functional>

#include "game/match3/actions/SteppedAction.h"

namespace QvMatch3 {

class ShowPotentialMatchAction;

class ShowTutorialMaskAction final : public SteppedAction {
 public:
  struct Params {
    const LevelDefinition::TutorialMatch* match = nullptr;
    std::function<void()> onMiddle = {};  // the move has been made
    std::function<void()> onEnd = {};     // and the board has come to rest
  };

  const Params params;
  bool isBoardSettled = false;  // told in every step

  ShowTutorialMaskAction(Match3Game& game, const Params& params);

  std::vector<IntVector2> cells() const;  // to be seen while the rest is dark; none once the move has begun

 private:
  ShowPotentialMatchAction& hint_;
  bool isAskedFor_ = true;
  SetLock fromLock_, toLock_;  // each may only be swapped with the other

  Steps Run() override;
  void AskForMove(bool isAskedFor);
  void AllowOnlyTheMove(Slot* from, Slot* to, Lock& touchLock, Lock& swipeLock);
};

}  // namespace QvMatch3
