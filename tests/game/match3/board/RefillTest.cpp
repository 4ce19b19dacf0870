// What generators create, and which random draws they make for it.
#include <map>
#include <set>

#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/board/ListedDraws.h"

namespace QvMatch3 {
namespace {

TEST_F(BoardTest, ASeededRefillRepeatsOnEveryMachine) {
  LevelDefinition level = LevelFromRows({"_+ _+", "_  _ "});
  level.generationSettings.chipSettings = {{.itemColor = ItemColor::Red, .weight = 2},
                                           {.itemColor = ItemColor::Green, .weight = 1},
                                           {.itemColor = ItemColor::Blue, .weight = 1}};
  level.generatorSlotSettings = {{.weight = 60,
                                  .hasIce = true,
                                  .iceLevel = 1,
                                  .chipSettings = {{.chipType = ChipType::Bomb, .weight = 1}}}};
  level.GetSlot({1, 1})->generatorSettings.slotGeneratorSetupIndex = 0;
  for (int run = 0; run < 2; ++run) {
    TestGame game(level);
    game.board().availableColors = {ItemColor::Red, ItemColor::Green, ItemColor::Blue};
    game.tuning.generalSettings.preventAutomatchesIfPossible = true;
    auto& draws = ListDraws(game.board(), 7);
    game.FlowToRest();
    EXPECT_EQ(draws.draws,
              (std::vector<std::string>{
                  // A piece of the level's table: its kind, a colour for it, and one that makes no line.
                  "1.1860067 of 0..4",
                  "3.912768 of 0..4",
                  "1 of 0-2",
                  // On the right the generator's own table is tried first. This time it yields nothing.
                  "88 of 0-99",
                  "0.58598524 of 0..4",
                  "2.1917803 of 0..4",
                  "0 of 0-2",
                  // The second row.
                  "1.7979404 of 0..4",
                  "3.8931684 of 0..4",
                  "1 of 0-1",
                  // This time the generator's own table yields a bomb under ice.
                  "55 of 0-99",
                  "0.099709995 of 0..1",
              }));
    EXPECT_EQ(game.Rows(), Rows({"B @i", "G R"}));
  }
}

TEST_F(BoardTest, TheLevelFixesTheFirstColours) {
  LevelDefinition level = LevelFromRows({"_+", "_", "_", "_"});
  level.generatorSetups = {{{0, 3}, {{ItemColor::Blue}, {ItemColor::Green}, {ItemColor::Orange}}}};
  TestGame game(level);
  auto& draws = ListDraws(game.board(), 1);
  game.board().availableColors = {ItemColor::Red};
  game.FlowToRest();
  EXPECT_EQ(game.Rows(), Rows({"R", "O", "G", "B"}));
  EXPECT_EQ(draws.draws.size(), 1u);
}

TEST_F(BoardTest, AGeneratorMayMakeOnlyBunnies) {
  LevelDefinition level = LevelFromRows({"_+", "_"});
  level.slots[1].generatorSettings.generateOnlyBunnies = true;
  TestGame game(level);
  game.FlowToRest();
  EXPECT_EQ(game.Rows(), Rows({"u", "u"}));
}

// Each board has one generator, and its neighbours are at rest. One of two colours must be avoided, so the
// other one is generated.
TEST_F(BoardTest, NewPiecesAvoidLinesWithWhatLiesBeside) {
  struct Case {
    std::string_view what;
    std::vector<std::string> before;
    bool isStrict;
    std::string after;
  };
  const Case cases[] = {
      {"two of a colour to the right", {"_+ R R"}, false, "G R R"},
      {"one on each side", {"R _+ R"}, false, "R G R"},
      {"a single neighbour is no line yet", {"_+ R G"}, false, "? R G"},
      {"unless as strict as can be", {"_+ R G"}, true, "G R G"},
      {"the piece below", {"_+", "R"}, false, "G"},
      {"every colour excluded: whatever was drawn", {"_+ G .", "R  . ."}, true, "? G ."},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.what);
    std::set<std::string> seen;
    for (int seed = 0; seed < 20; ++seed) {
      TestGame game(LevelFromRows(c.before));
      game.board().availableColors = {ItemColor::Red, ItemColor::Green};
      game.tuning.generalSettings.preventAutomatchesIfPossible = true;
      game.tuning.generalSettings.strictAsPossibleToPrevent = c.isStrict;
      game.board().randomProvider->SetSeed(seed);
      game.Flow();
      seen.insert(game.Rows().front());
    }
    if (c.after[0] == '?') {
      EXPECT_EQ(seen.size(), 2u);
    } else {
      EXPECT_EQ(seen, std::set<std::string>{c.after});
    }
  }
}

TEST_F(BoardTest, ATableOfItsOwnAnswersAsOftenAsItsWeightSays) {
  LevelDefinition level = LevelFromRows({"_+"});
  level.generatorSlotSettings = {{.weight = 30, .chipSettings = {{.chipType = ChipType::Bomb, .weight = 1}}}};
  TestGame game(level);
  int own = 0;
  for (int i = 0; i < 10000; ++i)
    own += game.board().RandomChip(level.generatorSlotSettings[0]).chipType == ChipType::Bomb;
  EXPECT_NEAR(own, 3100, 150);  // 0 to 30 of 0 to 99
}

TEST_F(BoardTest, WeightsDecideHowOftenAPieceComes) {
  TestGame game({"_"});
  game.board().generationSettings.chipSettings = {{.itemColor = ItemColor::Red, .weight = 1},
                                                  {.itemColor = ItemColor::Green, .weight = 0},
                                                  {.itemColor = ItemColor::Blue, .weight = 3}};
  std::map<ItemColor, int> counts;
  for (int i = 0; i < 10000; ++i) ++counts[game.board().RandomChip().itemColor];
  EXPECT_NEAR(counts[ItemColor::Red], 2500, 150);
  EXPECT_EQ(counts[ItemColor::Green], 0);
}

// An extra pickup appears only after one was collected, after the moves and pieces that its rule asks for,
// and only onto a full column.
TEST_F(BoardTest, ACollectedPickupIsReplacedByTheRulesOfTheLevel) {
  LevelDefinition level = LevelFromRows({"_+", "_", "de"});
  level.slots[2].generatorSettings.maxFallingElementsToGenerate = 5;
  level.extraFallingElements = {{{.minMovesBeforeActive = 2, .minCreatedChipsBeforeReactivate = 3}}};
  TestGame game(level);
  game.Want(ChipType::FallingGingerbreadMan);
  auto pickups = [&] { return game.board().extraFallingChips.generatedFallingChips(); };
  auto makeRoom = [&] {
    game.At(0, 0).chip()->RemoveFromGame();
    game.FlowToRest();
  };

  game.FlowToRest();
  EXPECT_EQ(game.Counter(ChipType::FallingGingerbreadMan).count, 1);
  makeRoom();
  EXPECT_EQ(pickups(), 0) << "before the second move";
  game.board().userMovesCount = 2;
  makeRoom();
  EXPECT_EQ(pickups(), 1);
  EXPECT_EQ(game.At(0, 2).chip()->chipType, ChipType::FallingGingerbreadMan);
  makeRoom();
  EXPECT_EQ(pickups(), 1) << "there is one rule only";
}

TEST_F(BoardTest, ALockedGeneratorWaits) {
  TestGame game({"_+", "_"});
  Lock lock{.isChipGeneratorSuspended = true};
  lock.LockSlot(&game.At(0, 1));
  game.Flows(3);
  EXPECT_EQ(game.Rows(), Rows({"_", "_"}));
  EXPECT_EQ(game.At(0, 1).createdChips, 0);
}

}  // namespace
}  // namespace QvMatch3
