// A bolt of lightning between two places on a board. Previews and rockets create bolts and pass them on to
// the effects that follow.
#pragma once

#include <cstdint>

#include "engine/base/Maths.h"
#include "game/Engine.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class Slot;

struct LightingBolt {
  enum class Kind { Plain, Chip, Powerup };

  int64_t number = 0;  // unique on its board; 0 once it has left the game
  Kind kind = Kind::Plain;
  Slot* startSlot = nullptr;
  Slot* endSlot = nullptr;
  IntVector2 startSlotPosition, endSlotPosition;  // effects find a bolt by these; the start may be a hole
  Vector3 startPosition{0}, endPosition{0};  // in the board's space; a growing bolt ends short of endSlot
  bool isShown = true;
  bool hasParticle = true;  // sparks along it

  void SetPositionFromSlots();             // the centres of the slots, plus their displacement
  void SetPositionFromChips();             // where the pieces of the slots are shown now
  void SetEndPositionFromLerp(float way);  // the end is this part of the way to endSlot
};

}  // namespace QvMatch3
