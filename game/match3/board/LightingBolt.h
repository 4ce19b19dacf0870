// A flash of lightning between two places of a board. Previews and rockets draw them, and hand them on to the
// effects that follow.
#pragma once

#include <cstdint>

#include "engine/base/Maths.h"
#include "game/Engine.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class Slot;

struct LightingBolt {
  enum class Kind { Plain, Chip, Powerup };

  int64_t number = 0;  // never used twice on a board; 0 once it has left the game
  Kind kind = Kind::Plain;
  Slot* startSlot = nullptr;
  Slot* endSlot = nullptr;
  IntVector2 startSlotPosition, endSlotPosition;  // by which an effect finds it; a start may be a hole
  Vector3 startPosition{0}, endPosition{0};       // in the board's space; until it has grown, it ends short
  bool isShown = true;
  bool hasParticle = true;  // sparks along it

  void SetPositionFromSlots();             // with what the slots are pushed about
  void SetPositionFromChips();             // where its pieces are seen now
  void SetEndPositionFromLerp(float way);  // from its start to its end slot
};

}  // namespace QvMatch3
