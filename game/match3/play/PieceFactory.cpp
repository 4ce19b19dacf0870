#include "game/match3/play/PieceFactory.h"

#include "engine/base/Log.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/pieces/MagicHat.h"
#include "game/match3/pieces/MovingElement.h"
#include "game/match3/pieces/WallBlocker.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

using Holder = NetMatchOrDestroyNextToLock;

template <class T, class... Args>
T* PieceFactory::New(Args&&... args) {
  return game_.board.arena.New<T>(std::forward<Args>(args)...);
}

void PieceFactory::Put(Slot& slot, SlotComponent* component, const PieceLook& look) {
  component->shown.look = look;
  component->shown.component = component;
  component->shown.localPosition = slot.localPositionOfCenter();
  game_.board.shown.Add(component->shown);
  slot.AddComponent(component);
}

Shown& PieceFactory::Show(const PieceLook& look, Vector3 localPosition) {
  Shown& shown = *New<Shown>();
  shown.look = look;
  shown.localPosition = localPosition;
  game_.board.shown.Add(shown);
  return shown;
}

void PieceFactory::Hide(Shown* shown) {
  if (!shown || !shown->number) return;
  game_.board.shown.Remove(*shown);
  game_.board.arena.LetGo(shown);
}

// Pieces.

Chip* PieceFactory::PutChip(Slot& slot, ChipType chipType, ItemColor itemColor, int itemLevel,
                            PieceType pieceType) {
  Chip* chip = New<Chip>();
  chip->Init(game_.tuning, chipType, itemColor);
  chip->itemLevel = itemLevel;
  Put(slot, chip, {.pieceType = pieceType, .chipType = chipType, .itemColor = itemColor});
  return chip;
}

Chip* PieceFactory::CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor) {
  return PutChip(slot, chipType, itemColor, 0, PieceType::Chip);
}

Chip* PieceFactory::CreatePowerupInSlot(Slot& slot, ChipType chipType) {
  return PutChip(slot, chipType, ItemColor::Unknown, 0, PieceType::PowerupChip);
}

Chip* PieceFactory::CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel) {
  Chip* chip = PutChip(slot, chipType, ItemColor::Unknown, itemLevel, PieceType::MultiLayerItem);
  chip->shown.count = chip->moreMovesCount();
  return chip;
}

Chip* PieceFactory::CreateFallingElement(Slot& slot, ChipType chipType) {
  return PutChip(slot, chipType, ItemColor::Unknown, 0, PieceType::Chip);
}

// Things that take the place of a piece.

void PieceFactory::CreateMovingElementInSlot(Slot& slot) {
  Put(slot, New<MovingElement>(), {PieceType::MovingElement});
}

void PieceFactory::CreateRockBlocker(Slot& slot, const Cell& cell) {
  Put(slot, New<RockBlocker>(cell.itemLevel, cell.chipType == ChipType::SnowRockBlocker),
      {.pieceType = PieceType::MultiLayerItem,
       .chipType = ChipType::RockBlocker,
       .displayChipType = cell.chipType});
}

void PieceFactory::CreateMagicHat(Slot& slot) {
  Put(slot, New<MagicHat>(), {PieceType::Chip, ChipType::MagicHat});
}

void PieceFactory::CreateMagicHatBomb(Slot& slot, const Cell& cell) {
  Put(slot, New<MagicHatBomb>(cell.chipType, cell.magicHatItemsCount),
      {PieceType::Chip, ChipType::MagicHatBomb});
}

void PieceFactory::CreateGrowingElement(Slot& slot, const Cell& cell) {
  Put(slot, New<GrowingElementChip>(cell.itemColor), {PieceType::Chip, ChipType::GrowingElement});
}

void PieceFactory::CreateEmptyConveyorSpace(Slot& slot) {
  slot.AddComponent(New<EmptyConveyorSpace>());
}

// Things over or below a piece.

void PieceFactory::AddNetToSlot(Slot& slot) {
  Put(slot, New<Holder>(Holder::Type::Net, 1), {PieceType::Net});
}

void PieceFactory::AddBoxToSlot(Slot& slot, const Cell& cell, const LevelDefinition& level) {
  ChipType display = ChipType::Box;
  if (cell.chipType == ChipType::Unknown || cell.chipType == ChipType::EmptyChipSlot) {
    bool isOverBurried =
        cell.colorSlateLevel == 1 && level.burriedElements.HasElementsUnderPosition(cell.position);
    display = isOverBurried ? ChipType::BoxWithBurriedElement : ChipType::BoxEmpty;
  }
  Put(slot, New<Holder>(Holder::Type::Box, cell.boxLevel),
      {.pieceType = PieceType::MultiLayerItem, .chipType = ChipType::Box, .displayChipType = display});
}

void PieceFactory::AddBubblesToSlot(Slot& slot) {
  Put(slot, New<BubblesPieceBlocker>(), {PieceType::BubblePiece});
}

// An overlay of the whole board draws the snow.
void PieceFactory::AddSnowCoverToSlot(Slot& slot) {
  slot.AddComponent(New<SnowCover>());
}

void PieceFactory::AddBasketToSlot(Slot& slot, const Cell& cell) {
  // No piece is created below a monster.
  bool isHoldingNothing = cell.chipType == ChipType::EmptyChipSlot || cell.IsMonsterInSlot(game_.level);
  bool isHoldingBunny = cell.chipType == ChipType::BunnyChip && !isHoldingNothing;
  if (isHoldingNothing) CreateMovingElementInSlot(slot);
  Put(slot, New<BasketBlocker>(cell.basketLevel),
      {.pieceType = PieceType::MultiLayerItem,
       .chipType = ChipType::BasketBlocker,
       .displayChipType = isHoldingBunny ? ChipType::BasetBlockerWithBunny : ChipType::BasketBlocker,
       .isHoldingNothing = isHoldingNothing});
}

void PieceFactory::AddChainToSlot(Slot& slot, const Cell& cell) {
  Put(slot, New<Holder>(Holder::Type::Chain, cell.chainLevel),
      {.pieceType = PieceType::MultiLayerItem, .chipType = ChipType::Chain});
}

void PieceFactory::AddWallToSlot(Slot& slot, const Cell& cell) {
  auto add = [&](bool isWalled, IntVector2 side) {
    if (isWalled) Put(slot, New<WallBlocker>(side), {.pieceType = PieceType::WallBlocker, .direction = side});
  };
  add(cell.wallSettings.left, IntVector2::left);
  add(cell.wallSettings.right, IntVector2::right);
  add(cell.wallSettings.up, IntVector2::up);
  add(cell.wallSettings.down, IntVector2::down);
}

void PieceFactory::AddSlotColorSlot(Slot& slot, const Cell& cell) {
  const auto& name = cell.colorSlateSpriteName;
  auto* slate = New<SlotColorSlate>(cell.colorSlateLevel, name ? *name : std::string_view());
  if (cell.colorSlateColor.a > 0) slate->shown.color = cell.colorSlateColor;
  Put(slot, slate,
      {.pieceType = PieceType::SlotColorSlate,
       .chipType = ChipType::PickupGrass,
       .isPatternActive = slot.isBackgroundPatternActive()});
}

void PieceFactory::AddIceToSlot(Slot& slot, int iceLevel) {
  if (slot.chip()) Put(slot, New<IceBlocker>(iceLevel), {PieceType::MultiLayerItem, ChipType::IceOnChip});
}

void PieceFactory::AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& element) {
  if (!slot) return;
  auto* burried = New<SlotBurriedElement>(element);
  Put(*slot, burried, LookOfBurried(element));
}

void PieceFactory::AddLightToSlot(Slot& slot, const Cell& cell) {
  bool isOnPlainFloor = cell.chipType != ChipType::EmptyConveyorSpace && !cell.isPartOfConveyor;
  Put(slot, New<LightSlotComponent>(game_.board),
      {.pieceType = PieceType::SlotLight,
       .isPatternActive = isOnPlainFloor && slot.isBackgroundPatternActive()});
}

void PieceFactory::AddBckLightToSlot(Slot& slot) {
  slot.backLight = New<LightSlotComponent>(game_.board);
  slot.backLight->shown.look = {.pieceType = PieceType::SlotBackLight};
  slot.backLight->shown.localPosition = slot.localPositionOfCenter();
  game_.board.shown.Add(slot.backLight->shown);
}

// Pipes and belts.

void PieceFactory::AddPipe(Slot& slot, bool isExit, int colorIndex) {
  auto& ways = slot.gravity.forceDirections();
  const IntVector2 way = ways.empty() ? IntVector2::down : *ways.begin();
  (isExit ? slot.exitPipe : slot.entrancePipe) =
      &Show({.pieceType = PieceType::Pipe, .direction = way, .isExit = isExit, .colorIndex = colorIndex},
            slot.localPositionOfCenter());
}

void PieceFactory::AddConveyorBelt(const LevelDefinition::ConveyorBelt& belt, int colorIndex) {
  std::vector<Slot*> slots;
  for (auto& run : belt.segmentList) {
    for (auto* cell : run.slotList) slots.push_back(game_.board.GetSlot(cell->position));
  }
  if (Contains(slots, nullptr)) return Log::Error("a belt leaves the board at ", belt.firstPosition());

  for (Slot* slot : slots) {
    if (slot->GetSlotComponent<EmptyConveyorSpace>()) continue;
    Put(*slot, New<ConveyorBeltPlate>(), {PieceType::ConveyorBeltPlate});
  }
  auto* component = New<ConveyorBeltBoardComponent>();
  component->Init(game_, belt, colorIndex);
  game_.board.Add(component);
}

}  // namespace QvMatch3
