// Every level of the game can be played, and what could not be is refused.
#include "game/match3/levels/LevelCheck.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/levels/LevelGrid.h"

namespace QvMatch3 {
namespace {

class LevelCheck : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }
};

TEST_F(LevelCheck, EveryLevelOfTheGameCanBePlayed) {
  RegisterBoardAssets();
  LevelDB* levels = LevelDB::instance();
  ASSERT_TRUE(levels);
  for (auto& level : levels->levels) {
    for (auto& mistake : CheckLevel(level)) ADD_FAILURE() << *level.name << ": " << mistake;
  }
  for (auto& line : Log::Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;

  size_t files = Content::List("levels", ".json").size();
  EXPECT_EQ(levels->levels.size(), files - 1) << "a level is in no list, or in it twice";
}

TEST_F(LevelCheck, RefusesWhatCannotBePlayed) {
  struct Case {
    std::string_view text;
    std::vector<std::string> mistakes;
  };
  const std::string goals = R"("goals": {"movesCount": 20, "goals": [{"collectCount": 9}]}, )";
  std::vector<Case> cases{
      {R"("slots": ["*+ *+", "* *"])", {}},
      {R"("size": {"width": 2, "height": 2}, "slots": [{}, {}, {}])", {"a board of 2 x 2 cells has 3"}},

      // Portals and belts
      {R"("slots": ["*+ *+", "*(0 *)2"])", {"portal 0 has no exit", "portal 2 has no entrance"}},
      {R"("slots": ["*+ *+ *+", "*> * *<"])", {}},
      {R"("slots": ["*+ *+ *+", "*> *v *<"])", {"two belts meet at (1,0)"}},
      {R"("slots": ["*+ *+ *+", "*> .> *>"])", {"the belt leaves the board at (1,0)"}},

      // What never gets a piece
      {R"("slots": ["*+ *", "* *"])", {"no generator fills (1,1)"}},
      {R"("slots": ["*+wv *+wv", "* *"])", {"no generator fills (0,0) (1,0)"}},
      {R"("slots": ["h+ *+", "* *"])", {}},
      {R"("slots": ["h+", "*"])", {"no generator fills (0,0)"}},
      {R"("slots": ["*+ .", ". .", "* ."])", {"no generator fills (0,0)"}},
      {R"("slots": ["*+j .", ". .", "* ."])", {}},
      {R"("slots": ["*+(3 .", ". .", ". *)3"])", {}},
      {R"("slots": ["*+(3wv .", ". .", ". *)3"])", {"no generator fills (1,0)"}},
      {R"("slots": ["*+/^ *", "* *"])", {"no generator fills (0,0) (1,0) (1,1)"}},
      {R"("slots": ["*+ .", "*> *>"])", {}},

      // Falling pickups
      {R"("slots": ["*+ g+", "* *"])", {"no exit lies below the pickup at (1,1)"}},
      {R"("slots": ["*+ g+", "* *e"])", {}},
      {R"("slots": ["F g+", "* *e"], "extraFallingElements": {"fallingElementsList": [{}, {}]}, "signs": {"F": {
          "slotType": "PlayingSpace", "generatorSettings": {"isGeneratorOn": true, "maxFallingElementsToGenerate": 1}}})",
       {"of 2 extra pickups the generators make only 1"}},

      // Elements of several cells
      {R"("slots": ["*+ *+", "* ."], "burriedElements": {"elements": [{"position": [0, 1], "size": [2, 2]}]})",
       {"the buried element at (0,1) lies partly outside the cells"}},
      {R"("slots": ["*+ *+", "* *"], "monsterElements": {"elements": [{"position": [1, 1], "size": [2, 2]}]})",
       {"the monster at (1,1) lies partly outside the cells"}},

      // Colours
      {R"("slots": ["*+ *+"], "numChips": 2)", {"pieces of 2 colours would match without end"}},
      {R"("slots": ["*+ *+"], "generationSettings": {"chipSettings": [
          {"itemColor": "Red"}, {"itemColor": "Green"}, {"itemColor": "Blue"}]})",
       {"none of the pieces to generate has a weight"}},
  };
  for (auto& [text, mistakes] : cases) {
    EXPECT_EQ(CheckLevel(LevelFromText("{" + goals + std::string(text) + "}", "case")), mistakes) << text;
  }
  for (auto& line : Log::Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
}

TEST_F(LevelCheck, RefusesPathsWithoutEnd) {
  auto check = [](const std::vector<std::string>& rows) {
    LevelDefinition level = LevelFromRows(rows);
    level.goals = {20, {{.collectCount = 9}}};
    return CheckLevel(level);
  };
  using Mistakes = std::vector<std::string>;
  std::vector<std::string> column(30, "*");
  column[0] = "*+";
  EXPECT_EQ(check(column), Mistakes{});
  column.push_back("*");
  EXPECT_EQ(check(column), Mistakes{"the path from (0,30) is longer than 30 cells"});
  column[20] = "*+";
  EXPECT_EQ(check(column), Mistakes{});
  EXPECT_EQ(check({"*+", "*)0", "*", "*(0"}), Mistakes{"the path from (0,3) is longer than 30 cells"});
}

TEST_F(LevelCheck, RefusesGoalsThatCannotBeReached) {
  struct Case {
    std::string_view goal;
    bool isReachable;
  };
  for (auto [goal, isReachable] : std::initializer_list<Case>{
           {R"({"chipType": "Chip", "itemColor": "Purple", "collectCount": 50})", true},
           {R"({"chipType": "Chip", "itemColor": "Orange", "collectCount": 2})", false},
           {R"({"chipType": "Chip", "itemColor": "Orange", "collectCount": 1})", true},
           {R"({"chipType": "Box", "collectCount": 3})", true},
           {R"({"chipType": "Box", "collectCount": 4})", false},
           {R"({"chipType": "Box"})", true},
           {R"({"chipType": "Chain"})", false},
           {R"({"chipType": "IceOnChip"})", false},
           {R"({"chipType": "BunnyChip", "collectCount": 50})", true},
           {R"({"chipType": "GrowingElementPiece", "collectCount": 9})", false},
           {R"({"chipType": "MonsterBlocker", "itemColor": "Red", "collectCount": 1})", true},
           {R"({"chipType": "MonsterBlocker", "itemColor": "Blue", "collectCount": 1})", false},
       }) {
    LevelDefinition level = LevelFromText(
        R"({"slots": ["*+ *+ *+", "O h *i", "_x2 *n *"],
            "monsterElements": {"elements": [{"position": [2, 0], "size": [1, 1]}]},
            "goals": {"movesCount": 20, "goals": [)" +
            std::string(goal) + "]}}",
        "case");
    EXPECT_EQ(CheckLevel(level).empty(), isReachable) << goal;
  }
  LevelDefinition level = LevelFromRows({"*+"});
  EXPECT_EQ(CheckLevel(level), (std::vector<std::string>{"the level has no moves", "the level has no goal"}));
}

}  // namespace
}  // namespace QvMatch3
