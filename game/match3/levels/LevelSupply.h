// What a level has of things to collect: from the start, and from what makes more of them.
#pragma once

#include "game/match3/levels/LevelFlow.h"

namespace QvMatch3 {

class LevelSupply {
 public:
  LevelSupply(const LevelDefinition& level, const LevelFlow& flow) : level_(level), flow_(flow) {}

  // Generators, hats or pots make these without end.
  bool IsEndless(ChipType type, ItemColor color) const;

  int CountAtStart(ChipType type, ItemColor color) const;

  bool Has(ChipType type, ItemColor color, int count) const {
    return IsEndless(type, color) || CountAtStart(type, color) >= count;
  }

 private:
  const LevelDefinition& level_;
  const LevelFlow& flow_;
};

}  // namespace QvMatch3
