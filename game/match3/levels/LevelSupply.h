// How many things of a kind a level has for its goals: at the start, and created during play.
#pragma once

#include "game/match3/levels/LevelFlow.h"

namespace QvMatch3 {

// The plural name of such things, as in the editor's palette: "cookies", "red pieces".
std::string NamesOf(ChipType type, ItemColor color);

class LevelSupply {
 public:
  LevelSupply(const LevelDefinition& level, const LevelFlow& flow) : level_(level), flow_(flow) {}

  // Whether generators, hats or pots make these without end. The level may be unfinished.
  static bool IsEndless(const LevelDefinition& level, ChipType type, ItemColor color);

  int CountAtStart(ChipType type, ItemColor color) const;

  // A text like "4 boxes, but the board has only 3" if there are fewer than `count`; empty if
  // there are enough.
  std::string Lack(ChipType type, ItemColor color, int count) const;

 private:
  const LevelDefinition& level_;
  const LevelFlow& flow_;
};

}  // namespace QvMatch3
