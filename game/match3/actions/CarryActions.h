// Actions that carry something across the board and make it take effect where it lands.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/pieces/GrowingElementChip.h"

namespace QvMatch3 {

// A powerup from a hat.
class AnimateCarryPiece final : public SteppedAction {
 public:
  struct Params {
    ChipType chipType = ChipType::Bomb;
    IntVector2 originPosition;
    Slot* destinationSlot = nullptr;
    Vector3 offsetAtStart{0};  // from the centre of the hat; where the powerup was last seen
  };

  const Params params;

  AnimateCarryPiece(Match3Game& game, const Params& params);

 private:
  Lock& slotLock_;

  Steps Run() override;
};

// A flower. Where it lands, a new piece of its colour replaces the old piece and carries the flower.
class AnimateGrowingElementOnChip final : public SteppedAction {
 public:
  struct Params {
    ItemColor itemColor = ItemColor::Red;
    Vector3 localPositionStart{0};
    Slot* destinationSlot = nullptr;  // null: growingElement chooses one when the flower sets off
    GrowingElementChip* growingElement = nullptr;  // the sender
  };

  const Params params;

  AnimateGrowingElementOnChip(Match3Game& game, const Params& params);

 private:
  Lock& slotLock_;

  Steps Run() override;
};

}  // namespace QvMatch3
