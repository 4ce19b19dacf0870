// Every level of the game can be played, and the check refuses levels that can't be.
#include "game/match3/levels/LevelCheck.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/levels/LevelText.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

using Texts = std::vector<std::string>;

class LevelCheck : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override {
    for (auto& line : Log::Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
    Statics::Reset();
  }

  static Texts MistakesOf(const LevelDefinition& level, const Match3Settings* tuning = nullptr) {
    Texts texts;
    for (auto& mistake : CheckLevel(level, tuning)) texts.push_back(mistake.ToString(level));
    return texts;
  }

  // Fields of a level, with a goal that any board can reach.
  static LevelDefinition Level(std::string_view fields) {
    constexpr std::string_view goals = R"({"goals": {"movesCount": 20, "goals": [{"collectCount": 9}]}, )";
    return *LevelFromText(Concat(goals, fields, "}"), "case");
  }
};

TEST_F(LevelCheck, EveryLevelOfTheGameCanBePlayed) {
  RegisterBoardAssets();
  LevelDB* levels = LevelDB::instance();
  ASSERT_TRUE(levels && !levels->levels.empty());
  for (auto& level : levels->levels) {
    for (auto& mistake : MistakesOf(level, Match3Settings::instance())) {
      ADD_FAILURE() << levels->name() << ", level " << *level.name << ": " << mistake;
    }
  }
}

TEST_F(LevelCheck, RefusesWhatCannotBePlayed) {
  struct Case {
    std::string_view fields;
    Texts mistakes;
  };
  for (
      auto& [fields, mistakes] : std::vector<Case>{
          {R"("slots": ["*+ *+ *+", "* * *"])", {}},

          // Swaps
          {R"("slots": ["*+ *+", "* *"])", {"the board is so small that no swap can ever match"}},
          {R"("slots": ["*+ *+ *+"])", {"the board is so small that no swap can ever match"}},
          {R"("slots": ["*+ *+ *+ *+"])", {}},
          {R"("slots": ["*+w> *+ *+ *+w<"])", {"the board is so small that no swap can ever match"}},
          {R"("slots": ["*+ *+ .", "* * *"])", {}},

          // Portals and belts
          {R"("slots": ["*+ *+", "*(0 *)2"])",
           {"portal 0 has no way out: [0, 1]", "portal 2 has no way in: [1, 1]"}},
          {R"("slots": ["*+(3 *+", "~)3 *"])", {"nothing can get through portal 3: [0, 0] [0, 1]"}},
          {R"("slots": [".(3 *+", "*+)3 *"])", {"nothing can get through portal 3: [0, 0] [0, 1]"}},
          {R"("slots": ["*+ *+ *+", "*> * *<"])", {}},
          {R"("slots": ["*+ *+ *+", "*> *v *<"])", {"two belts lead into this cell: [1, 1]"}},
          {R"("slots": ["*+ *+ *+", "*> .> *>"])",
           {"this part of a belt is outside the board's cells: [1, 1]"}},
          {R"("slots": ["*+ *z"], "signs": {"z": {"isPartOfConveyor": true, "conveyorDirection": [1, -1]}})",
           {"a belt must go up, down, left or right: [1, 0]"}},

          // Cells that never get a piece
          {R"("slots": ["*+ *", "* *"])", {"no generator fills these cells: [1, 0]"}},
          {R"("slots": ["*+wv *+wv", "* *"])", {"no generator fills these cells: [0, 1] [1, 1]"}},
          {R"("slots": ["h+ *+ *+", "* * *"])", {}},
          {R"("slots": ["h+", "*"])", {"no generator fills these cells: [0, 1]"}},
          {R"("slots": ["*+ .", ". .", "* ."])", {"no generator fills these cells: [0, 2]"}},
          {R"("slots": ["*+j . . .", ". . . .", "* *+ *+ *+"])", {}},
          {R"("slots": ["*+(3 . . . .", ". . . . .", ". *)3 *+ *+ *+"])", {}},
          {R"("slots": ["*+(3wv .", ". .", ". *)3"])",
           {"nothing can get through portal 3: [0, 0] [1, 2]", "no generator fills these cells: [1, 2]"}},
          {R"("slots": ["*+(3 .", ". .", ". *)3w^"])",
           {"nothing can get through portal 3: [0, 0] [1, 2]", "no generator fills these cells: [1, 2]"}},
          {R"("slots": ["*+/^ *", "* *"])", {"no generator fills these cells: [0, 1] [1, 1] [1, 0]"}},
          {R"("slots": ["*+ . .", "*> *> *>"])", {}},
          {R"("slots": ["*+ *+ *+", "h> *> *>"])", {}},  // the hat moves on

          // Pieces that never come to rest
          {R"("slots": ["*+ *+", "*/> */<"])",
           {"pieces fall in a circle, and never come to rest: [0, 1] [1, 1]"}},
          {R"("slots": ["*+ *)0", "* *", ". *(0"])",
           {"pieces fall in a circle, and never come to rest: [1, 2] [1, 0] [1, 1]"}},

          // Gingerbread men: wherever they fall, slide, ride or are swapped, the way has to end at an exit
          {R"("slots": ["*+ d+", "* *"])",
           {"a gingerbread man who comes here can't reach an exit: [0, 1] [1, 1]"}},
          {R"("slots": ["*+w> d+ *+", "*w> *e *e"])", {}},
          {R"("slots": ["*+ d+", "* *e"])", {"a gingerbread man who comes here can't reach an exit: [0, 1]"}},
          {R"("slots": ["*+ d+", "*e *e", "* *e"])",
           {"a gingerbread man who comes here can't reach an exit: [0, 2]"}},
          {R"("slots": ["*+ d+ *+", "* * *", "* . *", "*e *e *e"])",
           {"a gingerbread man who comes here can't reach an exit: [1, 1]"}},
          {R"("slots": ["*+ d+ .", "* * .", "* . *", "*e . *e"])", {}},
          {R"("slots": ["d+ *+", "*> *>", ". *e"])", {}},
          {R"("slots": ["*+ *+", "dei den"])",
           {"this gingerbread man starts at an exit, so he leaves before the first move: [0, 1]"}},
          {R"("slots": ["d+ *+", "*> *>"])",
           {"a gingerbread man who comes here can't reach an exit: [0, 1] [1, 1]"}},
          {R"("slots": ["dv+ *<+", "*> *^"])",
           {"a gingerbread man who comes here can't reach an exit: [0, 0]"}},
          {R"("slots": ["z d+", "*e *e"], "extraFallingElements": {"fallingElementsList": [{}, {}]}, "signs": {"z": {
               "slotType": "PlayingSpace", "generatorSettings": {"isGeneratorOn": true, "maxFallingElementsToGenerate": 1}}})",
           {"there are 2 extra gingerbread men, but the generators make only 1"}},

          // Elements of several cells
          {R"("slots": ["*s+ *s+", "*s ."], "burriedElements": {"elements": [{"size": [2, 2]}]})",
           {"part of this buried element is outside the board's cells: [0, 0]"}},
          {R"("slots": ["*+ *+ *+", "*f *i *"], "burriedElements": {"elements": [{"size": [2, 2]}]})", {}},
          {R"("slots": ["*+ *+ *+", "*f *i *"], "burriedElements": {"elements": [{"size": [2, 1]}]})",
           {"nothing covers this buried element, so it comes out by itself: [0, 0]"}},
          {R"("slots": ["*+ *+", "* *"], "monsterElements": {"elements": [
               {"position": [1, 0], "size": [2, 2], "numberToCollect": 5}]})",
           {"part of this monster is outside the board's cells: [1, 0]"}},
          {R"("slots": ["*+ *+", "* *"], "monsterElements": {"elements": [
               {"size": [2, 2], "numberToCollect": 5}, {"position": [1, 1], "size": [1, 1], "numberToCollect": 5}]})",
           {"two monsters overlap: [1, 1]"}},
          {R"("slots": ["*+ *+", "O *"], "monsterElements": {"elements": [
               {"size": [1, 1]}, {"position": [1, 1], "size": [1, 1], "itemColor": "Orange", "numberToCollect": 2}]})",
           {"this monster wants no pieces, so it would never leave: [0, 0]",
            "this monster wants 2 orange pieces, but the board has only 1: [1, 1]"}},

          {R"("slots": ["*+ *+"], "monsterElements": {"elements": [{"size": [1, 1], "itemColor": "AnyColor", "numberToCollect": 2}]})",
           {"this monster has no colour, so no piece can feed it: [0, 0]"}},

          // Blockers that can't be removed
          {R"("slots": ["*+ *+", "hs2 &s2"])",
           {"the hat takes every hit, so the slate below it can't be broken: [0, 1]"}},
          {R"("slots": ["*+ *+ *+", "hs2> * *"])", {}},  // the belt carries it off
          {R"("slots": ["*+ *+", "h> *"], "burriedElements": {"elements": [{"position": [0, 1], "size": [1, 1]}]})",
           {"the hat takes every hit, so what is buried below it can't come out: [0, 1]"}},
          {R"("slots": ["*+ *+ *+", "h@s2 h-> *"], "burriedElements": {"elements": [{"position": [1, 1], "size": [1, 1]}]})",
           {}},  // missiles go through
          {R"("slots": ["*+ *+", "_k uk"])", {"this chain is empty, so no match can break it: [0, 1]"}},

          // Colours
          {R"("slots": ["*+ *+"], "numChips": 2)",
           {"new pieces would match without end: they need at least 3 colours, but have only 2"}},
          {R"("slots": ["*+ *+"], "generationSettings": {"chipSettings": [
               {"itemColor": "Red", "weight": 1}, {"itemColor": "Green", "weight": 1}, {"itemColor": "Blue"}]})",
           {"new pieces would match without end: they need at least 3 colours, but have only 2"}},
          {R"("slots": ["*+ *+"], "generationSettings": {"chipSettings": [{"itemColor": "Red"}]})",
           {"generators can't make any piece: all weights in chipSettings are 0",
            "the goal asks for red pieces, but the board has none that count"}},

          // Numbers
          {R"("slots": ["*+ *+i2000"])", {"ice is 2000, but must be from 0 to 999: [1, 0]"}},
          {R"("slots": ["*+ *+"], "numChips": 12)", {"numChips is 12, but must be from 0 to 11"}},
          {R"("slots": ["*+ *+"], "monsterElements": {"elements": [{"size": [2000000000, 1]}]})",
           {"monsterElements/elements/size/x is 2000000000, but must be from -99 to 99"}},
          {R"("slots": ["*+ *+z"], "signs": {"z": {"generatorSettings": {"slotGeneratorSetupIndex": 1}}})",
           {"this cell uses generator settings 1, which don't exist: [1, 0]"}},
      }) {
    EXPECT_EQ(MistakesOf(Level(fields)), mistakes) << fields;
  }
}

// The editor checks levels while they are being changed.
TEST_F(LevelCheck, TakesLevelsAsTheyAreInMemory) {
  LevelDefinition level = LevelFromRows({"*+ *+ *+", "* * *"});
  EXPECT_EQ(MistakesOf(level), (Texts{"the level has no moves", "the level has no goal"}));
  level.goals = {20, {{.collectCount = 9}}};
  EXPECT_EQ(MistakesOf(level), Texts{});
  level.size = {4, 3};
  EXPECT_EQ(MistakesOf(level), Texts{}) << "the new cells are empty";
  level.size = {-1, 3};
  EXPECT_EQ(MistakesOf(level), Texts{"size/width is -1, but must be from 1 to 99"});
  level.size = {2, 2};
  level.slots.clear();
  EXPECT_EQ(MistakesOf(level), Texts{"there are no cells to play on"});
}

TEST_F(LevelCheck, RefusesPathsWithoutEnd) {
  auto check = [](const std::vector<std::string>& rows) {
    LevelDefinition level = LevelFromRows(rows);
    level.goals = {20, {{.collectCount = 9}}};
    return MistakesOf(level);
  };
  Texts column(30, "*");
  column[0] = "*+";
  EXPECT_EQ(check(column), Texts{});
  column.push_back("*");
  EXPECT_EQ(check(column), Texts{"pieces from this generator fall further than 30 cells; put another "
                                 "generator on their way: [0, 0]"});
  column[20] = "*+";
  EXPECT_EQ(check(column), Texts{});
}

TEST_F(LevelCheck, RefusesTutorialMovesThatDoNothing) {
  struct Case {
    std::string_view move;
    std::string_view mistake;  // empty for a move that can be shown
  };
  constexpr std::string_view outside = "is outside the board's cells", idle = "makes no match";
  for (auto [move, mistake] : std::initializer_list<Case>{
           {R"("matchingSlots": [[0, 2], [2, 2]], "slotToSwipe": [1, 1], "exchangeSlot": [1, 2])", ""},
           {R"("matchingSlots": [[0, 2], [2, 2], [1, 1]], "slotToSwipe": [1, 1], "exchangeSlot": [1, 2])",
            ""},
           {R"("matchingSlots": [[0, 2], [2, 2]], "slotToSwipe": [1, 2], "exchangeSlot": [1, 1])", ""},
           {R"("matchingSlots": [[0, 2], [2, 2]], "slotToSwipe": [1, 1], "exchangeSlot": [1, 3])", idle},
           {R"("matchingSlots": [[0, 2]], "slotToSwipe": [1, 1], "exchangeSlot": [1, 2])", idle},
           {R"("matchingSlots": [[0, 2], [2, 2]], "slotToSwipe": [3, 2], "exchangeSlot": [3, 1])", idle},
           {R"("matchingSlots": [[0, 2], [5, 2]], "slotToSwipe": [1, 1], "exchangeSlot": [1, 2])", outside},
           {R"("matchingSlots": [], "slotToSwipe": [3, 3], "exchangeSlot": [3, 3])", outside},
           {R"("matchingSlots": [], "slotToSwipe": [3, 0], "exchangeSlot": [3, 0])", ""},  // a tap
           {R"("matchingSlots": [], "slotToSwipe": [3, 0], "exchangeSlot": [2, 0])", ""},  // of a powerup
           {R"("matchingSlots": [], "slotToSwipe": [0, 0], "exchangeSlot": [0, 0])", idle},
       }) {
    LevelDefinition level = Level(Concat(R"("slots": ["*+ *+ *+ @+", "G R B *", "R G Ri R", "* * * ."],
                                             "tutorialMatches": [{"isEnabled": true, )",
                                         move, "}]"));
    Texts mistakes = MistakesOf(level);
    EXPECT_EQ(mistakes.size(), mistake.empty() ? 0u : 1u) << move;
    if (!mistakes.empty())
      EXPECT_NE(mistakes[0].find(mistake), std::string::npos) << move << ": " << mistakes[0];
  }

  // Later tutorial moves find other pieces in the same cells.
  LevelDefinition later = Level(R"("slots": ["*+ *+ *+", "* * *"], "tutorialMatches": [{},
      {"isEnabled": true, "matchingSlots": [[0, 1], [2, 1]], "slotToSwipe": [1, 0], "exchangeSlot": [1, 1]},
      {"isEnabled": true, "matchingSlots": [[0, 0], [2, 1]], "slotToSwipe": [1, 0], "exchangeSlot": [1, 1]}])");
  EXPECT_EQ(MistakesOf(later),
            Texts{"tutorial move 3 makes no match and uses no powerup: [0, 0] [2, 1] [1, 0] [1, 1]"});
}

TEST_F(LevelCheck, RefusesColoursWithoutPictures) {
  Match3Settings tuning;
  for (ItemColor color : {ItemColor::Red, ItemColor::Green, ItemColor::Blue}) {
    tuning.chipDisplays.push_back({ChipType::Chip, color, "a picture"});
  }
  EXPECT_EQ(MistakesOf(Level(R"("slots": ["*+ R+ *+ *+"], "numChips": 3)"), &tuning), Texts{});
  EXPECT_EQ(MistakesOf(Level(R"("slots": ["*+ *+"], "numChips": 4)"), &tuning),
            Texts{"there is no picture of yellow pieces"});
  EXPECT_EQ(MistakesOf(Level(R"("slots": ["*+ O+"], "numChips": 3)"), &tuning),
            Texts{"there is no picture of orange pieces: [1, 0]"});
}

TEST_F(LevelCheck, RefusesGoalsThatCannotBeReached) {
  struct Case {
    std::string_view goal;
    bool isReachable;
  };
  for (auto [goal, isReachable] : std::initializer_list<Case>{
           {R"({"chipType": "Chip", "itemColor": "Purple", "collectCount": 50})", true},
           {R"({"chipType": "Chip", "itemColor": "Orange", "collectCount": 2})", false},
           {R"({"chipType": "Chip", "itemColor": "Orange", "collectCount": 1})", false},  // after a shuffle
           {R"({"chipType": "Box", "collectCount": 3})", true},
           {R"({"chipType": "Box", "collectCount": 4})", false},
           {R"({"chipType": "Box"})", true},
           {R"({"chipType": "Chain"})", false},
           {R"({"chipType": "IceOnChip"})", false},
           {R"({"chipType": "Carpet", "collectCount": 7})", true},  // not below the hat
           {R"({"chipType": "Carpet", "collectCount": 8})", false},
           {R"({"chipType": "BunnyChip", "collectCount": 50})", true},
           {R"({"chipType": "BunnyChip"})", false},  // 0 at the start: won before the first move
           {R"({"chipType": "MoreMovesChip"})", false},
           {R"({"chipType": "MagicHat"})", false},
           {R"({"chipType": "CookiePickup", "collectCount": 2})", false},  // it comes as a piece
           {R"({"chipType": "GrowingElementPiece", "collectCount": 9})", false},
           {R"({"chipType": "MonsterBlocker", "itemColor": "Red", "collectCount": 1})", true},
           {R"({"chipType": "MonsterBlocker", "itemColor": "Blue", "collectCount": 1})", false},
       }) {
    auto level = LevelFromText(Concat(R"({"slots": ["*+ *+z m+", "O h *i", "_x2 *n *a"],
                   "signs": {"z": {"generatorSettings": {"slotGeneratorSetupIndex": 0}}},
                   "generatorSlotSettings": [{"weight": 9, "chipSettings": [{"chipType": "CookiePickup", "weight": 1}]}],
                   "monsterElements": {"elements": [{"position": [2, 2], "size": [1, 1], "numberToCollect": 9}]},
                   "goals": {"movesCount": 20, "goals": [)",
                                      goal, "]}}"),
                               "case");
    ASSERT_TRUE(level) << goal;
    EXPECT_EQ(MistakesOf(*level).empty(), isReachable) << goal;
  }
}

}  // namespace
}  // namespace QvMatch3
