// Carpet on the floor of the board. Some cells start with it; a match or a powerup that starts on carpet lays
// it on every cell that it clears. The goal is to cover all cells that can take it.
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
    bool isCarpetPossible = false;  // it may get some during play

    bool isFree() const { return isCarpetPossible && !hasCarpet; }
  };

  std::vector<SlotData> slots;  // of every cell of the board, row by row from the bottom
  int slotsWithCarpet = 0;      // at the start

  void Init(Match3Game& game, const LevelDefinition& level);  // once all slots exist
  void AddToGoalsAtStart(Match3Game& game) const;

  bool isCarpetPossible() const { return slotsWithCarpet > 0; }  // on this board at all
  bool HasCarpet(IntVector2 position) const;
  bool IsPossibleToAddCarpet(IntVector2 position) const;

  void AddCarpetFromGame(IntVector2 position);

 private:
  Match3Game* game_ = nullptr;

  const SlotData& At(IntVector2 position) const;
};

}  // namespace QvMatch3
