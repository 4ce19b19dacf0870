// Draws one level of a database as a grid of cells, changes its size and content, and plays it in the game
// screen: by hand, by the automatic player, or many times in a row (TestExecutor.h). What is played is a
// copy.
//
// The level is drawn anew as a whole after each change; whoever changes it calls Refresh. This knows nothing
// of files, brushes and buttons: see LevelEditor.h.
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
    int generatorSetupChipIndex = 0;  // in its column; behind the last chip lies an empty one
  };

  Ref<StagesAnalyticsDB> analyticsDB;
  std::string levelDBName;  // empty: the default one
  std::vector<std::string> possibleLevelDB;
  TestExecutor test;
  bool justEditMode = false, showDifficulties = false;  // which choosers there are
  bool limitStages = false;
  int32_t minStage = 0, maxStage = 0;
  bool isGamePlaying = false;

  UIElementPool slotPool, burriedElementPool, monsterElementPool, generatorSetupPool;
  Ref<RectTransform> container;  // the board; hidden while a game runs
  Ref<RectTransform> screenContainer, buttonsContainer;
  Ref<RectTransform> boardArea;  // that the container and the generators' columns may fill
  Ref<Label> buttonLabel;        // of the play button
  Ref<RectTransform> innerContainer;
  Ref<LevelEditorSlot> markerSlot;  // the brush, on the board
  LevelDefinition::SlotDefinition markerSlotDefinition;

  // How it is played by itself.
  int32_t repeatTimes = 10;          // of a test whose games are seen
  int32_t unseenRepeatTimes = 1000;  // of any other
  bool isHudDissabled = true;
  int32_t stepsPerFrame = 1000;
  bool humanVisibleDebug = false;  // the games of a test are seen, as fast as people play
  bool setRandomSeed = false;
  int32_t randomSeed = 0;

  GameResults lastResult;
  std::string resultString;
  std::string playResult;  // why it isn't played, or how it played itself, until the next play or change

  int32_t& testGames() { return humanVisibleDebug ? repeatTimes : unseenRepeatTimes; }

  bool isShowDifficiltiesVisible() const { return showDifficulties && !justEditMode; }
  bool isShowLevelsVisible() const { return !justEditMode; }
  bool isShowStagesVisible() const { return !justEditMode; }

  LevelDB& levelDB();
  const std::string& levelName() { return levelDB().currentLevelName; }
  void SetLevelName(const std::string& name);
  LevelDefinition& level();               // the first one when none has that name
  Match3StagesDB::Stage* StageOfLevel();  // or none

  void ShowLevel(LevelDefinition& level);
  void Refresh() { ShowLevel(level()); }
  void ClearPools();
  Vector3 GetLocalPosition(const LevelDefinition& level, IntVector2 position) const;
  void ShowMarker(const LevelDefinition::SlotDefinition& slotDefiniton);
  void HideMarker();

  // Places of the world, as pointers tell them.
  IntVector2 WorldToBoardPosition(Vector3 world);  // it may lie outside
  IntVector2 WorldToBoardPositionClamped(Vector3 world);
  bool IsWorldToPositionOnBoard(Vector3 world);
  GeneratorSetupHit GetGeneratorSetupHit(Vector3 world);
  Vector3 GetStartPositionForGeneratorSetup(int generatorSetupIndex);

  void SetSlot(IntVector2 position, const LevelDefinition::SlotDefinition& slotDefinition);
  void GrowLevel(int cellsToAdd) { Grow({cellsToAdd, cellsToAdd}); }
  void GrowLevelWidth(int cellsToAdd) { Grow({cellsToAdd, 0}); }
  void GrowLevelHeight(int cellsToAdd) { Grow({0, cellsToAdd}); }
  void ClearLevel();  // monsters, goals and all else that is no cell stay
  void TrimLevel();
  void PopulateBoardRandom();  // writes the colours into the level

  // Each cell moves, and all that names one; the second drops cells that end outside.
  using Slots = std::vector<LevelDefinition::SlotDefinition>;
  static void CopyWithOffset(const Slots& copyFrom, LevelDefinition& level, IntVector2 offset);
  static void CopyWithOffsetBounds(const Slots& copyFrom, LevelDefinition& level, IntVector2 offset);

  // A level that can't be played is not: playResult then tells why, and the answer is false.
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
