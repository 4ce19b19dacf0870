// Carpet on the floor of the board. Some cells start with it. A match or a powerup that starts on carpet
// spreads it to every cell that it clears. The goal is to cover all cells that can take carpet.
#pragma once

#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class CarpetSpread;
class Match3Game;

class CarpetSpread {
 public:
  struct SlotData {
    IntVector2 position;
    bool hasCarpet = false;
    bool isCarpetPossible = false;  // it may be added during play

    bool isFree() const { return isCarpetPossible && !hasCarpet; }
  };

  std::vector<SlotData> slots;  // one for every cell of the board, row by row from the bottom
  int slotsWithCarpet = 0;      // at the start

  void Init(Match3Game& game, const LevelDefinition& level);  // once all slots exist
  void AddToGoalsAtStart(Match3Game& game) const;

  bool isCarpetPossible() const { return slotsWithCarpet > 0; }  // whether this board has any carpet
  bool HasCarpet(IntVector2 position) const;
  bool IsPossibleToAddCarpet(IntVector2 position) const;

  void AddCarpetFromGame(IntVector2 position);

 private:
  Match3Game* game_ = nullptr;

  const SlotData& At(IntVector2 position) const;
};

}  // namespace QvMatch3
