// Something is carried across the board and takes effect where it lands.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/pieces/GrowingElementChip.h"

namespace QvMatch3 {

// A powerup out of a hat.
class AnimateCarryPiece final : public SteppedAction {
 public:
  struct Params {
    ChipType chipType = ChipType::Bomb;
    IntVector2 originPosition;
    Slot* destinationSlot = nullptr;
    Vector3 offsetAtStart{0};  // from the middle of the hat: where it was seen last
  };

  const Params params;

  AnimateCarryPiece(Match3Game& game, const Params& params);

 private:
  Lock& slotLock_;

  Steps Run() override;
};

// A flower, which a piece carries from then on.
class AnimateGrowingElementOnChip final : public SteppedAction {
 public:
  struct Params {
    ItemColor itemColor = ItemColor::Red;
    Vector3 localPositionStart{0};
    Slot* destinationSlot = nullptr;               // none: it asks growingElement for one when it sets off
    GrowingElementChip* growingElement = nullptr;  // the sender
  };

  const Params params;

  AnimateGrowingElementOnChip(Match3Game& game, const Params& params);

 private:
  Lock& slotLock_;

  Steps Run() override;
};

}  // namespace QvMatch3
