// What two neighbours do together when they are swapped. The move itself, its preview and its estimated worth
// all go by this.
#pragma once

#include "game/match3/kinds/ChipType.h"

namespace QvMatch3 {

class Chip;

enum class CombineType {
  Unknown,  // nothing together; one of them may still go off
  DoubleSeekingMissle,
  DoubleRocket,
  DoubleBomb,
  DoubleDiscoBall,
  DiscoBallColor,
  DiscoBallSeekingMissle,
  DiscoBallRocket,
  DiscoBallBomb,
  RocketSeekingMissle,
  RocketBomb,
  BombSeekingMissle,
};

CombineType CombineTypeOf(ChipType one, ChipType other);
CombineType CombineTypeOf(const Chip* one, const Chip* other);  // none does nothing

}  // namespace QvMatch3
