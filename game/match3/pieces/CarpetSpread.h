// Carpet on the floor of the board. Some cells start with it; a match or a powerup that starts on carpet lays
// it on every cell that it clears. The goal is to cover all cells that can take it.
#pragma once

#include <vector>

#include "game/match3/board/PieceVisuals.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class CarpetSpread;
class Match3GameHost;

class CarpetSpreadBehaviour {
 public:
  virtual ~CarpetSpreadBehaviour() = default;

  virtual void Init(const CarpetSpread& carpet) = 0;  // and shows it
  virtual void RefreshCarpet() = 0;                   // some cell got carpet
};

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
  Ref<CarpetSpreadBehaviour> carpetBehaviour;

  void Init(Match3GameHost& game, const LevelDefinition& level);  // once all slots exist
  void AddToGoalsAtStart(Match3GameHost& game) const;

  bool isCarpetPossible() const { return slotsWithCarpet > 0; }  // on this board at all
  bool HasCarpet(IntVector2 position) const;
  bool IsPossibleToAddCarpet(IntVector2 position) const;

  void AddCarpetFromGame(IntVector2 position);

 private:
  Match3GameHost* game_ = nullptr;

  const SlotData& At(IntVector2 position) const;
};

}  // namespace QvMatch3
