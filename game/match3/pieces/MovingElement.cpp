#include "game/match3/pieces/MovingElement.h"

#include "game/match3/board/Slot.h"

namespace QvMatch3 {

void MovingElement::OnUpdate(float deltaTime) {
  if (!slot) return;
  shown.slotOffsetPosition = slot->offsetPosition;
  shown.slotLocalScale = slot->offsetScale;
  if (!motion.Update(*this, deltaTime)) return;
  slot->OnSlotComponentMadeATransformChange(*this);
  if (!slot->isMovingElementRequired()) RemoveFromGame();
}

}  // namespace QvMatch3
