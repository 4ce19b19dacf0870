#include "game/match3/board/SlotDestroyParams.h"

#include "game/match3/kinds/Lists.h"

namespace QvMatch3 {

void SlotDestroyParams::AddSlotForSuspendedNeighbor(Slot& slot) {
  AddOnce(slotsWithSuspendCheckNeighbor, &slot);
}

bool SlotDestroyParams::IsNeigborDestraySuspended(const Slot& slot) const {
  return Contains(slotsWithSuspendCheckNeighbor, &slot);
}

}  // namespace QvMatch3
