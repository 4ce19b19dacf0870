// The level editor, used at a desk with mouse and keyboard.
#include <random>
#include <regex>

#include "engine/app/Application.h"
#include "game/match3/editor/LevelEditorChoosers.h"
#include "game/match3/levels/ConveyorBelts.h"
#include "game/match3/levels/LevelSupply.h"
#include "game/match3/levels/LevelText.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/tuning/TuningToPlay.h"
#include "tests/game/EditorAtDesk.h"

namespace QvMatch3 {
namespace {

using Tool = LevelEditorTools::Tool;
using EditLevel = EditorAtDesk;

TEST_F(EditLevel, WritesWhatAPersonWouldWrite) {
  const std::string before = *Content::Read("levels/bone.json");
  Write("bone", before);
  Open("bone");
  Save();
  EXPECT_EQ(FileOf("bone"), before) << "nothing was changed";

  TakeUp(*level().GetSlot({4, 0}));
  ClickCell({1, 1});
  Save();
  EXPECT_EQ(FileOf("bone"), before) << "the same cell once more";

  TakeUp({.slotType = SlotType::PlayingSpace,
          .chipType = ChipType::Chip,
          .itemColor = ItemColor::Red,
          .iceLevel = 2});
  ClickCell({3, 0});
  EXPECT_TRUE(editor().isUnsaved());
  Save();
  std::stringstream old(before), now(FileOf("bone"));
  int changed = 0;
  for (std::string a, b; std::getline(old, a) && std::getline(now, b);) changed += a != b;
  EXPECT_EQ(changed, 1);
  EXPECT_NE(now.str().find("Ri2"), std::string::npos);
  EXPECT_EQ(now.str().find("versionIndex"), std::string::npos);
}

TEST_F(EditLevel, TheMousePicksUpCountsAndLaysOneSignOverMany) {
  Open("snowflake");
  const LevelCell iced = *level().GetSlot({1, 1});
  ASSERT_TRUE(iced.hasIce());
  person().PressRight(PlaceOf({1, 1}));
  person().Frame();
  EXPECT_TRUE(LevelSigns::AreSame(editor().palette->brush(), iced));

  ClickSign("n");
  person().Wheel(PlaceOf({2, 2}), 1);
  person().Frame();
  EXPECT_EQ(editor().palette->brush().netLevel, 2);
  EXPECT_TRUE(viz().markerSlot->object().active()) << "the brush is seen where it would paint";

  Person::HoldShift(true);
  ClickCell({2, 2});
  EXPECT_EQ(level().GetSlot({2, 2})->netLevel, 2) << "as many layers as the brush has";
  Person::HoldShift(false);
  ClickSign("R");
  Person::HoldShift(true);
  const LevelCell before = *level().GetSlot({4, 0});
  ClickCell({4, 0});
  EXPECT_EQ(level().GetSlot({4, 0})->itemColor, ItemColor::Red);
  EXPECT_EQ(level().GetSlot({4, 0})->iceLevel, before.iceLevel);
}

TEST_F(EditLevel, ALockedLevelIsPlayedAndNotChanged) {
  std::string text = *Content::Read("levels/bone.json");
  Write("bone", text.insert(1, "\"lockLevelForEditing\": true,"));
  Open("bone");
  ClickCell({0, 0});
  Click("Right/Goals/More");
  Click("Right/Grow");
  EXPECT_NE(editor().message(), "");
  Save();
  EXPECT_EQ(FileOf("bone"), text);
  Click("Right/Play");
  EXPECT_TRUE(viz().isGamePlaying);
}

TEST_F(EditLevel, ChoosersLeadToOtherLevels) {
  Open("bone");
  Click("Right/LevelOn");
  EXPECT_EQ(viz().levelName(), "bookshelf");
  Click("Right/LevelBack");
  level().nextLevelName = "castle";
  level().prevLevelName = "atlantis";
  Click("Right/LevelOn");
  EXPECT_EQ(viz().levelName(), "castle") << "the level names it";
  Open("bone");
  level().prevLevelName = "atlantis";
  Click("Right/LevelBack");
  EXPECT_NE(editor().message().find("no level \"atlantis\""), std::string::npos) << editor().message();
  Open("bone");
  Click("Right/StageOn");
  EXPECT_NE(viz().levelName(), "bone");
  Click("Right/StageBack");
  EXPECT_EQ(viz().levelName(), "bone");
  Click("Right/Difficulty");
  Click("Right/Difficulty");
  Click("Right/StageOn");
  ASSERT_TRUE(viz().StageOfLevel());
  EXPECT_EQ(viz().StageOfLevel()->difficulty(), Match3StagesDB::Stage::Difficulty::Hard);

  Content::AddFile("assets/Others.json", R"({"type": "QvMatch3.LevelDB", "folder": "others"})");
  Content::AddFile("others/a.json", *Content::Read("levels/bone.json"));
  viz().possibleLevelDB = {"", "Others"};
  World::Find<LevelEditorChoosers>()->ButtonCallback_ChooseDatabase();
  EXPECT_EQ(editor().file().name(), "others/a.json");
  ClickCell({0, 0});
  Save();
  EXPECT_NE(*Content::Read("others/a.json"), *Content::Read("levels/bone.json"));
}

TEST_F(EditLevel, EveryLevelCanBeDrawnWithTheSigns) {
  Open("first-swap");
  for (auto& [name, saved] : [&] {
         std::map<std::string, LevelDefinition> all;
         for (auto& one : viz().levelDB().levels) all[*one.name] = one;
         return all;
       }()) {
    SCOPED_TRACE(name);
    Write(name, *Content::Read("levels/" + name + ".json"));
    editor().Open(name);
    Click("Right/Clear");
    std::map<std::string, std::vector<IntVector2>> cellsByLook;
    LevelSigns signs = editor().palette->signs();
    for (auto& cell : saved.boardSlots()) cellsByLook[signs.Draw(cell)].push_back(cell.position);
    for (auto& [look, cells] : cellsByLook) {
      if (look == ".") continue;
      TakeUp(*saved.GetSlot(cells[0]));
      for (IntVector2 cell : cells) {
        person().Press(PlaceOf(cell));
        person().Release(PlaceOf(cell));
      }
      person().Frame();
    }
    Save();
    auto read = LevelFromText(FileOf(name), name);
    ASSERT_TRUE(read);
    ASSERT_EQ(read->size, saved.size);
    for (size_t i = 0; i < saved.boardSlots().size(); ++i)
      ASSERT_TRUE(LevelSigns::AreSame(read->slots[i], saved.slots[i])) << signs.Draw(saved.slots[i]);
  }
}

TEST_F(EditLevel, PlaysInTheMiddleWhileTheSidesStay) {
  for (auto [width, height] : {std::pair{1366, 768}, {1920, 1080}}) {
    if (isSlow && width > 1366) break;
    Open("snowflake", width, height);
    editor().ButtonCallback_ToggleSeed();  // not every board has a swap to the right
    const std::string size = Concat("editor-", width, "-");
    person().TakePicture(size + "draws");
    Click("Right/Play");
    auto* screen = FindScreen<GameScreen>();
    ASSERT_TRUE(
        person().WaitUntil([&] { return screen->stage() && screen->stage()->stage().game().gameStarted; }));
    person().Wait(2);
    EXPECT_FALSE(viz().container->object().active());
    person().TakePicture(size + "plays");

    const Match3Game& game = screen->stage()->stage().game();
    auto placeOf = [&](IntVector2 cell) {
      const Vector3 place = screen->boards().boards[0]->view->ToWorld(game.LocalPositionOfCenter(cell));
      return Vector2(place) + Screen::Size() / 2.0f;
    };
    for (int i = 0; i < 64 && game.board.userMovesCount == 0; ++i) {
      const IntVector2 cell{i % 8, 1 + i / 8};
      person().Drag(placeOf(cell), placeOf(cell + IntVector2::right), 4);
      person().Wait(0.7);
    }
    EXPECT_GT(game.board.userMovesCount, 0) << "the mouse reaches the board where it is seen";
    person().Key(SDLK_ESCAPE);
    person().Wait(1);
    EXPECT_TRUE(Shows("Dialogs/ExitGameConfirmDialog"));
    person().TakePicture(size + "asks");
    Click("Right/Play");
    EXPECT_FALSE(Shows("Dialogs/ExitGameConfirmDialog"));
    EXPECT_FALSE(Shows("Screens/GameScreen"));
    EXPECT_TRUE(viz().container->object().active());
    Click("Right/StopTest");
    EXPECT_TRUE(Shows("Editor/Board/Frame")) << "where no game is shown, nothing is closed";
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
  }
}

// The measurement uses the same seeds as the tool for all levels.
TEST_F(EditLevel, MeasuresWhileTheDrawingGoesOn) {
  Open("attic");
  for (int steps : {-7, -20, 4}) editor().ChangeGames(steps);
  person().Frame();
  EXPECT_EQ(editor().seenLabel->text, "Unseen: 500");
  Click("Right/Test");
  ASSERT_TRUE(viz().test.isRunning());
  person().Frame();
  EXPECT_EQ(editor().resultLabel->text.substr(0, 10), "COMPLETE: ");
  const LevelCell before = *level().GetSlot({3, 3});
  ClickSign("G");
  ClickCell({3, 3});
  EXPECT_FALSE(LevelSigns::AreSame(*level().GetSlot({3, 3}), before));
  if (isSlow) {
    Click("Right/StopTest");
    EXPECT_FALSE(viz().test.isRunning());
    return;
  }
  WaitForTest();
  ASSERT_TRUE(viz().test.measured);
  const auto& measured = *viz().test.measured;
  EXPECT_EQ(measured.name, "attic + cellar") << "boards of one stage share their moves";
  EXPECT_EQ(measured.best.gameResults.size(), 500u);
  EXPECT_GT(LevelFigures(measured.best).won, LevelFigures(measured.simple).won);
  person().Frame();
  const std::string result = editor().resultLabel->text;
  EXPECT_EQ(result.substr(0, 22), "Before the last change");
  person().TakePicture("editor-measured");

  Click("Right/Test");
  person().Frame();
  EXPECT_NE(editor().resultLabel->text, result);
  Click("Right/StopTest");
  person().Frame();
  EXPECT_EQ(editor().resultLabel->text, result) << "a test that was stopped tells nothing";
}

TEST_F(EditLevel, SaysWhyALevelIsNotPlayedUntilItIsMended) {
  Open("bone");
  const LevelCell before = *level().GetSlot({4, 0});
  auto paint = [&](const LevelCell& cell) {
    editor().Edit([&](LevelDefinition&) { viz().SetSlot({4, 0}, cell); });
  };
  LevelCell entrance = before;
  entrance.portalEntranceIndex = 7;
  paint(entrance);
  viz().Callback_TogglePlay();
  person().Frame();
  EXPECT_NE(editor().resultLabel->text.find("can't be played"), std::string::npos);
  paint(before);
  person().Frame();
  EXPECT_EQ(editor().resultLabel->text, "");
}

// Three pieces in a row, and nothing beside them that could be swapped.
TEST_F(EditLevel, TellsOfGamesThatCannotBeWon) {
  Write("stuck",
        R"({"goals": {"movesCount": 9, "goals": [{"collectCount": 9}]}, "slots": ["*+ *+ *+", "_x _x _x"]})");
  Open("stuck", 480, 270);
  Click("Right/Test");
  WaitForTest();
  EXPECT_NE(viz().resultString.find("can't be won at all: 1000"), std::string::npos) << viz().resultString;

  viz().humanVisibleDebug = true;
  viz().repeatTimes = 2;
  viz().PlayMultipleTests();
  ASSERT_TRUE(person().WaitUntil([&] { return !viz().test.isRunning(); }, 30))
      << "no dialog interrupts the test";
  EXPECT_EQ(viz().resultString, "  Games that can't be won at all: 2\n");
}

TEST_F(EditLevel, TheFileAndTheEditorAreViewsOfOneLevel) {
  const std::string before = *Content::Read("levels/bone.json");
  auto withMoves = [&](int count) {
    return std::regex_replace(before, std::regex(R"(("movesCount": )\d+)"), "$01" + Concat(count));
  };
  Write("bone", before);
  Open("bone");
  Write("bone", withMoves(51));
  EXPECT_TRUE(person().WaitUntil([&] { return level().goals.movesCount == 51; }, 1));

  Write("bone", withMoves(52).substr(0, 300));  // another program is still saving it
  person().Wait(0.5);
  EXPECT_EQ(level().goals.movesCount, 51);
  EXPECT_NE(editor().message(), "");
  Write("bone", withMoves(52));
  EXPECT_TRUE(person().WaitUntil([&] { return level().goals.movesCount == 52; }, 1));

  ClickCell({0, 0});
  Write("bone", withMoves(53));
  ASSERT_TRUE(person().WaitUntil([] { return Shows("Question/Dialog"); }, 1));
  person().Wait(0.5);
  person().TakePicture("editor-question");
  person().Tap(*World::Find("Question/Dialog/Look/Panel/No"));
  person().Wait(0.5);
  EXPECT_EQ(level().goals.movesCount, 52);
  EXPECT_TRUE(editor().isUnsaved());
  Save();
  EXPECT_EQ(LevelFromText(FileOf("bone"), "")->goals.movesCount, 52);

  Write("bone", "// A remark\n" + withMoves(54));
  ASSERT_TRUE(person().WaitUntil([&] { return level().goals.movesCount == 54; }, 1));
  Click("Right/Goals/More");
  Save();
  EXPECT_TRUE(Shows("Question/Dialog")) << "the remark would be lost";
  Write("bone", withMoves(56));
  person().Wait(0.5);
  person().Tap(*World::Find("Question/Dialog/Look/Panel/Yes"));
  EXPECT_EQ(FileOf("bone"), withMoves(56)) << "it was written while the question was open";
  EXPECT_TRUE(Shows("Question/Dialog")) << "both versions are new";
}

TEST_F(EditLevel, AsksBeforeUnsavedChangesGo) {
  Open("a-new-one");
  ClickCell({4, 4});
  ASSERT_TRUE(editor().isUnsaved());
  auto answer = [&](const char* button) {
    person().Wait(0.5);
    person().Tap(*World::Find(Concat("Question/Dialog/Look/Panel/", button)));
    person().Wait(0.5);
  };
  auto isClear = [&] { return level().GetSlot({4, 4})->slotType == SlotType::Empty; };
  Person::SendSignal();
  answer("No");
  Person::SendSignal();
  for (int i = 0; i < 2; ++i) {
    person().CloseWindow();
    person().Frame();
  }
  EXPECT_FALSE(Application::quitting())
      << "a signal that was answered no longer counts, and neither does a second quick click";
  answer("No");
  Click("Right/Clear");
  answer("No");
  EXPECT_FALSE(isClear());
  Save();
  EXPECT_NE(FileOf("a-new-one"), "");
  ClickCell({3, 3});
  Click("Right/Clear");
  answer("Yes");
  EXPECT_TRUE(isClear());
  for (int i = 0; i < 2; ++i) {
    EXPECT_FALSE(Application::quitting());
    Person::SendSignal();
    person().Frame();
  }
  EXPECT_TRUE(Application::quitting());
}

TEST_F(EditLevel, EndsAtOnceWhereAllIsSaved) {
  Open("bone");
  Person::CloseWindow();
  person().Frame();
  EXPECT_TRUE(Application::quitting());
}

TEST_F(EditLevel, NamesStayInTheFolderOfLevels) {
  for (const char* name : {"../assets/Config", "a/b", "", "signs", ".x"})
    EXPECT_THROW(LevelEditor::Choose(name), std::runtime_error) << name;
}

TEST_F(EditLevel, DrawsWhatSpansCells) {
  Open("tools");
  TakeUp({.slotType = SlotType::PlayingSpace, .chipType = ChipType::Chip, .itemColor = ItemColor::Blue});
  for (int row = 0; row < 9; ++row) Draw({0, row}, {8, row}, 1);  // fast: nothing is left out
  EXPECT_TRUE(
      std::ranges::all_of(level().slots, [](auto& cell) { return cell.itemColor == ItemColor::Blue; }));

  Click("Left/Belt");
  Draw({1, 1}, {4, 1});
  EXPECT_EQ(level().GetSlot({2, 1})->conveyorDirection, IntVector2::right);
  EXPECT_EQ(level().GetConveyorBelts().conveyorBeltList.size(), 1u);
  person().Press(PlaceOf({1, 1}));  // a ring in one stroke
  for (IntVector2 corner : {IntVector2{1, 1}, {4, 1}, {4, 2}, {1, 2}, {1, 1}}) {
    person().MoveTo(PlaceOf(corner));
    person().Frame();
  }
  person().Release(PlaceOf({1, 1}));
  person().Frame();
  EXPECT_TRUE(level().GetConveyorBelts().conveyorBeltList[0].isLoop);

  Click("Left/Portal");
  ClickCell({7, 2});
  ClickCell({8, 8});
  EXPECT_EQ(level().GetSlot({7, 2})->portalEntranceIndex, 0);
  EXPECT_EQ(level().GetSlot({8, 8})->portalExitIndex, 0);
  ClickCell({7, 3});
  ClickCell({8, 7});
  EXPECT_EQ(level().GetSlot({8, 7})->portalExitIndex, 1);

  Click("Left/Buried");
  Draw({5, 5}, {3, 6});
  ASSERT_EQ(level().burriedElements.elements.size(), 1u);
  EXPECT_TRUE(level().burriedElements.elements[0].ContainsPosition({3, 5}));
  EXPECT_FALSE(level().burriedElements.elements[0].ContainsPosition({3, 4}));

  Click("Left/Monster");
  Draw({0, 3}, {1, 4});
  ASSERT_EQ(level().monsterElements.elements.size(), 1u);
  EXPECT_EQ(level().monsterElements.elements[0].itemColor, ItemColor::Blue);

  Click("Left/Move");
  Draw({6, 7}, {6, 8});
  ASSERT_EQ(level().tutorialMatches.size(), 1u);
  EXPECT_EQ(level().tutorialMatches[0].exchangeSlot, (IntVector2{6, 8}));
  EXPECT_GE(level().tutorialMatches[0].matchingSlots.size(), 2u);

  level().GetSlot({2, 8})->generatorSettings.isGeneratorOn = true;
  Click("Left/Colors");
  ClickCell({2, 8});
  ASSERT_EQ(level().generatorSetups.size(), 1u);
  const Vector3 next =
      viz().innerContainer->ToWorld(viz().GetStartPositionForGeneratorSetup(0) + Vector3(0, 60, 0));
  person().Tap(Vector2(next) + Screen::Size() / 2.0f);
  EXPECT_EQ(level().generatorSetups[0].chips.size(), 2u);
  person().TakePicture("editor-tools");

  Click("Left/Buried");
  ClickCell({4, 5});
  EXPECT_TRUE(level().burriedElements.elements.empty());
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

// Every goal that the editor offers is counted in a game and can be reached, but never before the first move.
TEST_F(EditLevel, EveryGoalCanBeChosenAndWon) {
  Write("all", R"({
    "numChips": 6, "goals": {"movesCount": 20},
    "burriedElements": {"elements": [{"position": [2, 3], "size": [1, 1]}]},
    "monsterElements": {"elements": [
      {"position": [0, 4], "size": [1, 1], "itemColor": "Red", "numberToCollect": 3},
      {"position": [1, 4], "size": [1, 1], "itemColor": "Green", "numberToCollect": 3},
      {"position": [2, 4], "size": [1, 1], "itemColor": "Blue", "numberToCollect": 3},
      {"position": [3, 4], "size": [1, 1], "itemColor": "Yellow", "numberToCollect": 3},
      {"position": [4, 4], "size": [1, 1], "itemColor": "Purple", "numberToCollect": 3},
      {"position": [5, 4], "size": [1, 1], "itemColor": "Orange", "numberToCollect": 3}]},
    "slots": ["&+ *+ *+ *+ *+ *+ *+ d+", "* * * * * * * *", "*x *k # *s2 c u * *", "* *a *s * * * * *",
              "*e *e *e *e *e *e *e *e"]})");
  Open("all", 480, 270);
  auto winEach = [&](auto isAsked) {
    for (Object* offered : editor().goals->goalPool.usedObjects) {
      const GoalConfig& kind = offered->Get<LevelEditorGoal>()->kind();
      if (!isAsked(kind.chipType)) continue;
      SCOPED_TRACE(NamesOf(kind.chipType, kind.itemColor));
      editor().goals->Toggle(kind);
      EXPECT_EQ(editor().mistakes().size(), 0u) << editor().mistakes()[0].text;
      const auto game = LevelTester::Play({.levels = {level()}, .tuning = TuningToPlay(), .isFast = true}, 1);
      EXPECT_TRUE(game.isComplete && game.numberOfMoves > 0) << game.numberOfMoves;
      editor().goals->Toggle(kind);
    }
  };
  winEach([](ChipType) { return true; });
  editor().Edit([](LevelDefinition& level) { level.GetSlot({3, 4})->chipType = ChipType::MagicHat; });
  winEach([](ChipType type) { return type == ChipType::BunnyChip; });

  editor().Edit([](LevelDefinition& level) { level.numChips = 5; });
  editor().goals->Toggle({.itemColor = ItemColor::Orange});
  EXPECT_GT(level().goals.goals.back().collectCount, 0)
      << "a goal can name a colour that the level doesn't have yet";
}

// A few strokes lead from nothing to a level that is measured and saved.
TEST_F(EditLevel, ANewLevelTakesFewStrokes) {
  Open("umbrella");
  ClickSign(".");
  for (IntVector2 corner : {IntVector2{0, 0}, {8, 0}, {0, 8}, {8, 8}}) ClickCell(corner);
  ClickSign("*");
  ClickSign("x");
  Draw({2, 0}, {6, 0});
  Draw({2, 1}, {6, 1});
  ClickSign("*");
  person().Wheel(ClickSign("i"), 1);  // two layers
  person().Frame();
  Draw({1, 4}, {7, 4});
  ClickSign("+");
  Person::HoldShift(true);
  Draw({0, 7}, {0, 7});  // where the corners were cut off
  Draw({8, 7}, {8, 7});
  Person::HoldShift(false);
  editor().goals->Toggle({.chipType = ChipType::Box});
  person().Frame();
  person().TakePicture("editor-new");
  EXPECT_EQ(editor().mistakesLabel->text, "This level can be played.");

  Save();
  EXPECT_TRUE(LevelFromText(FileOf("umbrella"), "umbrella")) << FileOf("umbrella");
  if (isSlow) return;
  Click("Right/Test");
  WaitForTest();
  ASSERT_TRUE(viz().test.measured);
  person().TakePicture("editor-new-measured");
}

// A level that is being drawn often can't be played. The editor must survive whatever is done to it.
TEST_F(EditLevel, SurvivesWhateverIsDrawn) {
  Open("bone", 480, 270);
  std::mt19937 random(7);
  auto draw = [&](int count) { return static_cast<int>(random() % static_cast<unsigned>(count)); };
  auto& tools = *World::Find<LevelEditorTools>();
  auto drawCell = [&] { return IntVector2{draw(level().size.width), draw(level().size.height)}; };
  auto paint = [&] {
    LevelEditorPalette& palette = *editor().palette;
    palette.Choose(static_cast<size_t>(draw(static_cast<int>(palette.signs().all().size()))), draw(2));
    palette.CountChosen(draw(3) - 1);
    const IntVector2 from = drawCell(), to = draw(9) ? from : drawCell();
    tools.Choose(draw(3) ? Tool::Brush : static_cast<Tool>(draw(7)));
    tools.OnPointerDown({.position = PlaceOf(from), .isShiftHeld = draw(2) == 0});
    tools.OnDrag({.position = PlaceOf(to)});
    tools.OnPointerUp({.position = PlaceOf(to)});
  };
  int games = 0, refusals = 0;
  auto play = [&] {
    const bool isRefused = !editor().mistakes().empty();
    viz().Callback_TogglePlay();
    ASSERT_EQ(viz().isGamePlaying, !isRefused);
    ASSERT_EQ(viz().playResult.empty(), !isRefused) << "each refusal gives a reason";
    ++(isRefused ? refusals : games);
    if (isRefused) return;
    person().Wait(0.3);
    viz().StopGame();
  };
  const std::vector<std::function<void()>> changes = {
      [&] { editor().ButtonCallback_Trim(); }, [&] { editor().ButtonCallback_Grow(); },
      [&] { editor().ButtonCallback_Fill(); }, [&] { editor().ButtonCallback_GrowWidth(); },
      [&] {
        editor().ButtonCallback_Clear();
        if (editor().question->object().active()) editor().question->ButtonCallback_OnYes();
      }};
  for (int edits = 0; edits < 10000; ++edits) {
    if (edits % 100 == 0) {
      play();
      editor().Open(viz().levelDB().levels[static_cast<size_t>(draw(60))].name.value());
      play();
    }
    draw(8) ? paint() : changes[static_cast<size_t>(draw(5))]();
    if (edits % 10 == 0) person().Frame();
  }
  EXPECT_GT(games, 50);
  EXPECT_GT(refusals, 50);
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

}  // namespace
}  // namespace QvMatch3
