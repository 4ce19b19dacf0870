// Draws one level of a database as a grid of cells, changes its size and content, and plays a copy of it in
// the game screen: by hand, by the automatic player, or many times in a row (TestExecutor.h).
//
// After each change of the level, call Refresh, which draws all of it again. Files, brushes and buttons are
// handled by LevelEditor.h.
#pragma once

#include "game/match3/editor/LevelEditorElements.h"
#include "game/match3/editor/LevelEditorSlot.h"
#include "game/match3/editor/TestExecutor.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/screens/StageParams.h"
#include "game/match3/stages/StagesAnalyticsDB.h"

namespace QvMatch3 {

class LevelEditorVisualizer : public Component, public Match3GameListener {
 public:
  using UIElementPool = QvMatch3::UIElementPool;

  struct GeneratorSetupHit {
    bool isHit = false;
    int generatorSetupIndex = 0;      // in the level
    int generatorSetupChipIndex = 0;  // in its column; an empty place follows the last chip
  };

  Ref<StagesAnalyticsDB> analyticsDB;
  std::string levelDBName;  // empty: the default one
  std::vector<std::string> possibleLevelDB;
  TestExecutor test;
  bool justEditMode = false, showDifficulties = false;  // which choosers are shown
  bool limitStages = false;
  int32_t minStage = 0, maxStage = 0;
  bool isGamePlaying = false;

  UIElementPool slotPool, burriedElementPool, monsterElementPool, generatorSetupPool;
  Ref<RectTransform> container;  // the board; hidden while a game runs
  Ref<RectTransform> screenContainer, buttonsContainer;
  Ref<RectTransform> boardArea;  // space for the container and the generators' columns
  Ref<Label> buttonLabel;        // of the play button
  Ref<RectTransform> innerContainer;
  Ref<LevelEditorSlot> markerSlot;  // shows the brush on the board
  LevelDefinition::SlotDefinition markerSlotDefinition;

  // Settings for the automatic player.
  int32_t repeatTimes = 10;          // in a test whose games are shown
  int32_t unseenRepeatTimes = 1000;  // in any other test
  bool isHudDissabled = true;
  int32_t stepsPerFrame = 1000;
  bool humanVisibleDebug = false;  // the games of a test are shown, at the speed of people
  bool setRandomSeed = false;
  int32_t randomSeed = 0;

  GameResults lastResult;
  std::string resultString;
  // Why the level can't be played, or the result of a game that the automatic player has played. It is
  // cleared by the next game or change.
  std::string playResult;

  int32_t& testGames() { return humanVisibleDebug ? repeatTimes : unseenRepeatTimes; }

  bool isShowDifficiltiesVisible() const { return showDifficulties && !justEditMode; }
  bool isShowLevelsVisible() const { return !justEditMode; }
  bool isShowStagesVisible() const { return !justEditMode; }

  LevelDB& levelDB();
  const std::string& levelName() { return levelDB().currentLevelName; }
  void SetLevelName(const std::string& name);
  LevelDefinition& level();               // the first one if none has that name
  Match3StagesDB::Stage* StageOfLevel();  // may be null

  void ShowLevel(LevelDefinition& level);
  void Refresh() { ShowLevel(level()); }
  void ClearPools();
  Vector3 GetLocalPosition(const LevelDefinition& level, IntVector2 position) const;
  void ShowMarker(const LevelDefinition::SlotDefinition& slotDefiniton);
  void HideMarker();

  // These take positions in the world.
  IntVector2 WorldToBoardPosition(Vector3 world);  // it may lie outside
  IntVector2 WorldToBoardPositionClamped(Vector3 world);
  bool IsWorldToPositionOnBoard(Vector3 world);
  GeneratorSetupHit GetGeneratorSetupHit(Vector3 world);
  Vector3 GetStartPositionForGeneratorSetup(int generatorSetupIndex);

  void SetSlot(IntVector2 position, const LevelDefinition::SlotDefinition& slotDefinition);
  void GrowLevel(int cellsToAdd) { Grow({cellsToAdd, cellsToAdd}); }
  void GrowLevelWidth(int cellsToAdd) { Grow({cellsToAdd, 0}); }
  void GrowLevelHeight(int cellsToAdd) { Grow({0, cellsToAdd}); }
  void ClearLevel();  // keeps monsters, goals and settings
  void TrimLevel();
  void PopulateBoardRandom();  // writes the colours into the level

  // Copy cells into the level, shifted by an offset, and shift everything that refers to cells. The second
  // function drops cells that end outside.
  using Slots = std::vector<LevelDefinition::SlotDefinition>;
  static void CopyWithOffset(const Slots& copyFrom, LevelDefinition& level, IntVector2 offset);
  static void CopyWithOffsetBounds(const Slots& copyFrom, LevelDefinition& level, IntVector2 offset);

  // If the level can't be played, returns false, and playResult says why.
  bool CanBePlayed(const LevelDefinition& level);
  void Callback_TogglePlay();
  void PlayGame();
  void PlayGame(const StageParams& initParams);
  void PlayTestGame();
  void StopGame();
  void PlayMultipleTests();
  void StopMultipleTests();

  void OnGameStarted(const GameStartedParams&) override {}
  void OnGameComplete(const GameCompleteParams& completeParams) override;

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override { test.StopTesting(); }
  void OnScreenChanged() override;

  HANDLERS(Callback_TogglePlay, PlayTestGame, StopMultipleTests)
  FIELDS(analyticsDB, levelDBName, possibleLevelDB, justEditMode, showDifficulties, limitStages, minStage,
         maxStage, slotPool, burriedElementPool, monsterElementPool, generatorSetupPool, container,
         screenContainer, buttonsContainer, boardArea, buttonLabel, innerContainer, markerSlot, repeatTimes,
         unseenRepeatTimes, isHudDissabled, stepsPerFrame, humanVisibleDebug, setRandomSeed, randomSeed)

 private:
  Ref<LevelDB> loadedLevelDB_;
  std::string loadedLevelDBName_;
  int64_t lastShownLevelIndex_ = -1;
  std::string lastShownLevelName_;

  Vector2 CellSize() const { return {slotPool.templateWidth(), slotPool.templateHeight()}; }
  void FitContainer(const LevelDefinition& level);
  void ShowGeneratorSetups(const LevelDefinition& level);
  float ChipHeight() const;
  bool HasGenerator(const GeneratorSetup& setup);
  void Grow(IntVector2 cells);
};

}  // namespace QvMatch3
