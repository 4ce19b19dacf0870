// Draws common covers for blockers that the game otherwise draws piece by piece.
#pragma once

#include "game/match3/rendering/BoardOverlays.h"

namespace QvMatch3 {

// For baskets. A moving basket isn't covered.
class ChocolateBorderRenderer final : public FramedOverlay {
  bool IsCovered(const Slot& slot) const override;
};

// For colour slates.
class ColorSlotsBorderRenderer final : public FramedOverlay {
  bool IsCovered(const Slot& slot) const override;
};

class BubblesBoxFloorRenderer final : public HiddenElementBorderRenderer {};

}  // namespace QvMatch3
