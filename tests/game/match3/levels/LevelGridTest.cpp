// Cells as text: the signs, and the rows that consist of them.
#include "game/match3/levels/LevelGrid.h"

#include <gtest/gtest.h>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

using Rows = std::vector<std::string>;

class LevelGrid : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }

  static LevelSigns With(std::string_view own) {
    LevelSigns signs = LevelSigns::Common();
    FieldReader reader("signs");
    signs.Add(ParseJson(own), reader);
    return signs;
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
  EXPECT_EQ(slots[1].itemLevel, 1) << "the value is the number of hits needed, minus 1";
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(LevelGrid, CellsAreDrawnAsTheyWereRead) {
  for (std::string cell :
       {"*",   "_",  "R",   "%",    "##l2",  "&",     "h",   "h@",  "h-q3", "*i",     "_x3",  "un",
        "*k2", "ct", "*:",  "*a",   "*+",    "*(0)2", "*(1", "*e",  "~",    "=>",     "*j/<", "*/v>",
        "*wv", ".",  "ml3", "Ri2s", "*w<w>", "c^",    "df",  "*/^", "*v",   "*s2wvw<"}) {
    EXPECT_EQ(RowsOfLevel(LevelFromRows({cell})), Rows{cell});
  }
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

// The editor lists signs by name. A sign that is typed in the wrong case must not mean another one.
TEST_F(LevelGrid, SignsHaveNamesAndDifferByMoreThanTheirCase) {
  std::set<std::string> names, texts;
  for (auto& sign : LevelSigns::Common().all()) {
    std::string lower = sign.text;
    std::ranges::transform(lower, lower.begin(), [](unsigned char letter) { return std::tolower(letter); });
    EXPECT_TRUE(texts.insert(lower).second) << sign.text;
    EXPECT_TRUE(!sign.name.empty() && names.insert(sign.name).second) << sign.text;
  }
  EXPECT_GT(names.size(), 40u);
}

TEST_F(LevelGrid, WhatNoSignTellsGetsOneOfItsOwn) {
  auto level = LevelFromRows({"*+ R *+", "*  * * "});
  level.slots[3].generatorSettings.maxFallingElementsToGenerate = 2;
  level.slots[5].generatorSettings.maxFallingElementsToGenerate = 2;
  level.slots[0].colorSlateSpriteName = "moss";
  LevelSigns signs = LevelSigns::Common();
  EXPECT_EQ(WriteRows(level, signs), (Rows{"*+?2 R *+?2", "*?1  * *   "}));
  Json made;
  signs.WriteNew(made);
  EXPECT_EQ(
      made.dump(),
      R"({"?1":{"colorSlateSpriteName":"moss"},"?2":{"generatorSettings":{"maxFallingElementsToGenerate":2}}})");
}

// "a" and "i" are carpet and ice, and together they are something else here.
TEST_F(LevelGrid, SignsInARowAreNotTakenForALongerOne) {
  LevelSigns signs = With(R"({"ia": {"hasBubbles": true}, "*ia": {"boxLevel": 7}})");
  auto level = LevelFromRows({"*a"});
  level.slots[0].iceLevel = 1;
  Rows rows = WriteRows(level, signs);
  LevelDefinition read;
  FieldReader reader("rows");
  ReadRows(read, rows, signs, reader);
  EXPECT_TRUE(LevelSigns::AreSame(read.slots[0], level.slots[0])) << rows[0];
}

TEST_F(LevelGrid, RowsThatStillDrawTheLevelStayAsTheyAre) {
  const Rows before{"*+   *+ *+", "*i1  R  *si", "*  *(1  *)1"};
  auto level = LevelFromRows(before);
  LevelSigns signs = LevelSigns::Common();
  EXPECT_EQ(WriteRows(level, signs, before), before);

  level.slots[0].itemColor = ItemColor::Blue;  // a row that is changed keeps the spelling of its other cells
  level.slots[0].chipType = ChipType::Chip;
  EXPECT_EQ(WriteRows(level, signs, before), (Rows{before[0], before[1], "B   *(1 *)1"}));

  LevelDefinition grown = LevelFromRows({". . .", before[0], before[1], before[2]});
  EXPECT_EQ(WriteRows(grown, signs, before), (Rows{".   .   .  ", before[0], before[1], before[2]}));
}

}  // namespace
}  // namespace QvMatch3
