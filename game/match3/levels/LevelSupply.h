// What a level has of things to collect: from the start, and from what makes more of them.
#pragma once

#include "game/match3/levels/LevelFlow.h"

namespace QvMatch3 {

// Several of them, as the editor's palette calls them: "cookies", "red pieces".
std::string NamesOf(ChipType type, ItemColor color);

class LevelSupply {
 public:
  LevelSupply(const LevelDefinition& level, const LevelFlow& flow) : level_(level), flow_(flow) {}

  // Generators, hats or pots make these without end. The level may be half drawn.
  static bool IsEndless(const LevelDefinition& level, ChipType type, ItemColor color);

  int CountAtStart(ChipType type, ItemColor color) const;

  // "4 boxes, and the board has only 3" for whoever asks for so many; nothing when there are enough.
  std::string Lack(ChipType type, ItemColor color, int count) const;

 private:
  const LevelDefinition& level_;
  const LevelFlow& flow_;
};

}  // namespace QvMatch3
