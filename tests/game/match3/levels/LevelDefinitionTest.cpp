// What a level knows about its cells as a whole: goals to count, carpet, portals, belts.
#include "game/match3/levels/LevelDefinition.h"

#include <gtest/gtest.h>

#include "engine/base/FloatRange.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "game/match3/levels/ConveyorBelts.h"
#include "game/match3/levels/LevelGrid.h"

namespace QvMatch3 {
namespace {

using Orientation = LevelDefinition::BurriedElement::Orientation;

class Level : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }
};

TEST_F(Level, PositionsAndRangesKeepTheirOrder) {
  EXPECT_EQ(IntVector2::up.orthogonal(), IntVector2::right);
  EXPECT_EQ(IntVector2::left.orthogonal(), IntVector2::down);
  EXPECT_EQ((IntVector2{3, -4} * 2).ToString(), "(6,-8)");
  EXPECT_EQ((FloatRange{1.5f, 1}.Lerp(0.5f)), 1.25f);
  EXPECT_EQ((FloatRange{1.5f, 1}.Lerp(2)), 1);
  EXPECT_EQ((FloatRange{1.5f, 1}.InverseLerp(1.25f)), 0.5f);
  EXPECT_EQ((FloatRange{2, 2}.InverseLerp(5)), 0);
}

TEST_F(Level, ANewLevelGetsEmptyCellsThatFallDown) {
  LevelDefinition level;
  level.EnsureSizeAndInit();
  ASSERT_EQ(level.slots.size(), 144u);
  EXPECT_EQ(level.slots[13].position, (IntVector2{1, 1}));
  EXPECT_EQ(level.slots[13].slotType, SlotType::Empty);
  EXPECT_TRUE(level.slots[13].gravitySettings.down);
  EXPECT_EQ(level.GetSlot({11, 11}), &level.slots[143]);
  EXPECT_EQ(level.GetSlot({12, 0}), nullptr);
  EXPECT_EQ(level.GetSlot({0, -1}), nullptr);
  EXPECT_EQ(level.GetGeneratorSlotSettings(-1), nullptr);
  EXPECT_EQ(level.GetGeneratorSlotSettings(0), nullptr);
}

TEST_F(Level, ACloneIsALevelOfItsOwnWithoutTheEditorsNotes) {
  LevelDefinition level = LevelFromRows({"* *"});
  level.name = "a";
  level.description = level.tags = "b";
  level.versionIndex = 3;
  LevelDefinition clone = level.Clone();
  clone.slots[0].iceLevel = 1;
  EXPECT_EQ(clone.name, "a");
  EXPECT_FALSE(clone.description || clone.tags || clone.versionIndex);
  EXPECT_EQ(level.slots[0].iceLevel, 0);
}

TEST_F(Level, ElementsCoverTheCellsRightOfAndBelowTheirCorner) {
  LevelDefinition::BurriedElement lying{{2, 5}, {1, 3}, Orientation::Horizontal};
  LevelDefinition::BurriedElement standing{{2, 5}, {1, 3}, Orientation::Vertical};
  EXPECT_EQ(lying.oppositeCornerPosition(), (IntVector2{4, 5}));
  EXPECT_EQ(standing.oppositeCornerPosition(), (IntVector2{2, 3}));
  EXPECT_TRUE(lying.ContainsPosition({4, 5}) && !lying.ContainsPosition({2, 4}));

  LevelDefinition level;
  level.burriedElements.elements = {{{0, 3}, {2, 2}, Orientation::Vertical}};
  level.ExchangeBurriedElementsForSmallOnes();
  std::string cells;
  for (auto& element : level.burriedElements.elements) cells += element.position.ToString();
  EXPECT_EQ(cells, "(0,2)(0,3)(1,2)(1,3)");
  EXPECT_EQ(level.burriedElements.CountAllElements(), 4);
}

// The number of items for goals that ask for all of a kind, as the board counts them.
TEST_F(Level, CountsWhatGoalsWillCount) {
  LevelDefinition level = LevelFromRows({
      "#l2 ##l3 *n  c  c ",
      "_x2 *x   *k2 *k *a",
      "*s2 *s   *s  *> ~ ",
      ".   d    =   #  c ",
      "x   h    h@  &  h-q3",
  });
  level.burriedElements.elements = {{{1, 2}, {1, 1}, Orientation::Vertical},
                                    {{3, 1}, {2, 1}, Orientation::Vertical}};
  level.monsterElements.elements = {{{3, 1}, {2, 1}, ItemColor::Red, 5}};  // below it stands nothing else
  level.extraFallingElements.fallingElementsList.resize(2);
  std::pair<ChipType, int> counts[] = {
      {ChipType::CookiePickup, 2},    {ChipType::RockBlocker, 5}, {ChipType::Box, 4},
      {ChipType::Chain, 3},           {ChipType::PickupGrass, 2}, {ChipType::BurriedElement, 3},
      {ChipType::MonsterBlocker, 1},  {ChipType::Carpet, 17},     {ChipType::FallingGingerbreadMan, 3},
      {ChipType::HorizontalRocket, 0}};
  for (auto [type, count] : counts) EXPECT_EQ(level.CountChips(type), count) << engine::ToText(type);

  level.size = {5, 3};  // cells outside the new size are not on the board
  EXPECT_EQ(level.CountChips(ChipType::Chain), 0);
  level.slots.resize(5);
  EXPECT_EQ(level.CountChips(ChipType::Carpet), 0) << "there is nothing that could spread";
}

// Carpet can't be laid below things that stay to the end.
TEST_F(Level, CarpetLiesWhereverItCanGet) {
  for (auto& [cell, canTake] : std::initializer_list<std::pair<std::string, bool>>{{"*", true},
                                                                                   {"_x", true},
                                                                                   {"#", true},
                                                                                   {"h-q3", true},
                                                                                   {"*a", true},
                                                                                   {"~", true},
                                                                                   {".", false},
                                                                                   {"=", false},
                                                                                   {"=>", false},
                                                                                   {"*>", false},
                                                                                   {"h", false},
                                                                                   {"h-", false},
                                                                                   {"&", false}}) {
    LevelDefinition level = LevelFromRows({cell});
    EXPECT_EQ(level.slots[0].CanTakeCarpet(level), canTake) << cell;
  }
  LevelDefinition level = LevelFromRows({"h"});
  level.monsterElements.elements = {{{0, 0}, {1, 1}, ItemColor::Red, 5}};
  EXPECT_TRUE(level.slots[0].CanTakeCarpet(level)) << "the monster leaves, and there is no hat below it";
}

TEST_F(Level, PortalsPairOneEntranceWithOneExit) {
  LevelDefinition level = LevelFromRows({"*)1 *)1 *(1 *(0"});
  auto portals = level.GetAllPortals();
  ASSERT_EQ(portals.size(), 3u);
  EXPECT_TRUE(portals[0].isValid());
  EXPECT_EQ(portals[0].exitSlot, &level.slots[0]);
  EXPECT_FALSE(portals[1].isValid() || portals[2].isValid());
  EXPECT_EQ(level.portalIndexCount(), 2);

  level = LevelFromRows({"*(1 *)1 *)1"});  // the later exit is kept
  ASSERT_EQ(level.GetAllPortals().size(), 1u);
  EXPECT_EQ(level.GetAllPortals()[0].exitSlot, &level.slots[2]);
}

// Describes each belt by the cells where its straight runs begin. "O" marks a loop.
std::string Belts(const LevelDefinition& level) {
  std::string text;
  for (auto& belt : level.GetConveyorBelts().conveyorBeltList) {
    for (auto& run : belt.segmentList) text += run.enterSlot()->position.ToString();
    text += belt.isLoop ? "O " : " ";
  }
  return text;
}

TEST_F(Level, BeltsAreChainsOfStraightRuns) {
  EXPECT_EQ(Belts(LevelFromRows({
                "*v *< *< *< *<",
                "*v *  *  *  *^",
                "*v *  *  *  *^",
                "*v *  *  *  *^",
                "*> *> *> *> *^",
            })),
            "(0,0)(4,0)(4,4)(0,4)O ");
  EXPECT_EQ(Belts(LevelFromRows({
                "* *> *v *> *",
                "* *  *> *^ *",
                "* *< *< *  *",
            })),
            "(2,0) (1,2)(2,2)(2,1)(3,1)(3,2) ");

  LevelDefinition line = LevelFromRows({"*> *> *>"});
  auto belts = line.GetConveyorBelts();
  EXPECT_EQ(belts.conveyorBeltList[0].lastPosition(), (IntVector2{2, 0}));
  EXPECT_EQ(belts.linearSegmentsList[0].exitPosition(), (IntVector2{3, 0}));
  EXPECT_TRUE(belts.IsPartOfConveyor(IntVector2{1, 0}));
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);

  // A belt that runs into a loop has no end.
  Belts(LevelFromRows({
      "*v *< *",
      "*> *^ *<",
  }));
  EXPECT_TRUE(Log::Has("CONVEYOR LIST HAS MULTIPLE ENTRIES"));
}

}  // namespace
}  // namespace QvMatch3
