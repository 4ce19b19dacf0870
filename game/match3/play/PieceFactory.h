// Makes everything that can stand on a slot, and puts it there: pieces, blockers, lights, the ground of
// belts. What goes with it to be seen comes from one hook. Board construction uses all of this; refills, hats
// and board actions use it during the game.
#pragma once

#include "game/match3/play/PieceLook.h"

namespace QvMatch3 {

class PieceFactory {
 public:
  using Cell = LevelDefinition::SlotDefinition;

  explicit PieceFactory(Match3GameHost& game, VisualHook visuals = {})
      : game_(game), visuals_(std::move(visuals)) {}

  // Pieces.

  Chip* CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor);
  Chip* CreatePowerupInSlot(Slot& slot, ChipType chipType);
  Chip* CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel);
  Chip* CreateFallingElement(Slot& slot, ChipType chipType);

  // What stands in the place of a piece.

  void CreateMovingElementInSlot(Slot& slot);
  void CreateRockBlocker(Slot& slot, const Cell& cell);
  void CreateMagicHat(Slot& slot);
  void CreateMagicHatBomb(Slot& slot, const Cell& cell);
  void CreateGrowingElement(Slot& slot, const Cell& cell);
  void CreateEmptyConveyorSpace(Slot& slot);

  // What lies over a piece or below it.

  void AddNetToSlot(Slot& slot);
  void AddBoxToSlot(Slot& slot, const Cell& cell, const LevelDefinition& level);
  void AddBubblesToSlot(Slot& slot);
  void AddSnowCoverToSlot(Slot& slot);
  void AddBasketToSlot(Slot& slot, const Cell& cell);
  void AddChainToSlot(Slot& slot, const Cell& cell);
  void AddWallToSlot(Slot& slot, const Cell& cell);
  void AddSlotColorSlot(Slot& slot, const Cell& cell);
  void AddIceToSlot(Slot& slot, int iceLevel);  // over a piece only
  void AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& element);
  void AddLightToSlot(Slot& slot, const Cell& cell);
  void AddBckLightToSlot(Slot& slot);

  // Ways.

  void AddPipe(Slot& slot, bool isExit, int colorIndex);
  void AddConveyorBelt(const LevelDefinition::ConveyorBelt& belt, int colorIndex);

  // Whatever else is only seen. Answers the part of it that is a T, if there is one.
  template <class T = Referable>
  T* Show(const PieceLook& look) const {
    if (!visuals_) return nullptr;
    for (Referable* part : visuals_(look)) {
      if (auto* found = dynamic_cast<T*>(part)) return found;
    }
    return nullptr;
  }

 private:
  Match3GameHost& game_;
  VisualHook visuals_;

  template <class T, class... Args>
  T* New(Args&&... args);
  void Put(Slot& slot, SlotComponent* component, PieceLook look);
  Chip* PutChip(Slot& slot, ChipType chipType, ItemColor itemColor, int itemLevel, PieceLook look);
};

}  // namespace QvMatch3
