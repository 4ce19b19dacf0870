#include "game/match3/editor/LevelEditorVisualizer.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/core/QvUtil.h"
#include "game/match3/levels/LevelCheck.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/tuning/TuningToPlay.h"

namespace QvMatch3 {
namespace {

constexpr float betweenColumns = 50;  // below each generator's colours
constexpr float fastTimeScale = 10000;

}  // namespace

// The level.

LevelDB& LevelEditorVisualizer::levelDB() {
  if (levelDBName.empty()) return *LevelDB::instance();
  if (!loadedLevelDB_ || loadedLevelDBName_ != levelDBName) {
    loadedLevelDBName_ = levelDBName;
    loadedLevelDB_ = LevelDB::NamedInstance(levelDBName);
  }
  return *loadedLevelDB_;
}

void LevelEditorVisualizer::SetLevelName(const std::string& name) {
  Log::Info("Changed level Name ", name);
  levelDB().currentLevelName = name;
}

LevelDefinition& LevelEditorVisualizer::level() {
  LevelDefinition* named = levelDB().Get(levelName());
  return named ? *named : levelDB().levels.front();
}

Match3StagesDB::Stage* LevelEditorVisualizer::StageOfLevel() {
  Match3StagesDB* stages = Match3StagesDB::instance();
  std::optional<std::string> database;
  if (!levelDBName.empty()) database = levelDBName;
  return stages ? stages->GetStageForLevelName(database, levelName()) : nullptr;
}

// Drawing.

Vector3 LevelEditorVisualizer::GetLocalPosition(const LevelDefinition& level, IntVector2 position) const {
  const Vector2 place(position.x, position.y), size(level.size.width, level.size.height);
  return Vector3(CellSize() * (place + 0.5f - size / 2.0f), 0);
}

// Gives the container the proportions of the board, which fills it, and leaves space for the columns above.
void LevelEditorVisualizer::FitContainer(const LevelDefinition& level) {
  if (!boardArea || !container) return;
  const Vector2 board = CellSize() * Vector2(level.size.width, level.size.height);
  const Rect area = boardArea->rect();
  float top = board.y / 2;
  for (int i = 0; auto& setup : level.generatorSetups) {
    const float chips = static_cast<float>(setup.chips.size()) + 1;
    const float start = GetStartPositionForGeneratorSetup(i++).y;
    if (HasGenerator(setup)) top = std::max(top, start + ChipHeight() * chips);
  }
  const float above = top - board.y / 2;
  const float scale = std::min({area.width / board.x, area.height / (board.y + above), 1.6f});
  container->SetActualSize(board * scale);
  container->SetOffset({0, -above * scale / 2});
}

void LevelEditorVisualizer::ShowLevel(LevelDefinition& level) {
  lastShownLevelIndex_ = level.versionIndex;
  lastShownLevelName_ = level.name.value_or("");
  playResult.clear();
  level.EnsureSizeAndInit();
  FitContainer(level);
  const Vector2 board = CellSize() * Vector2(level.size.width, level.size.height);
  const Rect room = container->rect();
  const float scale = std::max(room.width / board.x, room.height / board.y);
  innerContainer->SetLocalScale({scale, scale, 1});

  for (UIElementPool* pool : {&slotPool, &burriedElementPool, &monsterElementPool}) {
    pool->Init();
    pool->Clear(false);
  }
  for (const auto& slot : level.boardSlots()) {
    auto* cell = slotPool.Next<LevelEditorSlot>(true);
    cell->Init(level, slot);
    cell->transform().SetLocalPosition(GetLocalPosition(level, slot.position));
  }
  for (auto& element : level.burriedElements.elements)
    burriedElementPool.Next<LevelEditorBurriedElement>(true)->Init(*this, level, element);
  for (auto& element : level.monsterElements.elements)
    monsterElementPool.Next<LevelEditorMonster>(true)->Init(*this, level, element);
  for (UIElementPool* pool : {&slotPool, &burriedElementPool, &monsterElementPool}) pool->HideNotActive();
  ShowGeneratorSetups(level);
}

void LevelEditorVisualizer::ShowGeneratorSetups(const LevelDefinition& level) {
  generatorSetupPool.Init();
  generatorSetupPool.Clear(false);
  for (int i = 0; auto& setup : level.generatorSetups) {
    const Vector3 start = GetStartPositionForGeneratorSetup(i++);
    if (!HasGenerator(setup)) continue;
    auto* column = generatorSetupPool.Next<LevelEditorGeneratorSetup>(true);
    column->Init(setup, start);
    column->transform().SetLocalPosition(Vector3(0));
  }
  generatorSetupPool.HideNotActive();
}

void LevelEditorVisualizer::ClearPools() {
  for (UIElementPool* pool : {&slotPool, &burriedElementPool, &monsterElementPool, &generatorSetupPool})
    pool->DestroyObjectsFromPool();
  Object& old = markerSlot->object();
  Object* marker = slotPool.templateObject->Copy(old.parent(), false);
  marker->transform().SetLocalPosition(old.transform().LocalPosition());
  marker->transform().SetLocalScale(old.transform().scale);
  marker->SetActive(old.activeSelf());
  markerSlot = marker->Get<LevelEditorSlot>();
  old.Destroy();
  Refresh();
}

void LevelEditorVisualizer::ShowMarker(const LevelDefinition::SlotDefinition& slotDefiniton) {
  const LevelDefinition& shown = level();
  markerSlot->Init(shown, slotDefiniton);
  QvUtil::Show(markerSlot);
  markerSlot->transform().SetLocalScale({0.5f, 0.5f, 1});
  markerSlot->transform().SetLocalPosition(GetLocalPosition(shown, slotDefiniton.position));
}

void LevelEditorVisualizer::HideMarker() {
  QvUtil::Hide(markerSlot);
}

// Finding the cell under a pointer.

IntVector2 LevelEditorVisualizer::WorldToBoardPosition(Vector3 world) {
  const LevelDefinition::Size size = level().size;
  const Vector2 cell = CellSize() * Vector2(innerContainer->scale);
  const Vector2 place = Vector2(container->ToLocal(world)) + cell * Vector2(size.width, size.height) / 2.0f;
  const Vector2 found = glm::floor(place / cell);
  return {static_cast<int32_t>(found.x), static_cast<int32_t>(found.y)};
}

IntVector2 LevelEditorVisualizer::WorldToBoardPositionClamped(Vector3 world) {
  const LevelDefinition::Size size = level().size;
  const IntVector2 cell = WorldToBoardPosition(world);
  return {std::clamp(cell.x, 0, size.width - 1), std::clamp(cell.y, 0, size.height - 1)};
}

bool LevelEditorVisualizer::IsWorldToPositionOnBoard(Vector3 world) {
  return level().size.Contains(WorldToBoardPosition(world));
}

float LevelEditorVisualizer::ChipHeight() const {
  const Object* column = generatorSetupPool.templateObject;
  auto* setup = column ? column->Get<LevelEditorGeneratorSetup>() : nullptr;
  return setup ? setup->ChipHeight() : 0;
}

bool LevelEditorVisualizer::HasGenerator(const GeneratorSetup& setup) {
  const auto* slot = level().GetSlot(setup.position);
  return slot && slot->generatorSettings.isGeneratorOn;
}

// Generators in one column of the board have their colours above each other, beginning with the lowest
// generator.
Vector3 LevelEditorVisualizer::GetStartPositionForGeneratorSetup(int generatorSetupIndex) {
  const LevelDefinition& shown = level();
  const GeneratorSetup& setup = shown.generatorSetups[static_cast<size_t>(generatorSetupIndex)];
  Vector3 start = GetLocalPosition(shown, {setup.position.x, shown.size.height});
  for (int i = 0; const GeneratorSetup& other : shown.generatorSetups) {
    const int index = i++;
    if (index == generatorSetupIndex || other.position.x != setup.position.x || !HasGenerator(other))
      continue;
    const bool isBelow = other.position.y < setup.position.y ||
                         (other.position.y == setup.position.y && index < generatorSetupIndex);
    if (isBelow) start.y += ChipHeight() * static_cast<float>(other.chips.size() + 1) + betweenColumns;
  }
  return start + Vector3(0, betweenColumns, 0);
}

LevelEditorVisualizer::GeneratorSetupHit LevelEditorVisualizer::GetGeneratorSetupHit(Vector3 world) {
  const LevelDefinition& shown = level();
  const int column = WorldToBoardPosition(world).x;
  const float height = ChipHeight(), y = innerContainer->ToLocal(world).y;
  if (column < 0 || column >= shown.size.width || height <= 0) return {};
  for (int i = 0; const GeneratorSetup& setup : shown.generatorSetups) {
    const int index = i++;
    if (setup.position.x != column) continue;
    const float start = GetStartPositionForGeneratorSetup(index).y - height / 2;
    const int row = static_cast<int>(std::floor((y - start) / height));
    if (row >= 0 && row <= static_cast<int>(setup.chips.size())) return {true, index, row};
  }
  return {};
}

// Playing.

void LevelEditorVisualizer::OnEnabled() {
  if (World::authoring()) return;
  QvUtil::Show(buttonsContainer);
  QvUtil::ChangeText(buttonLabel, "Play Game");
}

void LevelEditorVisualizer::OnFrame() {
  LevelDefinition& shown = level();
  if (shown.versionIndex != lastShownLevelIndex_ || shown.name.value_or("") != lastShownLevelName_)
    ShowLevel(shown);
  if (!World::authoring()) test.Advance();
}

void LevelEditorVisualizer::OnScreenChanged() {
  Refresh();
}

bool LevelEditorVisualizer::CanBePlayed(const LevelDefinition& level) {
  const std::vector<LevelMistake> mistakes = CheckLevel(level, TuningToPlay());
  playResult = mistakes.empty()
                   ? ""
                   : Concat(level.name.value_or(""), " can't be played: ", mistakes[0].ToString(level));
  return mistakes.empty();
}

void LevelEditorVisualizer::Callback_TogglePlay() {
  isGamePlaying ? StopGame() : PlayGame();
}

void LevelEditorVisualizer::PlayGame() {
  PlayGame({.game = {.setRandomSeed = setRandomSeed, .randomSeed = randomSeed},
            .levels = {&level()},
            .listener = this});
}

void LevelEditorVisualizer::PlayTestGame() {
  PlayGame({.game = {.iterations = stepsPerFrame,
                     .timeScale = fastTimeScale,
                     .isAIPlayer = true,
                     .isHudDissabled = isHudDissabled},
            .levels = {&level()},
            .listener = this});
}

void LevelEditorVisualizer::PlayGame(const StageParams& initParams) {
  if (World::authoring()) return;
  for (const LevelDefinition* played : initParams.levels) {
    if (!CanBePlayed(*played)) return;
  }
  auto* screen = FindScreen<GameScreen>();
  if (!screen) return;
  screen->Show(initParams);
  QvUtil::Hide(container);
  QvUtil::ChangeText(buttonLabel, "Stop Game");
  isGamePlaying = true;
}

// All screens that the navigation knows here belong to the game, so its dialogs are closed, too. If no game
// is shown, nothing is closed.
void LevelEditorVisualizer::StopGame() {
  QvUtil::Show(container);
  QvUtil::ChangeText(buttonLabel, "Play Game");
  isGamePlaying = false;
  auto* nav = NavigationManager::instance();
  if (!nav) return;
  const auto objects = nav->objectsList;
  for (auto& [screen, isScreen] : objects) {
    if (isScreen && screen) nav->Remove(screen, false);
  }
}

// A game of the automatic player is over before it can be seen, so its result is written down. That player
// gets as many moves as it needs.
void LevelEditorVisualizer::OnGameComplete(const GameCompleteParams& completeParams) {
  if (completeParams.game && completeParams.game->initParams.isAIPlayer) {
    const StageState& state = *completeParams.stageState;
    const std::string moves =
        Concat(state.userMovesCount(), state.userMovesCount() == 1 ? " move" : " moves");
    if (completeParams.isWin) playResult = Concat("It played itself, and needed ", moves, ".");
    if (state.isGivenUp) playResult = Concat("It played itself, and got stuck after ", moves, ".");
  }
  StopGame();
}

void LevelEditorVisualizer::PlayMultipleTests() {
  if (!World::authoring() && CanBePlayed(level())) test.StartTesting({testGames(), this});
}

void LevelEditorVisualizer::StopMultipleTests() {
  if (World::authoring()) return;
  test.StopTesting();
  StopGame();
}

}  // namespace QvMatch3
