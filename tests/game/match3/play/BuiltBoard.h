// A board built from a level as the game builds it, stepped and hit.
//
//   BuiltBoard board({"R Gx2"});
//   board.Match({{0, 0}});                          // the red piece goes, and the box beside it is hit
//   EXPECT_EQ(board.Rows(), Rows({"_ Gx"}));
#pragma once

#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/play/BoardBuilder.h"
#include "game/match3/play/PieceFactory.h"
#include "tests/game/match3/board/BoardFixture.h"

namespace QvMatch3 {

// Makes pieces and blockers as the game does.
class BuildingHost : public RecordingHost {
 public:
  PieceFactory pieces;

  explicit BuildingHost(VisualHook visuals) : pieces(*this, std::move(visuals)) {}

  Chip* CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor) override {
    return pieces.CreateChipInSlot(slot, chipType, itemColor);
  }
  Chip* CreatePowerupInSlot(Slot& slot, ChipType chipType) override {
    return pieces.CreatePowerupInSlot(slot, chipType);
  }
  Chip* CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel) override {
    return pieces.CreateCharacterInSlot(slot, chipType, itemLevel);
  }
  Chip* CreateFallingElement(Slot& slot, ChipType chipType) override {
    return pieces.CreateFallingElement(slot, chipType);
  }
  void AddIceToSlot(Slot& slot, int iceLevel) override { pieces.AddIceToSlot(slot, iceLevel); }
  void AddBubblesToSlot(Slot& slot) override { pieces.AddBubblesToSlot(slot); }
  void AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& element) override {
    pieces.AddBurriedElementSlot(slot, element);
  }
};

class BuiltBoard {
 public:
  LevelDefinition level;
  BuildingHost game;
  Match3Board board;

  BuiltBoard(std::initializer_list<std::string> rows) : BuiltBoard(LevelFromRows(rows)) {}
  explicit BuiltBoard(LevelDefinition from, VisualHook visuals = {})
      : level(std::move(from)), game(std::move(visuals)) {
    game.board = &board;
    board.randomProvider->SetSeed(1);
    CreateBoard(game, game.pieces, level, [](auto&) { return std::vector<ItemColor>(); });
  }

  Slot& At(int x, int y) { return *board.GetSlot({x, y}); }
  std::vector<std::string> Rows() const { return RowsOfBoard(board); }
  std::vector<ConveyorBeltBoardComponent*> Belts() const {
    std::vector<ConveyorBeltBoardComponent*> belts;
    for (BoardComponent* component : board.boardComponents) {
      if (auto* belt = dynamic_cast<ConveyorBeltBoardComponent*>(component)) belts.push_back(belt);
    }
    return belts;
  }

  // Hits.

  SlotDestroyParams& Params() { return *board.arena.New<SlotDestroyParams>(); }

  // The slots match: they are hit, and each slot next to them once.
  void Match(const std::vector<IntVector2>& cells, bool isHavingCarpet = false) {
    SlotDestroyParams& params = Params();
    params.isHavingCarpet = isHavingCarpet;
    for (IntVector2 cell : cells) params.matchIsland.push_back(board.GetSlot(cell));
    for (Slot* slot : params.matchIsland) slot->OnDestroySlot(params);
    std::vector<Slot*> told = params.matchIsland;
    for (Slot* slot : params.matchIsland) {
      if (params.IsNeigborDestraySuspended(*slot)) continue;
      for (Slot* neighbour : slot->neigbourSlots()) {
        if (Contains(told, neighbour)) continue;
        told.push_back(neighbour);
        neighbour->OnDestroyNeighbourSlot(*slot, params);
      }
    }
  }
  void Tap(IntVector2 cell) {
    SlotDestroyParams& params = Params();
    params.isFromTap = true;
    board.GetSlot(cell)->OnDestroySlot(params);
  }
  void Hammer(IntVector2 cell) {
    SlotDestroyParams& params = Params();
    params.isNeigbourDestroySuspended = true;
    board.GetSlot(cell)->OnDestroySlot(params);
  }
  void Explode(IntVector2 cell, ChipType powerup = ChipType::Bomb) {
    SlotDestroyParams& params = Params();
    params.isHitByBomb = true;
    params.bombType = powerup;
    board.GetSlot(cell)->OnDestroySlot(params);
    for (Slot* slot : board.GetSlot(cell)->neigbourSlots()) {
      slot->OnDestroyNeighbourSlot(*board.GetSlot(cell), params);
    }
  }

  // The player's move is over.
  void CountMove() {
    ++board.userMovesCount;
    board.bubblesBoardComponent->OnUserMadeMove();
  }

  // Time.

  // One step of the simulation, as far as the board has a part in it.
  void Step(float deltaTime = TestBoard::cellTime) {
    board.currentTime += deltaTime;
    board.currentDeltaTime = deltaTime;
    board.actionManager.OnUpdate(deltaTime);
    for (Slot* slot : board.sortedSlotsUpdateList) slot->OnUpdate(deltaTime);
    board.isAnyConveyorMoveSuspended =
        std::ranges::any_of(Belts(), &ConveyorBeltBoardComponent::IsMoveConveyorSuspended);
    for (BoardComponent* component : board.boardComponents) component->Update(deltaTime);
    board.burriedElements->Update(deltaTime);
    ++board.currentFrameIndex;
  }
  void Steps(int count, float deltaTime = TestBoard::cellTime) {
    while (count-- > 0) Step(deltaTime);
  }
};

}  // namespace QvMatch3
