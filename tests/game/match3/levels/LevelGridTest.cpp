// Levels as text: what people write is what the game gets, and what a tool saves reads back the same.
#include "game/match3/levels/LevelGrid.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

class LevelGrid : public testing::Test {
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

TEST_F(LevelGrid, TheTopRowIsDrawnFirst) {
  auto level = LevelFromRows({
      "*+ Gi2  .",
      "_x #l2  R",
  });
  EXPECT_EQ(level.size, (LevelDefinition::Size{3, 2}));
  auto& slots = level.slots;
  EXPECT_EQ(slots[4].position, (IntVector2{1, 1}));
  EXPECT_EQ(slots[4].itemColor, ItemColor::Green);
  EXPECT_EQ(slots[4].iceLevel, 2);
  EXPECT_TRUE(slots[3].generatorSettings.isGeneratorOn);
  EXPECT_EQ(slots[3].chipType, ChipType::RandomChip);
  EXPECT_EQ(slots[5].slotType, SlotType::Empty);
  EXPECT_EQ(slots[0].chipType, ChipType::EmptyChipSlot);
  EXPECT_EQ(slots[0].boxLevel, 1);
  EXPECT_EQ(slots[1].itemLevel, 2);
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(LevelGrid, CellsAreDrawnAsTheyWereRead) {
  for (std::string cell :
       {"*",    "_",   "R",  "%",  "##l2", "p",     "h",     "h@", "h-q3", "*i", "_x3",
        "bn",   "*k2", "ct", "*o", "*a",   "*+",    "*(0)2", "*e", "~",    "=>", "*j/<",
        "*/v>", "*wv", ".",  "m",  "Ri2s", "*w<w>", "c^",    "gf", "*/^",  "*v", "*s2wvw<"}) {
    EXPECT_EQ(RowsOfLevel(LevelFromRows({cell})), std::vector{cell});
  }
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(LevelGrid, WhatNoSignTellsGetsOneOfItsOwn) {
  auto level = LevelFromRows({"*+ R *+", "*  * * "});
  level.slots[3].generatorSettings.maxFallingElementsToGenerate = 2;
  level.slots[5].generatorSettings.maxFallingElementsToGenerate = 2;
  level.slots[0].colorSlateSpriteName = "moss";
  level.goals.movesCount = 20;
  EXPECT_EQ(TextOfLevel(level), R"({
  "goals": {"movesCount": 20},
  "signs": {
    "r": {"colorSlateSpriteName": "moss"},
    "F": {"generatorSettings": {"maxFallingElementsToGenerate": 2}}
  },
  "slots": ["*+F R *+F", "*r  * *"]
}
)");
}

TEST_F(LevelGrid, SavedLevelsReadBackTheSame) {
  std::vector<LevelDefinition> levels(3);
  levels[1].EnsureSizeAndInit();
  levels[1].size = {4, 2};  // the cells that no longer fit stay for the day when it grows again
  levels[1].slots[140].iceLevel = 2;
  levels[1].EnsureSizeAndInit();
  levels[2].generatorSlotSettings.emplace_back().weight = 0.1f;
  levels[2].name = "";
  for (auto& file : Content::List("levels", ".json")) {
    if (file != "levels/signs.json") levels.push_back(LevelFromText(*Content::Read(file), file));
  }
  EXPECT_GT(levels.size(), 16u);
  for (auto& level : levels) {
    std::string text = TextOfLevel(level);
    EXPECT_TRUE(Same(LevelFromText(text, "saved"), level)) << text;
  }
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(LevelGrid, MistakesAreToldWithTheirPlace) {
  struct Case {
    std::string_view text, message;
  };
  for (auto& [text, message] : std::initializer_list<Case>{
           {R"({"slots": ["* *", "* ?x"]})", R"(a.json: slots/1/1: there is no sign "?x")"},
           {R"({"slots": ["* *", "* * *"]})", "a.json: slots/1: this row has 3 cells, the first 2"},
           {R"({"slots": ["* *"], "size": {"width": 3}})", "a.json: the rows of slots already tell the size"},
           {R"({"slots": ["A"], "signs": {"A": {"ice": 1}}})", "a.json: signs/A/ice: there is no such field"},
           {R"({"slots": ["$"], "signs": {"": {"iceLevel": 1}}})",
            R"(a.json: slots/0/0: there is no sign "$")"},
           {R"({"goals": {"moves": 20}})", "a.json: goals/moves: there is no such field"},
           {R"({"slots": ["*)", "a.json: "},
       }) {
    Log::Forget();
    LevelFromText(text, "a.json");
    EXPECT_TRUE(Log::Has(message)) << message;
  }
}

}  // namespace
}  // namespace QvMatch3
