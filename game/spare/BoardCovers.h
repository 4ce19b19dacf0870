// Covers for blockers that the game draws piece by piece.
#pragma once

#include "game/match3/rendering/BoardOverlays.h"

namespace QvMatch3 {

// Baskets. One that moves is on its own meanwhile.
class ChocolateBorderRenderer final : public FramedOverlay {
  bool IsCovered(const Slot& slot) const override;
};

// Slates.
class ColorSlotsBorderRenderer final : public FramedOverlay {
  bool IsCovered(const Slot& slot) const override;
};

class BubblesBoxFloorRenderer final : public HiddenElementBorderRenderer {};

}  // namespace QvMatch3
