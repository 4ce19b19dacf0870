// A hint. The pieces of a possible move pulse, the piece to move nudges towards its target, and the cells
// are framed. A board has one hint, which is set up again for each move. A tutorial has a hint of its own
// that never ends.
#pragma once

#include "engine/steps/Steps.h"
#include "game/match3/board/ActionManager.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

class ShowPotentialMatchAction final : public BoardAction {
 public:
  struct InitParams {
    bool stayInfiniteTime = false;
    const LevelDefinition::TutorialMatch* tutorialMatch = nullptr;  // either this or `move`
    Match3Game::PotentialMatch move;
    int userMoveWhenShow = 0;
    int movesCountWhenConveyorTookAction = 0;
    bool dontStopWhenInvalid = false;
  };

  explicit ShowPotentialMatchAction(Match3Game& game) : game_(game) {}

  void Init(const InitParams& params);  // after this, it can be added to a queue

  const std::vector<IntVector2>& framedCells() const { return framedCells_; }  // while it runs
  bool isMatchStillValid() const;

  void OnUpdate(float deltaTime) override;
  void Stop() override;

 private:
  // A piece and its slot at the time when the hint was set up.
  struct SlotChipPair {
    Slot* slot = nullptr;
    Chip* chip = nullptr;
    Vector3 moveDirection{0};  // only for the piece to move

    bool isStillThere() const;
  };

  Match3Game& game_;
  InitParams initParams_;
  std::vector<SlotChipPair> matchingSlots_;  // these pulse
  std::vector<SlotChipPair> swipeSlots_;     // these would change places
  std::vector<IntVector2> framedCells_;
  Runner animation_;

  void AddTutorial(const LevelDefinition::TutorialMatch& match);
  void AddPowerups(Slot* powerupSlot, Slot* exchangeSlot);
  void AddMatch(const PotentialMatches::CompoundSlotsSet& match);
  void AddSwipe(IntVector2 from, IntVector2 to);
  void ReturnChipsToPositions();

  Steps DoAnimation();
  Steps DoSingleAnimation();
  Steps DoMoveAnimation();
  void Pulse(float scale, float brightness);
};

}  // namespace QvMatch3
