// The combined effect of two neighbours that are swapped. The move itself, its preview and its
// score all use this.
#pragma once

#include "game/match3/kinds/ChipType.h"

namespace QvMatch3 {

class Chip;

enum class CombineType {
  Unknown,  // no combined effect; one of them may still go off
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
CombineType CombineTypeOf(const Chip* one, const Chip* other);  // Unknown if one is null

}  // namespace QvMatch3
