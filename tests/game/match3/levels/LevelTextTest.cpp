// Levels as files: what people write is what the game gets, and what a tool saves reads back the same.
#include "game/match3/levels/LevelText.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/levels/LevelGrid.h"

namespace QvMatch3 {
namespace {

class LevelText : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }

  static bool Same(const LevelDefinition& a, const LevelDefinition& b) {
    return ValueTypeOf<LevelDefinition>().Equal(&a, &b);
  }
};

// A level with something of everything, as a person would write it.
constexpr std::string_view written = R"({
  "description": "Bring them home.",
  "numChips": 5,
  "goals": {"goals": [{"collectCount": 9}, {"chipType": "Box", "collectCount": 0}], "movesCount": 20},
  "burriedElements": {
    "elements": [{"position": [0, 1], "size": [3, 1]}, {"position": [3, 0], "size": [1, 2]}]
  },
  "monsterElements": {"elements": [{"position": [1, 2], "size": [2, 1]}]},
  "tutorialMatches": [
    {"isEnabled": true, "matchingSlots": [[0, 2]], "slotToSwipe": [1, 1], "exchangeSlot": [1, 2]}
  ],
  "generatorSetups": [{"position": [2, 0], "chips": [{"itemColor": "Red"}, {"itemColor": "Blue"}]}],
  "signs": {"z": {"name": "tagged", "chipTag": 4}},
  "slots": [
    "*+  *+  *+ *z ",
    "*i1 *s2 *  *  ",
    "*   *   *(1 *)1"
  ]
}
)";

TEST_F(LevelText, CountsPlacesAndSizesAsTheRowsShowThem) {
  auto level = LevelFromText(written, "a");
  ASSERT_TRUE(level);
  auto& buried = level->burriedElements.elements;
  EXPECT_EQ(buried[0].position, (IntVector2{0, 1}));
  EXPECT_EQ(buried[0].oppositeCornerPosition(), (IntVector2{2, 1}));
  EXPECT_EQ(buried[0].size, (IntVector2{1, 3})) << "its picture stands upright, and is laid on its side";
  EXPECT_EQ(buried[1].position, (IntVector2{3, 2}));
  EXPECT_EQ(buried[1].oppositeCornerPosition(), (IntVector2{3, 1}));
  EXPECT_EQ(level->monsterElements.elements[0].position, (IntVector2{1, 0}));
  EXPECT_EQ(level->generatorSetups[0].position, (IntVector2{2, 2}));
  auto& tutorial = level->tutorialMatches[0];
  EXPECT_EQ(tutorial.slotToSwipe, (IntVector2{1, 1}));
  EXPECT_EQ(tutorial.exchangeSlot, (IntVector2{1, 0}));
  EXPECT_EQ(tutorial.matchingSlots, (std::vector{IntVector2{0, 0}}));
}

TEST_F(LevelText, SavingKeepsWhatAPersonWrote) {
  LevelDefinition level = *LevelFromText(written, "a");
  level.name = "a";
  const std::string withRemark = Concat("// A remark outside the level.\n", written);
  EXPECT_EQ(TextOfLevel(level, withRemark), withRemark) << "there is nothing to save";

  level.numChips = 4;
  level.GetSlot({0, 0})->iceLevel = 2;
  level.generatorSetups[0].chips.pop_back();
  level.monsterElements.elements[0].position = {1, 1};
  std::string expected(written);
  for (auto [from, to] : std::initializer_list<std::pair<std::string_view, std::string_view>>{
           {R"("numChips": 5)", R"("numChips": 4)"},
           {R"(, {"itemColor": "Blue"})", ""},
           {R"([1, 2], "size": [2, 1]}])", R"([1, 1], "size": [2, 1], "itemColor": "Red"}])"},
           {"*   *   *(1 *)1", "*i2 *   *(1 *)1"}}) {
    expected.replace(expected.find(from), from.size(), to);
  }
  EXPECT_EQ(TextOfLevel(level, written), expected);
}

// A single change in the editor changes only that one value in the file.
TEST_F(LevelText, LevelsOfTheGameAreSavedAsTheyStand) {
  int levels = 0;
  for (auto& file : Content::List("levels", ".json")) {
    if (file == "levels/signs.json") continue;
    std::string text = *Content::Read(file);
    auto level = LevelFromText(text, file);
    ASSERT_TRUE(level) << file;
    EXPECT_TRUE(Same(*LevelFromText(TextOfLevel(*level), "saved"), *level)) << file;

    auto moves = [&] { return Concat("\"movesCount\": ", level->goals.movesCount); };
    std::string changed = text, before = moves();
    ++level->goals.movesCount;
    changed.replace(changed.find(before), before.size(), moves());
    EXPECT_EQ(TextOfLevel(*level, text), changed);
    ++levels;
  }
  EXPECT_GT(levels, 16);
}

TEST_F(LevelText, SavedLevelsReadBackTheSame) {
  std::vector<LevelDefinition> levels(2);
  levels[0].EnsureSizeAndInit();
  levels[0].size = {4, 2};  // cells outside the new size are kept, in case the level grows again
  levels[0].slots[140].iceLevel = 2;
  levels[0].EnsureSizeAndInit();
  levels[1].EnsureSizeAndInit();
  levels[1].generatorSlotSettings.emplace_back().weight = 0.1f;
  levels[1].generatorSlotSettings[0].chipSettings.resize(1);
  levels[1].burriedElements.elements = {{{1, 1}, {2, 2}}, {{1, 1}, {1, 3}}, {{1, 1}, {3, 1}}};
  levels[1].goals.goals.resize(1);
  levels[1].goals.goals[0].chipType = ChipType::BunnyChip;
  for (auto& level : levels) {
    std::string text = TextOfLevel(level);
    auto read = LevelFromText(text, "saved");
    EXPECT_TRUE(read && Same(*read, level)) << text;
  }
}

TEST_F(LevelText, ADamagedLevelIsNoneAndTheLogTellsWhere) {
  struct Case {
    std::string_view text, message;
  };
  for (auto& [text, message] : std::initializer_list<Case>{
           {R"({"slots": ["* *", "* ?x"]})", R"(a.json: slots/1/1: there is no sign "?x")"},
           {R"({"slots": ["* *", "* * *"]})",
            "a.json: slots/1: this row has 3 cells, but the first row has 2"},
           {R"({"slots": ["*i99999999999"]})", R"(a.json: slots/0/0: the number after "i" is too large)"},
           {R"({"slots": ["*("]})", R"(a.json: slots/0/0: a number must follow "(")"},
           {R"({"slots": ["* *"], "size": {"width": 3}})",
            "a.json: leave out \"size\": it follows from the rows and the file's name"},
           {R"({"slots": ["A"], "signs": {"A": {"ice": 1}}})", "a.json: signs/A/ice: there is no such field"},
           {R"({"slots": ["*"], "signs": {"r": {"iceLevel": 1}}})",
            "a.json: signs/r: another sign differs from this one only in upper and lower case"},
           {R"({"slots": ["*"], "signs": {"z": {"counts": "ice"}}})",
            R"(a.json: signs/z: cells have no number called "ice")"},
           {R"({"slots": ["*"], "signs": {"": {"iceLevel": 1}}})", "a.json: signs/: a sign can't be empty"},
           {R"({"goals": {"moves": 20}, "slots": ["*"]})", "a.json: goals/moves: there is no such field"},
           {R"({"goals": {"movesCount": 20}})", "a.json: slots: the level has no rows"},
           {R"({"slots": "*"})", "a.json: slots: expected a list of rows"},
           {R"({"slots": ["*)", "a.json: "},
           {R"("a")", "a.json: expected an object with the fields of a level"},
           {"", "a.json: "},
       }) {
    Log::Forget();
    EXPECT_FALSE(LevelFromText(text, "a.json")) << text;
    EXPECT_TRUE(Log::Has(message)) << message << "\n" << (Log::Lines().empty() ? "" : Log::Lines()[0].text);
  }
}

}  // namespace
}  // namespace QvMatch3
