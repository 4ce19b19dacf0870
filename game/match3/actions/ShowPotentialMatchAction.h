// The hint: the pieces of a possible move pulse, the one that would move nudges towards its place, and the
// cells are framed. A board has one, which is set up anew each time; a tutorial has one that never ends.
#pragma once

#include "engine/steps/Steps.h"
#include "game/match3/board/ActionManager.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

class ShowPotentialMatchAction final : public BoardAction {
 public:
  struct InitParams {
    bool stayInfiniteTime = false;
    const LevelDefinition::TutorialMatch* tutorialMatch = nullptr;  // this, or a move
    Match3Game::PotentialMatch move;
    int userMoveWhenShow = 0;
    int movesCountWhenConveyorTookAction = 0;
    bool dontStopWhenInvalid = false;
  };

  explicit ShowPotentialMatchAction(Match3Game& game) : game_(game) {}

  void Init(const InitParams& params);  // then it can be added to a queue

  const std::vector<IntVector2>& framedCells() const { return framedCells_; }  // while it runs
  bool isMatchStillValid() const;

  void OnUpdate(float deltaTime) override;
  void Stop() override;

 private:
  // A piece as it stood when the hint was set up.
  struct SlotChipPair {
    Slot* slot = nullptr;
    Chip* chip = nullptr;
    Vector3 moveDirection{0};  // of the one that would move

    bool isStillThere() const;
  };

  Match3Game& game_;
  InitParams initParams_;
  std::vector<SlotChipPair> matchingSlots_;  // they pulse
  std::vector<SlotChipPair> swipeSlots_;     // they would change places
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
