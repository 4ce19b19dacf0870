// The life of blockers on small boards.
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/pieces/MagicHat.h"
#include "game/match3/pieces/MonsterElements.h"
#include "tests/game/match3/board/ListedDraws.h"
#include "tests/game/match3/play/BuiltBoard.h"

namespace QvMatch3 {
namespace {

// What is left of a cell after one hit of each kind. Whatever matches beside it is gone afterwards.
struct Life {
  std::string cell;
  std::string matchedBeside, matched, tapped, hammered, exploded, explodedBeside;
};

const Life lives[] = {
    // Ice lets nothing pass from beside, and a tap would be for the piece.
    {"Ri2", "Ri2", "Ri", "Ri2", "Ri", "Ri", "Ri2"},
    {"Ri", "Ri", "R", "Ri", "R", "R", "Ri"},
    {"ci", "ci", "c", "ci", "c", "c", "ci"},

    // Rocks have one layer more than their level. Only powerups break the outer ones.
    {"#l2", "#l2", "#l2", "#l2", "#l2", "#l1", "#l2"},
    {"#", "_", "_", "#", "_", "_", "#"},

    // One layer of snow, however deep it is drawn.
    {"Rf3", "R", "R", "Rf", "R", "R", "Rf"},

    // A basket falls with its piece, and the hit that breaks it goes on to a pickup.
    {"Rt2", "Rt", "Rt", "Rt2", "Rt", "Rt", "Rt2"},
    {"Rt", "R", "R", "Rt", "R", "R", "Rt"},
    {"cl1t", "c", "c", "cl1t", "c", "c", "cl1t"},
    {"_t", "_", "_", "_t", "_", "_", "_t"},

    // Nets, boxes, chains.
    {"Rn3", "R", "R", "Rn", "R", "R", "Rn"},
    {"cl1n", "c", "c", "cl1n", "c", "c", "cl1n"},
    {"Rx3", "Rx2", "Rx2", "Rx3", "Rx2", "Rx2", "Rx3"},
    {"cl1x", "cl1", "cl1", "cl1x", "cl1", "cl1", "cl1x"},
    {"Rk2", "Rk2", "Rk", "Rk2", "Rk", "Rk", "Rk2"},
    {"cl1k", "cl1k", "cl1", "cl1k", "cl1", "cl1", "cl1k"},

    // A bubble bursts at any touch.
    {"Ro", "R", "R", "R", "R", "R", "Ro"},

    // A slate lies under the piece, which goes first. Nothing is buried here, so the whole slate goes at
    // once.
    {"Rs3", "Rs3", "_", "_", "_", "_", "Rs3"},
    {"_s3", "_s3", "_", "_", "_", "_", "_s3"},

    {"h", "h", "h", "h", "h", "h", "h"},  // a hat only gives
};

TEST_F(BoardTest, BlockersLoseALayerToTheHitsThatReachThem) {
  for (auto& life : lives) {
    auto after = [&](auto hit) {
      BuiltBoard board({"_ " + life.cell});
      hit(board);
      return board.Rows();
    };
    auto left = [](const std::string& cell) { return Rows({"_ " + cell}); };
    const IntVector2 beside{0, 0}, it{1, 0};
    EXPECT_EQ(after([&](auto& b) { b.Match({beside}); }), left(life.matchedBeside))
        << life.cell << " beside a match";
    EXPECT_EQ(after([&](auto& b) { b.Match({it}); }), left(life.matched)) << life.cell << " matched";
    EXPECT_EQ(after([&](auto& b) { b.Tap(it); }), left(life.tapped)) << life.cell << " tapped";
    EXPECT_EQ(after([&](auto& b) { b.Hammer(it); }), left(life.hammered)) << life.cell << " hammered";
    EXPECT_EQ(after([&](auto& b) { b.Explode(it); }), left(life.exploded)) << life.cell << " exploded";
    EXPECT_EQ(after([&](auto& b) { b.Explode(beside); }), left(life.explodedBeside))
        << life.cell << " beside an explosion";
  }
}

// Bombs until nothing is left.
TEST_F(BoardTest, GoalsCountTheLayersOfBlockers) {
  struct Case {
    std::string cell;
    ChipType goal;
    int items;
  };
  for (auto& [cell, type, items] : std::vector<Case>{{"#l2", ChipType::RockBlocker, 3},
                                                     {"##l1", ChipType::RockBlocker, 2},
                                                     {"_x3", ChipType::Box, 3},
                                                     {"Rn3", ChipType::Box, 1},
                                                     {"Rk2", ChipType::Chain, 2},
                                                     {"_s3", ChipType::PickupGrass, 1}}) {
    BuiltBoard board({cell});
    GoalBase goal{{type, ItemColor::Unknown}};
    board.game.goals = {&goal};
    AddToGoalsAtStart(board.game);
    auto atStart =
        std::ranges::find_if(board.game.atStart, [&](auto& entry) { return entry.first.IsEqual(goal.what); });
    ASSERT_NE(atStart, board.game.atStart.end()) << cell;
    EXPECT_EQ(atStart->second, items) << cell;
    for (int i = 0; i < 5; ++i) board.Explode({0, 0});
    EXPECT_EQ(goal.collected, items) << cell;
  }
}

// The sounds grow weaker with the layers, and what is seen has as many layers as are left.
TEST_F(BoardTest, BlockersAreHeardAndSeenToBreak) {
  struct SeenLayers : Referable, MultiLayerItemBehaviour {
    std::vector<int> shown;

    void SetLayerIndex(int index) override { shown.push_back(index); }
  };
  struct Case {
    std::string cell;
    SFXType sound;
    std::vector<int> variations, layers;
  };
  for (auto& [cell, sound, variations, layers] :
       std::vector<Case>{{"_x3", SFXType::BreakBox, {3, 2, 1}, {1, 0, -1}},
                         {"Rk2", SFXType::BreakChain, {2, 1}, {0, -1}},
                         {"Rt2", SFXType::ChocolateBreak, {2, 1}, {0, -1}},
                         {"Ri2", SFXType::BreakIce, {0, 0}, {0, -1}},
                         {"#l1", SFXType::RockBreak, {1, 0}, {0, -1}},
                         {"_s2", SFXType::BreakColorSlate, {1, 0}, {0, -1}},
                         {"_f2", SFXType::SnowDestroy, {0}, {}},
                         {"_o", SFXType::SnowDestroy, {0}, {-1}},
                         {"Rn", SFXType::None, {}, {-1}}}) {
    SeenLayers seen;
    LevelDefinition level = LevelFromRows({cell});
    level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
    BuiltBoard board(level, [&](const PieceLook& look) {
      return look.pieceType == PieceType::Chip ? Visual() : Visual{&seen};
    });
    while (board.At(0, 0).totalBlockerLevel() > 0) board.Explode({0, 0});
    std::vector<std::pair<SFXType, int>> heard;
    for (int variation : variations) heard.push_back({sound, variation});
    EXPECT_EQ(board.game.sounds, heard) << cell;
    EXPECT_EQ(seen.shown, layers) << cell;
  }
}

TEST_F(BoardTest, APieceIsSeenAgainWhenItsIceHasGone) {
  struct SeenIce : Referable, IceBehaviour {
    int level = 0;
    const Chip* freed = nullptr;

    void TryInitIfDifferent(const Chip*, int l) override { level = l; }
    void DoOnDestroy(const Chip* chip) override { freed = chip; }
  };
  SeenIce ice;
  BuiltBoard board(LevelFromRows({"Ri2", "_"}), [&](const PieceLook& look) {
    return look.chipType == ChipType::IceOnChip ? Visual{&ice} : Visual();
  });
  EXPECT_EQ(ice.level, 2);
  board.Step();  // it falls with its piece
  board.Match({{0, 0}});
  board.Step();
  EXPECT_EQ(ice.level, 1);
  EXPECT_EQ(ice.freed, nullptr);
  board.Match({{0, 0}});
  EXPECT_EQ(ice.freed, board.At(0, 0).chip());
}

TEST_F(BoardTest, ABoxEndsInAnActionOfItsOwn) {
  BuiltBoard board({"_x2"});
  board.Hammer({0, 0});
  EXPECT_TRUE(board.game.Requests<DestroyBoxParams>().empty());
  board.Hammer({0, 0});
  auto ends = board.game.Requests<DestroyBoxParams>();
  ASSERT_EQ(ends.size(), 1u);
  EXPECT_EQ(ends[0].slot, &board.At(0, 0));
  EXPECT_FALSE(ends[0].chip->isRemovedFromGame);  // its visuals are still needed
}

TEST_F(BoardTest, ASlateOverSomethingBuriedTakesAllItsHits) {
  LevelDefinition level = LevelFromRows({"_s3"});
  level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
  BuiltBoard board(level);
  board.Match({{0, 0}});
  EXPECT_EQ(board.Rows(), Rows({"_s2"}));
  board.Match({{0, 0}});
  board.Match({{0, 0}});
  EXPECT_EQ(board.Rows(), Rows({"_"}));
  EXPECT_EQ(board.game.Requests<CollectBurriedElementParams>().size(), 1u);
}

// Buried elements.

TEST_F(BoardTest, WhatIsBuriedComesOutWhenNothingCoversItAnyMore) {
  LevelDefinition level = LevelFromRows({"_s _s _", "_s #l1 _"});
  level.burriedElements.elements = {{.position = {0, 1}, .size = {2, 2}}};
  BuiltBoard board(level);
  auto isOut = [&] { return !board.game.Requests<CollectBurriedElementParams>().empty(); };
  for (IntVector2 cell : {IntVector2{0, 0}, {0, 1}, {1, 1}}) {
    board.Match({cell});
    board.Step();
    EXPECT_FALSE(isOut());
    EXPECT_TRUE(board.board.burriedElements->ContainsPosition({0, 0}));
  }
  board.Explode({1, 0});
  board.Match({{1, 1}});  // beside the last layer of the rock
  board.Step();
  EXPECT_TRUE(isOut());
  EXPECT_FALSE(board.board.burriedElements->ContainsPosition({0, 0}));
}

TEST_F(BoardTest, WhatIsBuriedUnderNothingComesOutAtOnce) {
  LevelDefinition level = LevelFromRows({"R _"});
  level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}},
                                    {.position = {1, 0}, .size = {1, 1}}};
  BuiltBoard board(level);
  board.Step();
  EXPECT_EQ(board.game.Requests<CollectBurriedElementParams>().size(), 2u);
}

// Carpet.

TEST_F(BoardTest, CarpetSpreadsWithTheMatchThatStartsOnIt) {
  BuiltBoard board({"Ra R R R", "R  B B _x"});
  GoalBase goal{{ChipType::Carpet, ItemColor::Unknown}};
  board.game.goals = {&goal};
  AddToGoalsAtStart(board.game);
  EXPECT_EQ(board.game.atStart.back().second, 7);

  EXPECT_TRUE(board.At(0, 1).canCarpetSpreadFromHere());
  board.Match({{0, 1}, {1, 1}, {2, 1}}, true);
  EXPECT_EQ(board.Rows(), Rows({"_a _a _a R", "R B B _x"}));
  EXPECT_EQ(goal.collected, 2);

  board.Match({{3, 0}}, true);  // the box takes the hit, so the floor stays as it is
  EXPECT_EQ(board.Rows(), Rows({"_a _a _a R", "R B B _"}));
  board.Match({{3, 0}}, true);
  EXPECT_EQ(board.Rows(), Rows({"_a _a _a R", "R B B _a"}));
}

// A goal that counts cells which can never get any could not be reached.
TEST_F(BoardTest, CarpetIsOnlyWantedWhereItCanLie) {
  BuiltBoard board({"Ra R . =", "R> R> R _"});
  AddToGoalsAtStart(board.game);
  EXPECT_EQ(board.game.atStart.back().first.chipType, ChipType::Carpet);
  EXPECT_EQ(board.game.atStart.back().second, 3);
}

// Monsters.

TEST_F(BoardTest, AMonsterEatsAndLeaves) {
  LevelDefinition level = LevelFromRows({"B * *", "R * *", "B B B"});
  level.monsterElements.elements = {
      {.position = {1, 2}, .size = {2, 2}, .itemColor = ItemColor::Red, .numberToCollect = 2}};
  BuiltBoard board(level);
  EXPECT_EQ(board.Rows(), Rows({"B _ _", "R _ _", "B B B"}));
  EXPECT_FALSE(board.At(1, 2).CanAcceptFallingChip());

  MonsterElementPieces& monster = *board.board.monsterElements->pieces.at(0);
  board.Match({{0, 1}});
  auto flights = board.game.Requests<CollectGoalParams>();
  ASSERT_EQ(flights.size(), 1u);
  EXPECT_EQ(flights[0].monsterToFeed, &monster);

  // One has arrived, the second is on its way: a third is not wanted.
  monster.OnStartCollectAnimation();
  monster.OnCollected(board.game);
  monster.OnStartCollectAnimation();
  EXPECT_FALSE(monster.isMoreChipsRequiredToCollect());
  EXPECT_FALSE(monster.isCollected());

  monster.OnCollected(board.game);
  monster.OnCollected(board.game);  // too late
  EXPECT_EQ(monster.collectedCount, 2);
  flights = board.game.Requests<CollectGoalParams>();
  ASSERT_EQ(flights.size(), 2u);
  EXPECT_EQ(flights[1].otherAffectedSlots,
            (std::vector{&board.At(1, 2), &board.At(1, 1), &board.At(2, 2), &board.At(2, 1)}));
  EXPECT_TRUE(board.At(1, 2).CanAcceptFallingChip());
}

// Baskets.

TEST_F(BoardTest, AnEmptyBasketFallsAndGoesWithWhatFellInIt) {
  BuiltBoard board({"_t", "_", "_"});
  board.Steps(3);
  EXPECT_EQ(board.Rows(), Rows({"_", "_", "_t"}));
  EXPECT_FALSE(board.At(0, 0).isEmpty());

  Lock lock{.isChipGravitySuspended = true};
  lock.LockSlot(&board.At(0, 0));
  board.Match({{0, 0}});
  board.Step();
  EXPECT_FALSE(board.At(0, 0).isEmpty()) << "what is frozen stays";
  lock.UnlockAll();
  board.Step();
  EXPECT_TRUE(board.At(0, 0).isEmpty());
}

// Hats and pots.

TEST_F(BoardTest, AHatGivesABunnyForEachMatchBesideIt) {
  BuiltBoard board({"R h B"});
  GoalBase bunnies{{ChipType::BunnyChip, ItemColor::Unknown}};
  board.game.goals = {&bunnies};
  board.Match({{0, 0}});
  board.Match({{2, 0}});
  board.Hammer({1, 0});
  board.Tap({1, 0});
  int flown = 0;
  for (auto& flight : board.game.Requests<CollectGoalParams>())
    flown += flight.isMagicHat && flight.goal == &bunnies;
  EXPECT_EQ(flown, 3);
  EXPECT_EQ(board.Rows(), Rows({"_ h _"}));
}

TEST_F(BoardTest, ARocketHatIsReadyAgainAfterAWhileOrAfterTheNextMove) {
  settings.magicHatSettingsBomb.delayUp = 1;
  BuiltBoard board({"R h-q3 B"});
  board.game.slotForPowerup = &board.At(0, 0);
  auto fired = [&] { return board.game.Requests<AnimateCarryPieceParams>().size(); };
  board.Match({{0, 0}});
  EXPECT_EQ(fired(), 1u);
  board.Match({{0, 0}});
  EXPECT_EQ(fired(), 1u) << "twice in one move";
  board.board.lastSettledMove = 1;
  board.Explode({1, 0}, ChipType::SeekingMissle);
  EXPECT_EQ(fired(), 1u) << "by a missile";
  board.Match({{0, 0}});
  EXPECT_EQ(fired(), 2u);
  board.Steps(8);  // a second
  board.Match({{0, 0}});
  EXPECT_EQ(fired(), 3u);
  EXPECT_EQ(board.Rows(), Rows({"_ _ B"})) << "it had three";
}

TEST_F(BoardTest, AHatWithoutACountNeverRunsOut) {
  BuiltBoard board({"R h!"});
  for (int i = 0; i < 9; ++i) board.Match({{0, 0}});  // ready at once: the tuning has no delay
  EXPECT_EQ(board.game.Requests<SeekingMissileParams>().size(), 9u);
}

TEST_F(BoardTest, APotBloomsAtEveryThirdHit) {
  struct Case {
    std::vector<std::string> rows;
    ItemColor potColor;
    std::multiset<ItemColor> flowers;  // RandomColor for any
  };
  const ItemColor any = ItemColor::RandomColor;
  for (auto& [rows, potColor, flowers] : std::vector<Case>{
           {{"p Ri B Y", "_ #  _ _"}, ItemColor::Unknown, {ItemColor::Blue, ItemColor::Yellow, any}},
           {{"p R G B Y"}, ItemColor::Blue, {ItemColor::Blue, ItemColor::Blue, ItemColor::Blue}},
           {{"p Ri #"}, ItemColor::Unknown, {}}}) {
    LevelDefinition level = LevelFromRows(rows);
    level.GetSlot({0, level.size.height - 1})->itemColor = potColor;
    BuiltBoard board(level);
    IntVector2 pot{0, level.size.height - 1};
    board.Hammer(pot);
    board.Hammer(pot);
    EXPECT_TRUE(board.game.requests.empty());
    board.Hammer(pot);

    std::multiset<ItemColor> sent;
    for (auto& flower : board.game.Requests<AnimateGrowingElementOnChipParams>()) {
      sent.insert(flowers.contains(flower.itemColor) ? flower.itemColor : any);
      EXPECT_EQ(flower.forceConvertChip, potColor != ItemColor::Unknown);
    }
    EXPECT_EQ(sent.size(), flowers.size()) << rows[0];
    for (ItemColor color : flowers) EXPECT_TRUE(color == any || sent.count(color)) << rows[0];
    EXPECT_EQ(board.At(0, pot.y).GetSlotComponent<GrowingElementChip>()->currentLevel, 0);
  }
}

TEST_F(BoardTest, HatsAndPotsDrawWithTheBoard) {
  struct Case {
    std::string row;
    std::vector<std::string> draws;
  };
  for (auto& [row, draws] :
       std::vector<Case>{{"h@", {}},
                         {"h-", {"32 of 0-99", "41 of 0-99", "2 of 0-99"}},  // which way each rocket points
                         {"p R G B Y _ _",
                          {"1 of 0-3", "1 of 0-3", "0 of 0-3", "1 of 0-3",  // the pieces are mixed,
                           "0 of 0-1", "1 of 0-1",                   // and the empty slots, needed or not;
                           "2 of 0-4", "1 of 0-4", "0 of 0-4"}}}) {  // then a colour for each flower
    BuiltBoard board({row});
    auto& drawn = ListDraws(board.board, 1);
    for (int i = 0; i < 3; ++i) board.Hammer({0, 0});
    EXPECT_EQ(drawn.draws, draws) << row;
  }
}

}  // namespace
}  // namespace QvMatch3
