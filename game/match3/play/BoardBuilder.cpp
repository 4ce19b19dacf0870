#include "game/match3/play/BoardBuilder.h"

#include "engine/base/Log.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/levels/ConveyorBelts.h"
#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/play/PieceFactory.h"

namespace QvMatch3 {
namespace {

using Cell = LevelDefinition::SlotDefinition;

void SetAvailableColors(Match3Board& board, const LevelDefinition& level) {
  board.generationSettings = level.generationSettings;
  if (!level.generationSettings.isConfigured()) {
    for (int color = 0; color < level.numChips; ++color) {
      board.availableColors.push_back(static_cast<ItemColor>(color));
    }
    return;
  }
  for (auto& setting : level.generationSettings.chipSettings) {
    if (setting.chipType != ChipType::Chip) continue;
    if (Contains(board.availableColors, setting.itemColor)) Log::Info("DUPLICATE AVAILABLE COLORS");
    AddOnce(board.availableColors, setting.itemColor);
  }
}

void AddBlockers(PieceFactory& pieces, Slot& slot, const Cell& cell, const LevelDefinition& level) {
  if (cell.hasNet()) pieces.AddNetToSlot(slot);
  if (cell.hasBox()) pieces.AddBoxToSlot(slot, cell, level);
  if (cell.hasBubbles) pieces.AddBubblesToSlot(slot);
  if (cell.hasSnowCover()) pieces.AddSnowCoverToSlot(slot);
  if (cell.hasBasket()) pieces.AddBasketToSlot(slot, cell);
  if (cell.hasChain()) pieces.AddChainToSlot(slot, cell);
  pieces.AddWallToSlot(slot, cell);
  // A slate with only one layer is created only if it hides something.
  bool isOverBurried = level.burriedElements.HasElementsUnderPosition(cell.position);
  if (cell.colorSlateLevel > (isOverBurried ? 0 : 1)) pieces.AddSlotColorSlot(slot, cell);
}

void CreatePiece(PieceFactory& pieces, Slot& slot, const Cell& cell, ItemColor color) {
  switch (cell.chipType) {
    case ChipType::Bomb:
    case ChipType::HorizontalRocket:
    case ChipType::VerticalRocket:
    case ChipType::DiscoBall:
    case ChipType::SeekingMissle:
      pieces.CreatePowerupInSlot(slot, cell.chipType);
      break;
    case ChipType::EmptyChipSlot:
      break;
    case ChipType::BunnyChip:
    case ChipType::CookiePickup:
    case ChipType::MoreMovesChip:
      pieces.CreateCharacterInSlot(slot, cell.chipType, cell.itemLevel);
      break;
    case ChipType::FallingGingerbreadMan:
      pieces.CreateFallingElement(slot, cell.chipType);
      break;
    case ChipType::MagicHat:
      pieces.CreateMagicHat(slot);
      break;
    case ChipType::MagicHatBomb:
    case ChipType::MagicHatSeekingMissle:
    case ChipType::MagicHatRocket:
      pieces.CreateMagicHatBomb(slot, cell);
      break;
    case ChipType::GrowingElement:
      pieces.CreateGrowingElement(slot, cell);
      break;
    case ChipType::EmptyConveyorSpace:
      pieces.CreateEmptyConveyorSpace(slot);
      break;
    case ChipType::RockBlocker:
    case ChipType::SnowRockBlocker:
      pieces.CreateRockBlocker(slot, cell);
      break;
    case ChipType::MonsterChip:
      pieces.CreateChipInSlot(slot, ChipType::MonsterChip, color);
      break;
    default:
      pieces.CreateChipInSlot(slot, ChipType::Chip, color);
  }
}

// `chosen` is the colour that was chosen for the cell, if it needed one.
void CreateSlot(Match3Game& game, const Cell& cell, ItemColor chosen) {
  Match3Board& board = game.board;
  PieceFactory& pieces = game.pieces;
  const LevelDefinition& level = game.level;
  Slot& slot = *board.arena.New<Slot>();
  slot.position = cell.position;
  slot.generatorSettings = &cell.generatorSettings;
  slot.generatorSlotSettings = level.GetGeneratorSlotSettings(cell.generatorSettings.slotGeneratorSetupIndex);
  slot.canGenerateChip = cell.generatorSettings.isGeneratorOn;
  slot.Init(game);

  if (slot.generatorSlotSettings)
    pieces.Show({.pieceType = PieceType::SpecialGenerator}, board.LocalPositionOfCenter(cell.position));

  AddBlockers(pieces, slot, cell, level);
  pieces.AddLightToSlot(slot, cell);
  pieces.AddBckLightToSlot(slot);

  board.SetSlot(cell.position, &slot);
  auto& gravity = cell.gravitySettings;
  slot.gravity = {gravity.up, gravity.down, gravity.left, gravity.right};
  slot.isExitForFallingChip = cell.isExitForFallingChip;

  board.RandomRange(0, 4);  // not used, but seeded games rely on this draw
  ItemColor color = chosen;
  bool isColorGiven = cell.itemColor != ItemColor::Unknown && cell.itemColor != ItemColor::RandomColor;
  if (CanFormColorMatches(cell.chipType) && isColorGiven) color = cell.itemColor;
  if (!cell.IsMonsterInSlot(level)) CreatePiece(pieces, slot, cell, color);

  for (IntVector2 way : slot.gravity.forceDirections()) {
    if (gravity.canJumpWithGravity) {
      pieces.Show({.pieceType = PieceType::JumpRamp, .direction = way}, slot.localPositionOfCenter());
    }
    if (slot.isExitForFallingChip) {
      pieces.Show({.pieceType = PieceType::FallingElementExit, .direction = way},
                  slot.localPositionOfCenter());
    }
  }
  if (slot.chip()) slot.chip()->chipTag = cell.chipTag;
  if (cell.hasIce()) pieces.AddIceToSlot(slot, cell.iceLevel);
  if (cell.holeBlocker && cell.chipType != ChipType::EmptyConveyorSpace)
    pieces.CreateEmptyConveyorSpace(slot);
}

void LinkSlots(Match3Board& board, PieceFactory& pieces, const LevelDefinition& level,
               const std::vector<LevelDefinition::Portal>& portals) {
  for (int i = 0; auto& portal : portals) {
    int colorIndex = i++;
    if (!portal.isValid()) continue;
    Slot* entrance = board.GetSlot(portal.entranceSlot->position);
    Slot* exit = board.GetSlot(portal.exitSlot->position);
    if (!entrance || !exit) continue;
    entrance->portalDestinationSlots.push_back(exit);
    pieces.AddPipe(*entrance, false, colorIndex);
    pieces.AddPipe(*exit, true, colorIndex);
  }
  for (Slot* slot : board.slots) {
    if (slot && level.GetSlot(slot->position)->gravitySettings.canJumpWithGravity) slot->LinkJumps();
  }
  board.SortSlots();
}

}  // namespace

void CreateBoard(Match3Game& game) {
  Match3Board& board = game.board;
  const LevelDefinition& level = game.level;
  board.Init({level.size.width, level.size.height});
  SetAvailableColors(board, level);
  board.populateBoard.RandomPopulate(level, {.availableColors = board.availableColors,
                                             .maxPotentialMatches = board.tuning.maxPotentialMatchesAtStart,
                                             .randomProvider = board.randomProvider.get()});

  const LevelDefinition::ConveyorBelts belts = level.GetConveyorBelts();
  for (auto& cell : level.boardSlots()) {
    if (!belts.HasSlot(cell)) continue;
    CreateSlot(game, cell, board.populateBoard.board.GetSlot(cell.position)->itemColor);
    board.hasMoreMoves |= cell.chipType == ChipType::MoreMovesChip && !cell.IsMonsterInSlot(level);
  }
  for (auto& setup : level.generatorSetups) {
    if (Slot* slot = board.GetSlot(setup.position)) slot->generatorSetup = &setup;
  }

  board.burriedElements->Init(game, level);
  board.carpet->Init(game, level);
  board.monsterElements->Init(game, level);

  const auto portals = level.GetAllPortals();
  LinkSlots(board, game.pieces, level, portals);

  for (int colorIndex = static_cast<int>(portals.size()); auto& belt : belts.conveyorBeltList) {
    game.pieces.AddConveyorBelt(belt, colorIndex++);
  }
  board.extraFallingChips.Init(level.extraFallingElements);

  board.bubblesBoardComponent = board.arena.New<BubblesBoardComponent>();
  board.bubblesBoardComponent->Init(game);
  board.Add(board.bubblesBoardComponent);
}

void AddToGoalsAtStart(Match3Game& game) {
  auto& toCome = game.board.extraFallingChips.setup.fallingElementsList;
  if (!toCome.empty()) {
    game.AddToGoalAtStart({ChipType::FallingGingerbreadMan, ItemColor::Unknown},
                          static_cast<int>(toCome.size()));
  }
  for (Slot* slot : game.board.slots) {
    if (slot) slot->AddToGoalsAtStart();
  }
  game.board.burriedElements->AddToGoalsAtStart(game);
  game.board.monsterElements->AddToGoalsAtStart(game);
  game.board.carpet->AddToGoalsAtStart(game);
}

ListSlotsProvider HolesAndBelts(const LevelDefinition& level) {
  ListSlotsProvider tiles;
  tiles.Init({level.size.width, level.size.height});
  for (auto& cell : level.boardSlots()) {
    if (cell.hasHoleInSlot() && !cell.isPartOfConveyor) tiles.AddSlot({cell.position, true});
  }
  for (auto& belt : level.GetConveyorBelts().conveyorBeltList) {
    for (auto& run : belt.segmentList) {
      for (auto* cell : run.slotList) tiles.AddSlot({cell->position, true});
    }
  }
  return tiles;
}

}  // namespace QvMatch3
