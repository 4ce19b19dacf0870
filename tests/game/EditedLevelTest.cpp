// What the level editor does to a level as a whole, and what it shows of it.
#include "tests/game/EditorAtDesk.h"

namespace QvMatch3 {
namespace {

using EditedLevel = EditorAtDesk;

TEST_F(EditedLevel, GrowsAndIsTrimmedWithAllThatNamesItsCells) {
  Open("first-swap");
  level().monsterElements.elements = {{.position = {2, 3}}};
  const LevelDefinition before = level();
  viz().GrowLevel(1);
  EXPECT_EQ(level().monsterElements.elements[0].position, (IntVector2{3, 4}));
  EXPECT_EQ(level().size, (LevelDefinition::Size{before.size.width + 2, before.size.height + 2}));
  for (auto& cell : before.slots)
    EXPECT_TRUE(LevelSigns::AreSame(*level().GetSlot(cell.position + IntVector2{1, 1}), cell));
  EXPECT_EQ(level().GetSlot({0, 3})->slotType, SlotType::Empty);
  EXPECT_EQ(level().tutorialMatches[0].slotToSwipe,
            before.tutorialMatches[0].slotToSwipe + (IntVector2{1, 1}));
  EXPECT_EQ(level().generatorSetups[0].position, before.generatorSetups[0].position + (IntVector2{1, 1}));

  viz().TrimLevel();
  EXPECT_EQ(level().size, before.size);
  EXPECT_EQ(level().generatorSetups[0].position, before.generatorSetups[0].position);

  level().slots.clear();
  level().EnsureSizeAndInit();
  level().GetSlot({4, 5})->slotType = SlotType::PlayingSpace;
  viz().TrimLevel();
  EXPECT_EQ(level().size, (LevelDefinition::Size{3, 3}));
  EXPECT_EQ(level().GetSlot({0, 0})->slotType, SlotType::PlayingSpace);
}

TEST_F(EditedLevel, ClearsItsCellsAndKeepsItsMonstersAndGoals) {
  Open("big-mouth");
  const LevelDefinition before = level();
  ASSERT_FALSE(before.monsterElements.elements.empty());
  viz().ClearLevel();
  EXPECT_EQ(level().size, before.size);
  EXPECT_EQ(level().monsterElements.elements.size(), before.monsterElements.elements.size());
  EXPECT_EQ(level().goals.goals.size(), before.goals.goals.size());
  EXPECT_TRUE(
      std::ranges::all_of(level().slots, [](auto& cell) { return cell.slotType == SlotType::Empty; }));
}

TEST_F(EditedLevel, GetsTheColoursThatAGameWouldBeginWith) {
  Open("bone");
  viz().PopulateBoardRandom();
  for (auto& cell : level().slots) {
    if (cell.slotType == SlotType::Empty) {
      EXPECT_EQ(cell.chipType, ChipType::RandomChip);
    } else {
      EXPECT_EQ(cell.chipType, ChipType::Chip);
      EXPECT_LT(static_cast<int>(cell.itemColor), level().numChips);
    }
  }
}

TEST_F(EditedLevel, FindsTheCellUnderAPointer) {
  Open("bone");
  const Vector3 corner(viz().container->rect().Min() + 0.01f, 0);
  const Vector3 inside = viz().container->ToWorld(corner), outside = inside - Vector3(1, 0, 0);
  EXPECT_EQ(viz().WorldToBoardPosition(inside), IntVector2::zero);
  EXPECT_EQ(viz().WorldToBoardPosition(outside), IntVector2::left);
  EXPECT_EQ(viz().WorldToBoardPositionClamped(outside), IntVector2::zero);
  EXPECT_TRUE(viz().IsWorldToPositionOnBoard(inside));
  EXPECT_FALSE(viz().IsWorldToPositionOnBoard(outside));
}

TEST_F(EditedLevel, ShowsGeneratorsOfOneColumnAboveEachOther) {
  Open("bone");
  const IntVector2 top{3, level().size.height - 1};
  level().generatorSetups = {{top, {{ItemColor::Red}, {ItemColor::Blue}}}, {top, {{ItemColor::Green}}}};
  viz().Refresh();
  const float first = viz().GetStartPositionForGeneratorSetup(0).y,
              second = viz().GetStartPositionForGeneratorSetup(1).y;
  EXPECT_FLOAT_EQ(second - first, 3 * 60 + 50);
  for (int row = 0; row <= 2; ++row) {
    const Vector3 chip = viz().GetStartPositionForGeneratorSetup(0) + Vector3(0, 60 * row, 0);
    const auto hit = viz().GetGeneratorSetupHit(viz().innerContainer->ToWorld(chip));
    EXPECT_TRUE(hit.isHit && hit.generatorSetupIndex == 0 && hit.generatorSetupChipIndex == row) << row;
  }
  EXPECT_FALSE(viz().GetGeneratorSetupHit(viz().innerContainer->ToWorld({0, 0, 0})).isHit);
}

// Which parts of the cell's template are shown and hidden, by their names.
TEST_F(EditedLevel, ShowsWhatACellHas) {
  struct Case {
    std::string signs, shown, hidden;
  };
  const Case cases[] = {
      {"*", "Fill Piece Piece/Random", "Empty Ways/Down Ways/Up Ice"},
      {"Rj", "Piece/Red Ways/Down", "Piece/Random Ways/Up"},
      {"R/^", "Ways/Up", "Ways/Down"},
      {"Ri2", "Ice Ice/2", "Ice/1 Ice/3"},
      {"Ri9", "Ice/3", "Ice/1"},
      {"_i2", "Fill", "Ice"},
      {"~", "Hole", "Piece/Red"},
      {"*>", "Belt Belt/Down", "Belt/Up"},
      {"*<", "Belt/Up", "Belt/Down"},
      {"*v", "Belt/Down", "Belt/Up"},
      {"*(0", "Portals/In", "Portals/Out"},
      {"cl3", "Piece/Cookie Piece/Cookie/3", "Piece/Cookie/1"},
      {"*w^", "Walls Walls/Up", "Walls/Down"},
      {".", "Empty", "Fill Piece Generator"},
      {"*+", "Generator", "Exit"},
  };
  Open("bone");
  const Object& shown = viz().markerSlot->object();
  for (auto& one : cases) {
    LevelCell cell;
    ASSERT_EQ(LevelSigns::Common().Read(one.signs == "." ? "" : one.signs, cell), "");
    viz().ShowMarker(cell);
    std::stringstream on(one.shown), off(one.hidden);
    for (std::string part; on >> part;)
      EXPECT_TRUE(shown.Find(part)->activeSelf()) << one.signs << " " << part;
    for (std::string part; off >> part;)
      EXPECT_FALSE(shown.Find(part)->activeSelf()) << one.signs << " " << part;
  }
  LevelCell stuck{.slotType = SlotType::PlayingSpace};
  stuck.gravitySettings.down = false;
  viz().ShowMarker(stuck);
  for (const char* way : {"Up", "Down", "Left", "Right"}) {
    const Object& arrow = *shown.Find(Concat("Ways/", way));
    EXPECT_TRUE(arrow.activeSelf() && arrow.Get<Image>()->color == (Color{1, 0, 0, 1})) << way;
  }
}

TEST_F(EditedLevel, CanBeDrawnWithFreshCellsAndAFreshBrush) {
  Open("bone");
  const Ref<Object> cell = viz().slotPool.usedObjects[0], brush = &viz().markerSlot->object();
  viz().ClearPools();
  person().Frame();
  EXPECT_FALSE(cell || brush);
  EXPECT_EQ(viz().slotPool.usedObjects.size(), level().slots.size());
  viz().ShowMarker(*level().GetSlot({3, 3}));
  EXPECT_TRUE(viz().markerSlot->object().active());
}

// If another program has saved the level meanwhile, the next game waits for the answer.
TEST_F(EditedLevel, GamesThatAreSeenAreCountedOneByOne) {
  const std::string before = *Content::Read("levels/cookies.json");
  Write("cookies", before);
  Open("cookies", 480, 270);
  Click("Right/Goals/More");
  viz().humanVisibleDebug = true;
  viz().repeatTimes = 2;
  viz().PlayMultipleTests();
  Clock::SetTimeScale(6);
  Write("cookies", before + "// A remark\n");
  ASSERT_TRUE(person().WaitUntil([&] { return viz().resultString == "COMPLETE: 50%"; }, 300));
  person().Wait(1);
  ASSERT_TRUE(Shows("Question/Dialog"));
  person().Tap(*World::Find("Question/Dialog/Look/Panel/No"));
  ASSERT_TRUE(person().WaitUntil([&] { return !viz().test.isRunning(); }, 300));
  EXPECT_EQ(viz().lastResult.gameResults.size(), 2u);
  EXPECT_EQ(viz().lastResult.gameResults[1].randomSeed, viz().lastResult.gameResults[0].randomSeed + 1);
  EXPECT_EQ(viz().resultString, MovesTable(viz().lastResult));
  EXPECT_FALSE(viz().isGamePlaying);
}

TEST_F(EditedLevel, PlaysItselfToTheEnd) {
  Open("cookies", 480, 270);
  viz().PlayTestGame();
  ASSERT_TRUE(viz().isGamePlaying);
  EXPECT_TRUE(person().WaitUntil([&] { return !viz().isGamePlaying; }, 30));
  EXPECT_FALSE(Shows("Screens/GameScreen"));
  const std::string& told = editor().resultLabel->text;
  EXPECT_TRUE(person().WaitUntil([&] { return told.find("It played itself") == 0; }, 1)) << told;
  Click("Right/Goals/More");
  person().Frame();
  EXPECT_EQ(told, "") << "the result disappears once the level has changed";
}

}  // namespace
}  // namespace QvMatch3
