#include "game/match3/board/LightingBolt.h"

#include "game/match3/board/Slot.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {
namespace {

Vector3 PlaceOf(const Slot& slot) {
  return slot.localPositionOfCenter() + slot.offsetPosition;
}

Vector3 PlaceOfChip(const Slot& slot) {
  return slot.chip() ? slot.chip()->shown.localPosition : PlaceOf(slot);
}

}  // namespace

void LightingBolt::SetPositionFromSlots() {
  if (startSlot) startPosition = PlaceOf(*startSlot);
  if (endSlot) endPosition = PlaceOf(*endSlot);
}

void LightingBolt::SetPositionFromChips() {
  if (startSlot) startPosition = PlaceOfChip(*startSlot);
  if (endSlot) endPosition = PlaceOfChip(*endSlot);
}

void LightingBolt::SetEndPositionFromLerp(float way) {
  if (endSlot) endPosition = Lerp(startPosition, PlaceOf(*endSlot), way);
}

}  // namespace QvMatch3
