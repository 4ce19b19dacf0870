// The spread of bubbles. If a move of the player bursts no bubble, a new one grows on a free slot next to the
// others once the board has come to rest. Until then, belts and the player wait.
#pragma once

#include <vector>

#include "game/match3/board/BoardComponent.h"
#include "game/match3/board/Slot.h"

namespace QvMatch3 {

class BubblesBoardComponent final : public BoardComponent {
 public:
  bool isAnyBubbleBurst = false;  // since the spread last acted

  void Init(Match3Game& game) { game_ = &game; }

  bool isWaitingForBubblesToBurst();
  void CancelSpread();  // no bubble grows for the moves made so far

  void OnUserMadeMove();
  void Update(float deltaTime) override;

 private:
  Match3Game* game_ = nullptr;
  int movesCountWhenTookAction_ = 0;  // the player's moves when the spread last acted
  bool isCleared_ = false;            // there are no bubbles any more, and none will appear
  std::vector<Slot*> free_;           // the last result of FreeSlotsNextToBubbles

  bool isSpreadPending() const;
  bool isCleared();
  const std::vector<Slot*>& FreeSlotsNextToBubbles();
};

}  // namespace QvMatch3
