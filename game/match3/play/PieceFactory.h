// Creates everything that can lie on a slot and puts it there: pieces, blockers, lights, the ground of belts.
// All of this is used to build a board; refills, hats and board actions use it during the game.
#pragma once

#include "game/match3/board/Shown.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class Chip;
class Match3Game;
class Slot;
class SlotComponent;

class PieceFactory {
 public:
  using Cell = LevelDefinition::SlotDefinition;

  explicit PieceFactory(Match3Game& game) : game_(game) {}

  // Pieces.

  Chip* CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor);
  Chip* CreatePowerupInSlot(Slot& slot, ChipType chipType);
  Chip* CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel);
  Chip* CreateFallingElement(Slot& slot, ChipType chipType);

  // Things that take the place of a piece.

  void CreateMovingElementInSlot(Slot& slot);
  void CreateRockBlocker(Slot& slot, const Cell& cell);
  void CreateMagicHat(Slot& slot);
  void CreateMagicHatBomb(Slot& slot, const Cell& cell);
  void CreateGrowingElement(Slot& slot, const Cell& cell);
  void CreateEmptyConveyorSpace(Slot& slot);

  // Things over or below a piece.

  void AddNetToSlot(Slot& slot);
  void AddBoxToSlot(Slot& slot, const Cell& cell, const LevelDefinition& level);
  void AddBubblesToSlot(Slot& slot);
  void AddSnowCoverToSlot(Slot& slot);
  void AddBasketToSlot(Slot& slot, const Cell& cell);
  void AddChainToSlot(Slot& slot, const Cell& cell);
  void AddWallToSlot(Slot& slot, const Cell& cell);
  void AddSlotColorSlot(Slot& slot, const Cell& cell);
  void AddIceToSlot(Slot& slot, int iceLevel);  // only if the slot has a piece
  void AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& element);
  void AddLightToSlot(Slot& slot, const Cell& cell);
  void AddBckLightToSlot(Slot& slot);

  // Pipes and belts.

  void AddPipe(Slot& slot, bool isExit, int colorIndex);
  void AddConveyorBelt(const LevelDefinition::ConveyorBelt& belt, int colorIndex);

  // Anything else that is only displayed, such as things that fly or marks on a slot. It lives as long as the
  // board, or until Hide is called.
  Shown& Show(const PieceLook& look, Vector3 localPosition);
  void Hide(Shown* shown);  // may be null

 private:
  Match3Game& game_;

  template <class T, class... Args>
  T* New(Args&&... args);
  void Put(Slot& slot, SlotComponent* component, const PieceLook& look);
  Chip* PutChip(Slot& slot, ChipType chipType, ItemColor itemColor, int itemLevel, PieceType pieceType);
};

}  // namespace QvMatch3
