// A board without a game around it, for tests and measurements: built from a level or from rows of signs, and
// stepped with a time. BoardFixture.h shows how it is used.
#pragma once

#include <stdexcept>

#include "game/match3/board/BoardText.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Match3GameHost.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/CarpetSpread.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/pieces/WallBlocker.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

// A goal that counts one kind of thing and is never complete.
class GoalBase {
 public:
  ChipTypeDef what;
  int collected = 0;
};

// Does what the board needs to go on, and writes down what it was asked for.
class RecordingHost : public Match3GameHost {
 public:
  // What the test says.
  std::vector<GoalBase*> goals;
  bool isPreventingMatches = false, isStrict = false;
  bool isTouched = false;
  std::vector<IntVector2> matches;
  ItemColor discoColor = ItemColor::Red;
  Slot* slotForPowerup = nullptr;

  // What the board said.
  std::vector<ActionRequest> requests;
  std::vector<std::pair<ChipTypeDef, int>> atStart;
  std::vector<std::pair<SFXType, int>> sounds;
  std::vector<PositionType> particles;
  int userMoves = 0;
  int slotPoints = 0, chipPoints = 0, blockerPoints = 0;  // how often each was asked for

  // The requests for one kind of action.
  template <class T>
  std::vector<T> Requests() const {
    std::vector<T> found;
    for (auto& request : requests) {
      if (auto* fitting = std::get_if<T>(&request)) found.push_back(*fitting);
    }
    return found;
  }

  void AddToGoalAtStart(const ChipTypeDef& what, int count) override { atStart.push_back({what, count}); }
  GoalBase* GetActiveGoal(const ChipTypeDef& what) override {
    auto goal = std::ranges::find_if(goals, [&](GoalBase* goal) { return goal->what.IsEqual(what); });
    return goal == goals.end() ? nullptr : *goal;
  }
  void OnPickupGoal(GoalBase* goal, SlotDestroyParams*) override {
    if (goal) ++goal->collected;
  }
  void OnUserMadeMove() override { ++userMoves, ++board->userMovesCount; }

  void CollectPointsOnSlotDestroy(Slot&, SlotDestroyParams&) override { ++slotPoints; }
  void CollectPointsOnChipDestroy(Chip&, SlotDestroyParams&) override { ++chipPoints; }
  void CollectPointsOnBlockerDestroy(Slot&, SlotDestroyParams&) override { ++blockerPoints; }

  void Run(const ActionRequest& request) override { requests.push_back(request); }

  Chip* CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor) override {
    Chip* chip = board->arena.New<Chip>();
    chip->Init(chipType, itemColor);
    slot.AddComponent(chip);
    return chip;
  }
  Chip* CreatePowerupInSlot(Slot& slot, ChipType chipType) override {
    return CreateChipInSlot(slot, chipType, ItemColor::Unknown);
  }
  Chip* CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel) override {
    Chip* chip = CreateChipInSlot(slot, chipType, ItemColor::Unknown);
    chip->itemLevel = itemLevel;
    return chip;
  }
  Chip* CreateFallingElement(Slot& slot, ChipType chipType) override {
    return CreatePowerupInSlot(slot, chipType);
  }
  void AddIceToSlot(Slot& slot, int iceLevel) override {
    if (slot.chip()) slot.AddComponent(board->arena.New<IceBlocker>(iceLevel));
  }
  void AddBubblesToSlot(Slot& slot) override { slot.AddComponent(board->arena.New<BubblesPieceBlocker>()); }
  void AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& element) override {
    if (slot) slot->AddComponent(board->arena.New<SlotBurriedElement>(element));
  }
  MonsterElementBehaviour* CreateMonsterElementBehaviour() override { return nullptr; }
  CarpetSpreadBehaviour* CreateCarpetSpread() override { return nullptr; }
  BurriedElementBehaviour* CreateBurriedElement() override { return nullptr; }

  bool IsPreventAutomatedMachesIfPossible() override { return isPreventingMatches; }
  bool strictAsPossibleToprevent() const override { return isStrict; }
  bool IsInMatch(IntVector2 position) const override { return std::ranges::count(matches, position); }
  bool isInputActive() const override { return isTouched; }
  ItemColor BestItemColorForDiscoBomb(bool) override { return discoColor; }
  Slot* GetSlotThatCanBeReplacedWithPowerup(ChipType) override { return slotForPowerup; }

  void Play(SFXType sound, int variationIndex) override { sounds.push_back({sound, variationIndex}); }
  void CreateParticles(Vector3, const ParticlesKind& kind) override {
    particles.push_back(kind.positionType);
  }
  void CreateParticlesWorld(Vector3, const ParticlesKind& kind) override {
    particles.push_back(kind.positionType);
  }
};

class TestBoard {
 public:
  static constexpr float cellTime = 0.125f;  // that a piece needs to fall by a cell

  LevelDefinition level;
  RecordingHost game;
  Match3Board board;

  TestBoard(std::initializer_list<std::string> rows) : TestBoard(LevelFromRows(rows)) {}
  explicit TestBoard(LevelDefinition from) : level(std::move(from)) {
    game.board = &board;
    board.Init({level.size.width, level.size.height});
    board.generationSettings = level.generationSettings;
    for (int color = 0; color < level.numChips; ++color)
      board.availableColors.push_back(static_cast<ItemColor>(color));
    for (auto& cell : level.boardSlots()) {
      if (cell.slotType == SlotType::PlayingSpace) AddSlot(cell);
    }
    board.carpet->Init(game, level);
    for (auto& portal : level.GetAllPortals()) {
      if (portal.isValid())
        At(portal.entranceSlot->position).portalDestinationSlots.push_back(&At(portal.exitSlot->position));
    }
    for (Slot* slot : board.slots) {
      if (slot && level.GetSlot(slot->position)->gravitySettings.canJumpWithGravity) slot->LinkJumps();
    }
    for (auto& setup : level.generatorSetups) At(setup.position).generatorSetup = &setup;
    board.SortSlots();
  }

  Slot& At(IntVector2 position) { return *board.GetSlot(position); }
  Slot& At(int x, int y) { return At({x, y}); }

  // One step of the simulation, as far as the board has a part in it.
  void Step(float deltaTime = cellTime) {
    board.currentTime += deltaTime;
    board.currentDeltaTime = deltaTime;
    board.actionManager.OnUpdate(deltaTime);
    for (Slot* slot : board.sortedSlotsUpdateList) slot->OnUpdate(deltaTime);
    for (BoardComponent* component : board.boardComponents) component->Update(deltaTime);
    board.burriedElements->Update(deltaTime);
    ++board.currentFrameIndex;
  }
  void Steps(int count, float deltaTime = cellTime) {
    while (count-- > 0) Step(deltaTime);
  }
  void Settle() {  // until nothing moves any more
    int most = 1000;
    do {
      if (--most == 0) throw std::runtime_error("the board does not come to rest");
      Step();
    } while (board.isAnySlotMoving());
  }

  std::vector<std::string> Rows() const { return RowsOfBoard(board); }

 private:
  void AddSlot(const LevelDefinition::SlotDefinition& cell) {
    Slot& slot = *board.arena.New<Slot>();
    slot.position = cell.position;
    slot.Init(game);
    auto& gravity = cell.gravitySettings;
    slot.gravity = {gravity.up, gravity.down, gravity.left, gravity.right};
    slot.isExitForFallingChip = cell.isExitForFallingChip;
    slot.canGenerateChip = cell.generatorSettings.isGeneratorOn;
    slot.generatorSettings = &cell.generatorSettings;
    slot.generatorSlotSettings =
        level.GetGeneratorSlotSettings(cell.generatorSettings.slotGeneratorSetupIndex);
    board.SetSlot(cell.position, &slot);
    AddContents(slot, cell);
  }

  // Pieces, walls and ice. Other blockers are put there by the test.
  void AddContents(Slot& slot, const LevelDefinition::SlotDefinition& cell) {
    auto addWall = [&](bool isThere, IntVector2 side) {
      if (isThere) slot.AddComponent(board.arena.New<WallBlocker>(side));
    };
    addWall(cell.wallSettings.left, IntVector2::left);
    addWall(cell.wallSettings.right, IntVector2::right);
    addWall(cell.wallSettings.up, IntVector2::up);
    addWall(cell.wallSettings.down, IntVector2::down);
    slot.AddComponent(board.arena.New<LightSlotComponent>());
    slot.backLight = board.arena.New<LightSlotComponent>();

    if (cell.chipType == ChipType::EmptyChipSlot) return;
    bool isRandom = cell.chipType == ChipType::RandomChip;
    Chip* chip = game.CreateChipInSlot(slot, isRandom ? ChipType::Chip : cell.chipType,
                                       isRandom ? board.RandomColor() : cell.itemColor);
    chip->itemLevel = cell.itemLevel;
    chip->chipTag = cell.chipTag;
    if (cell.hasIce()) game.AddIceToSlot(slot, cell.iceLevel);
  }
};

// A tuning in which everything moves at one even speed. It lasts until the statics are reset.
inline Match3Settings& EvenTuning() {
  auto& made = *Assets::Add(TypeName<Match3Settings>(), std::make_unique<Match3Settings>());
  constexpr float speed = 1 / TestBoard::cellTime;
  made.gravitySettings = {.maxVelocity = speed, .minVelocityRange = {speed, speed}};
  PipeSettings& pipes = made.pipeSettings;
  pipes.minVelocity = pipes.maxVelocity = pipes.maxContinueVelocity = speed;
  return made;
}

}  // namespace QvMatch3
