#include "game/spare/BoardCovers.h"

#include "game/match3/pieces/LayeredBlockers.h"

namespace QvMatch3 {

bool ChocolateBorderRenderer::IsCovered(const Slot& slot) const {
  return slot.GetSlotComponent<BasketBlocker>() && !slot.isMoving();
}

bool ColorSlotsBorderRenderer::IsCovered(const Slot& slot) const {
  return slot.GetSlotComponent<SlotColorSlate>();
}

}  // namespace QvMatch3
