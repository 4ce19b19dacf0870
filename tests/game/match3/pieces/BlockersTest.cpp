// How blockers take hits, break and release what they hold, on small boards.
#include <set>

#include "game/match3/actions/CarryActions.h"
#include "game/match3/actions/CollectBurriedElementAction.h"
#include "game/match3/actions/CollectGoalAction.h"
#include "game/match3/actions/DestroyActions.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/MagicHat.h"
#include "game/match3/pieces/MonsterElements.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/board/ListedDraws.h"

namespace QvMatch3 {
namespace {

// What is left of a cell after one hit of each kind. Pieces that match beside it are gone afterwards.
struct Life {
  std::string cell;
  std::string matchedBeside, matched, tapped, hammered, exploded, explodedBeside;
};

const Life lives[] = {
    // Matches beside ice don't hit it, and a tap is meant for the piece.
    {"Ri2", "Ri2", "Ri", "Ri2", "Ri", "Ri", "Ri2"},
    {"Ri", "Ri", "R", "Ri", "R", "R", "Ri"},
    {"ci", "ci", "c", "ci", "c", "c", "ci"},

    // Rocks have one layer more than their level. Only powerups break the outer ones.
    {"#l3", "#l3", "#l3", "#l3", "#l3", "#l2", "#l3"},
    {"#", "_", "_", "#", "_", "_", "#"},

    // One layer of snow, however deep it is drawn.
    {"Rf3", "R", "R", "Rf", "R", "R", "Rf"},

    // A basket falls with its piece, and the hit that breaks it goes on to a pickup.
    {"Rt2", "Rt", "Rt", "Rt2", "Rt", "Rt", "Rt2"},
    {"Rt", "R", "R", "Rt", "R", "R", "Rt"},
    {"cl2t", "c", "c", "cl2t", "c", "c", "cl2t"},
    {"_t", "_", "_", "_t", "_", "_", "_t"},

    // Nets, boxes, chains.
    {"Rn3", "R", "R", "Rn", "R", "R", "Rn"},
    {"cl2n", "c", "c", "cl2n", "c", "c", "cl2n"},
    {"Rx3", "Rx2", "Rx2", "Rx3", "Rx2", "Rx2", "Rx3"},
    {"cl2x", "cl2", "cl2", "cl2x", "cl2", "cl2", "cl2x"},
    {"Rk2", "Rk2", "Rk", "Rk2", "Rk", "Rk", "Rk2"},
    {"cl2k", "cl2k", "cl2", "cl2k", "cl2", "cl2", "cl2k"},

    // A bubble bursts at any touch.
    {"R:", "R", "R", "R", "R", "R", "R:"},

    // A slate lies under the piece, which goes first. Nothing is buried here, so the whole slate goes at
    // once.
    {"Rs3", "Rs3", "_", "_", "_", "_", "Rs3"},
    {"_s3", "_s3", "_", "_", "_", "_", "_s3"},

    {"h", "h", "h", "h", "h", "h", "h"},  // a hat is never destroyed
};

TEST_F(BoardTest, BlockersLoseALayerToTheHitsThatReachThem) {
  for (auto& life : lives) {
    auto after = [&](auto hit) {
      TestGame game({"_ " + life.cell});
      hit(game);
      return game.Rows();
    };
    auto left = [](const std::string& cell) { return Rows({"_ " + cell}); };
    const IntVector2 beside{0, 0}, it{1, 0};
    EXPECT_EQ(after([&](auto& b) { b.Match({beside}); }), left(life.matchedBeside))
        << life.cell << " beside a match";
    EXPECT_EQ(after([&](auto& b) { b.Match({it}); }), left(life.matched)) << life.cell << " matched";
    EXPECT_EQ(after([&](auto& b) { b.Tap(it); }), left(life.tapped)) << life.cell << " tapped";
    EXPECT_EQ(after([&](auto& b) { b.Hammer(it); }), left(life.hammered)) << life.cell << " hammered";
    EXPECT_EQ(TestGame({life.cell}).At(0, 0).canBeHammered(), life.hammered != life.cell || life.cell == "h")
        << life.cell;
    EXPECT_EQ(after([&](auto& b) { b.Explode(it); }), left(life.exploded)) << life.cell << " exploded";
    EXPECT_EQ(after([&](auto& b) { b.Explode(beside); }), left(life.explodedBeside))
        << life.cell << " beside an explosion";
  }
}

// Bombs explode until nothing is left.
TEST_F(BoardTest, GoalsCountTheLayersOfBlockers) {
  struct Case {
    std::string cell;
    ChipType goal;
    int items;
  };
  for (auto& [cell, type, items] : std::vector<Case>{{"#l3", ChipType::RockBlocker, 3},
                                                     {"##l2", ChipType::RockBlocker, 2},
                                                     {"_x3", ChipType::Box, 3},
                                                     {"Rn3", ChipType::Box, 1},
                                                     {"Rk2", ChipType::Chain, 2},
                                                     {"_s3", ChipType::PickupGrass, 1}}) {
    TestGame game({cell});
    game.Want(type, ItemColor::Unknown, 0);  // 0 means all on the board
    EXPECT_EQ(game.Counter(type).countAtStart, items) << cell;
    for (int i = 0; i < items; ++i) EXPECT_TRUE(game.Goal(type)) << cell;
    for (int i = 0; i < 5; ++i) game.Explode({0, 0});
    EXPECT_EQ(game.Counter(type).count, items) << cell;
    EXPECT_FALSE(game.Goal(type)) << cell;
  }
}

// The sounds grow weaker with each layer, and the picture shows as many layers as are left.
TEST_F(BoardTest, BlockersAreHeardAndSeenToBreak) {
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
                         {"#l2", SFXType::RockBreak, {1, 0}, {0, -1}},
                         {"_s2", SFXType::BreakColorSlate, {1, 0}, {0, -1}},
                         {"_f2", SFXType::SnowDestroy, {0}, {}},
                         {"_:", SFXType::SnowDestroy, {0}, {-1}},
                         {"Rn", SFXType::BreakBox, {0}, {-1}}}) {
    SCOPED_TRACE(cell);
    TestGame game({cell});
    game.level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
    Slot& slot = game.At(0, 0);
    const SlotComponent& blocker = **std::ranges::find_if(slot.components, &SlotComponent::blockerLevel);
    const bool isSeen = blocker.shown.number;
    std::vector<int> seen;
    while (slot.totalBlockerLevel() > 0) {
      game.Explode({0, 0});
      if (isSeen) seen.push_back(blocker.shownLayer());
    }
    EXPECT_EQ(seen, layers);
    EXPECT_FALSE(blocker.shown.number) << "it is still in sight";
    std::vector<int> heard;
    for (const SoundNews& news : game.Heard<SoundNews>()) {
      if (news.sound == SFXType::CollectGoalStart) continue;  // of what was buried
      EXPECT_EQ(news.sound, sound);
      heard.push_back(news.variationIndex);
    }
    EXPECT_EQ(heard, variations);
  }
}

TEST_F(BoardTest, IceIsSeenOnItsPieceUntilItHasGone) {
  TestGame game({"Ri2", "_"});
  const Chip& chip = game.ChipAt(0, 1);
  const IceBlocker& ice = *game.At(0, 1).GetSlotComponent<IceBlocker>();
  game.Flow(0);
  game.Flow(TestGame::cellTime / 2);  // it falls with its piece
  EXPECT_EQ(ice.shown.localPosition, Vector3(0));
  EXPECT_EQ(chip.shown.localPosition, Vector3(0));
  game.Flow();
  game.Match({{0, 0}});
  EXPECT_EQ(ice.shownLayer(), 0);
  game.Match({{0, 0}});
  EXPECT_FALSE(ice.shown.number);
  EXPECT_TRUE(chip.shown.number);
}

TEST_F(BoardTest, ABoxEndsInAnActionOfItsOwn) {
  TestGame game({"_x2"});
  game.tuning.destroyBoxActionSettings.duration = 1;
  game.Hammer({0, 0});
  EXPECT_TRUE(game.Running<DestroyBoxAction>().empty());
  game.Hammer({0, 0});
  auto ends = game.Running<DestroyBoxAction>();
  ASSERT_EQ(ends.size(), 1u);
  EXPECT_EQ(ends[0]->params.slot, &game.At(0, 0));
  const Shown& box = ends[0]->params.chip->shown;
  EXPECT_TRUE(box.number) << "the box is still visible";
  game.FlowToRest();
  EXPECT_FALSE(box.number);
}

TEST_F(BoardTest, ASlateOverSomethingBuriedTakesAllItsHits) {
  TestGame game({"_s3"});
  game.level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
  game.Match({{0, 0}});
  EXPECT_EQ(game.Rows(), Rows({"_s2"}));
  game.Match({{0, 0}});
  game.Match({{0, 0}});
  EXPECT_EQ(game.Rows(), Rows({"_"}));
  EXPECT_EQ(game.Running<CollectBurriedElementAction>().size(), 1u);
}

// Buried elements.

TEST_F(BoardTest, WhatIsBuriedComesOutWhenNothingCoversItAnyMore) {
  TestGame game({"_s _s _", "_s #l2 _"});
  game.level.burriedElements.elements = {{.position = {0, 1}, .size = {2, 2}}};
  BurriedElements& burried = *game.board().burriedElements;
  burried.elementPieces.clear();  // the stage has split it into four small ones
  burried.Init(game.game(), game.level);

  auto isOut = [&] { return !game.Running<CollectBurriedElementAction>().empty(); };
  for (IntVector2 cell : {IntVector2{0, 0}, {0, 1}, {1, 1}}) {
    game.Match({cell});
    game.Flow();
    EXPECT_FALSE(isOut());
    EXPECT_TRUE(burried.ContainsPosition({0, 0}));
  }
  game.Explode({1, 0});
  game.Match({{1, 1}});  // beside the last layer of the rock
  game.Flow();
  EXPECT_TRUE(isOut());
  EXPECT_FALSE(burried.ContainsPosition({0, 0}));
}

TEST_F(BoardTest, WhatIsBuriedUnderNothingComesOutAtOnce) {
  TestGame game({"R _"});
  game.level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}},
                                         {.position = {1, 0}, .size = {1, 1}}};
  game.Flow();
  EXPECT_EQ(game.Running<CollectBurriedElementAction>().size(), 2u);
}

TEST_F(BoardTest, OnlyWhatCarriesMovesFliesToTheirCounter) {
  for (const char* cell : {"h", "m"}) {
    TestGame game({cell});
    game.level.goals.goals = {{.collectCount = 9}};  // a goal that neither piece counts for
    game.Explode({0, 0});
    std::set<Shown::Target> targets;
    for (int i = 0; i < 20; ++i) {
      game.Flow();
      for (const Shown* shown : game.board().shown.All()) targets.insert(shown->target);
    }
    EXPECT_EQ(targets.contains(Shown::Target::Moves), cell == std::string("m")) << cell;
  }
}

TEST_F(BoardTest, AHammerIsInVainWhereNothingTakesTheHit) {
  for (auto& [cell, isOfUse] :
       std::initializer_list<std::pair<std::string, bool>>{{"R", true},
                                                           {"%", true},
                                                           {"c", true},
                                                           {"&", true},
                                                           {"h@", true},
                                                           {"##l2", true},  // no bubble grows after that
                                                           {"d", false},
                                                           {"ds2", true},
                                                           {"=>", false},
                                                           {"_", false}}) {
    EXPECT_EQ(TestGame({cell}).At(0, 0).canBeHammered(), isOfUse) << cell;
  }
  EXPECT_TRUE(TestGame({"d Ra"}).At(0, 0).canBeHammered()) << "the hammer lays carpet";
  TestGame game({"R R"});
  game.level.monsterElements.elements = {{.position = {0, 0}, .size = {1, 1}, .numberToCollect = 5}};
  EXPECT_FALSE(game.At(0, 0).canBeHammered());
  Lock lock{.isDestroySuspended = true};
  lock.LockSlot(&game.At(1, 0));
  EXPECT_FALSE(game.At(1, 0).canBeHammered()) << "the slot is locked";
}

// Carpet.

TEST_F(BoardTest, CarpetSpreadsWithTheMatchThatStartsOnIt) {
  TestGame game({"Ra R R R", "R  B B _x"});
  game.Want(ChipType::Carpet);
  const ChipTypeCounter& carpet = game.Counter(ChipType::Carpet);
  EXPECT_EQ(carpet.countAtStart, 7);

  EXPECT_TRUE(game.At(0, 1).canCarpetSpreadFromHere());
  game.Match({{0, 1}, {1, 1}, {2, 1}}, true);
  EXPECT_EQ(game.Rows(), Rows({"_a _a _a R", "R B B _x"}));
  EXPECT_EQ(carpet.count, 2);

  game.Match({{3, 0}}, true);  // the box takes the hit, so the floor stays as it is
  EXPECT_EQ(game.Rows(), Rows({"_a _a _a R", "R B B _"}));
  game.Match({{3, 0}}, true);
  EXPECT_EQ(game.Rows(), Rows({"_a _a _a R", "R B B _a"}));
}

// The effect of a powerup lays carpet in its own cell, except that of a disco ball.
TEST_F(BoardTest, CarpetIsLaidBelowAPowerupThatIsHit) {
  for (const char* powerup : {"%", "@", "-", "!"}) {
    TestGame game({"Ra", powerup});
    game.Want(ChipType::Carpet);
    game.At(0, 0).OnDestroySlot(game.Hit({.isHavingCarpet = true, .isNeigbourDestroySuspended = true}));
    EXPECT_EQ(game.Counter(ChipType::Carpet).count, 1) << powerup;
  }
  TestGame game({"Ra", "%s2"});
  game.At(0, 0).OnDestroySlot(game.Hit({.isHavingCarpet = true}));
  EXPECT_FALSE(game.At(0, 0).hasCarpet()) << "the slate is still there";
}

// A goal that counted cells which can never get carpet could not be reached.
TEST_F(BoardTest, CarpetIsOnlyWantedWhereItCanLie) {
  for (auto& [rows, free] :
       std::vector<std::pair<std::vector<std::string>, int>>{{{"Ra R . =", "R> R> R _"}, 3},
                                                             {{"Ra h & h@ h- h! R"}, 1},
                                                             {{"Ra h-q2 #"}, 2},  // this hat leaves
                                                             {{"R R"}, 0}}) {
    TestGame game(LevelFromRows(rows));
    EXPECT_EQ(game.Counter(ChipType::Carpet).countAtStart, free) << rows[0];
    EXPECT_EQ(game.level.CountChips(ChipType::Carpet), free) << rows[0];
  }
}

// Monsters.

TEST_F(BoardTest, AMonsterEatsAndLeaves) {
  TestGame game({"R * *", "R * *", "R B B"});
  game.level.monsterElements.elements = {
      {.position = {1, 2}, .size = {2, 2}, .itemColor = ItemColor::Red, .numberToCollect = 2}};
  game.Want(ChipType::MonsterBlocker, ItemColor::Red, 1);
  EXPECT_EQ(game.Rows(), Rows({"R _ _", "R _ _", "R B B"}));
  EXPECT_FALSE(game.At(1, 2).CanAcceptFallingChip());

  MonsterElementPieces& monster = *game.board().monsterElements->pieces.at(0);
  game.Match({{0, 0}});
  game.Flows(2);
  game.Match({{0, 1}});
  game.Match({{0, 2}});  // two are on their way: a third is not wanted
  auto flights = game.Running<CollectGoalAction>();
  ASSERT_EQ(flights.size(), 2u);
  for (auto* flight : flights) EXPECT_EQ(flight->params.monsterToFeed, &monster);
  EXPECT_FALSE(monster.isMoreChipsRequiredToCollect());

  while (monster.collectedCount == 0) game.Flow();
  EXPECT_FALSE(monster.isCollected());
  EXPECT_FALSE(game.At(1, 2).CanAcceptFallingChip());
  while (monster.collectedCount == 1) game.Flow();
  monster.OnCollected(game.game());  // too late
  EXPECT_EQ(monster.collectedCount, 2);
  flights = game.Running<CollectGoalAction>();
  ASSERT_EQ(flights.size(), 1u);
  EXPECT_EQ(flights[0]->params.otherAffectedSlots,
            (std::vector{&game.At(1, 2), &game.At(1, 1), &game.At(2, 2), &game.At(2, 1)}));
  game.FlowToRest();
  EXPECT_TRUE(game.At(1, 2).CanAcceptFallingChip());
  EXPECT_EQ(game.Counter(ChipType::MonsterBlocker, ItemColor::Red).count, 1);
}

// Baskets.

TEST_F(BoardTest, AnEmptyBasketFallsAndGoesWithWhatFellInIt) {
  TestGame game({"_t", "_", "_"});
  game.Flows(3);
  EXPECT_EQ(game.Rows(), Rows({"_", "_", "_t"}));
  EXPECT_FALSE(game.At(0, 0).isEmpty());

  Lock lock{.isChipGravitySuspended = true};
  lock.LockSlot(&game.At(0, 0));
  game.Match({{0, 0}});
  game.Flow();
  EXPECT_FALSE(game.At(0, 0).isEmpty()) << "the element stays while it is frozen";
  lock.UnlockAll();
  game.Flow();
  EXPECT_TRUE(game.At(0, 0).isEmpty());
}

// Hats and pots.

TEST_F(BoardTest, AHatGivesABunnyForEachMatchBesideIt) {
  TestGame game({"R h B"});
  game.Match({{0, 0}});
  game.Match({{2, 0}});
  game.Hammer({1, 0});
  game.Tap({1, 0});
  auto flights = game.Running<CollectGoalAction>();
  EXPECT_EQ(flights.size(), 3u);
  for (auto* flight : flights) EXPECT_TRUE(flight->params.isMagicHat);
  EXPECT_EQ(game.Rows(), Rows({"_ h _"}));
  game.FlowToRest();
  EXPECT_EQ(game.Counter(ChipType::BunnyChip).count, 3);
}

TEST_F(BoardTest, ARocketHatIsReadyAgainAfterAWhileOrAfterTheNextMove) {
  TestGame game({"R h-q3 . B G Y P"});
  game.tuning.magicHatSettingsBomb.delayUp = 1;
  auto fired = [&] { return game.Running<AnimateCarryPiece>().size(); };
  game.Match({{0, 0}});
  EXPECT_EQ(fired(), 1u);
  game.Match({{0, 0}});
  EXPECT_EQ(fired(), 1u) << "twice in one move";
  game.board().lastSettledMove = 1;
  game.Explode({1, 0}, ChipType::SeekingMissle);
  EXPECT_EQ(fired(), 1u) << "by a missile";
  game.Match({{0, 0}});
  EXPECT_EQ(fired(), 2u);
  game.Flows(8);  // a second
  game.Match({{0, 0}});
  EXPECT_EQ(fired(), 3u);
  EXPECT_EQ(game.Rows(), Rows({"_ _ . B G Y P"})) << "it had three";

  game.FlowToRest();
  int rockets = 0;
  for (int x = 3; x < 7; ++x) rockets += game.ChipAt(x, 0).isRocket();
  EXPECT_EQ(rockets, 3);
}

TEST_F(BoardTest, AHatWithoutACountNeverRunsOut) {
  TestGame game({"R h!"});
  for (int i = 0; i < 9; ++i) game.Match({{0, 0}});  // ready at once: the tuning has no delay
  EXPECT_EQ(std::ranges::count(game.Heard<SoundNews>(), SFXType::SeekingMissleTakeOff, &SoundNews::sound), 9);
  EXPECT_EQ(game.Rows(), Rows({"_ h!"}));
}

TEST_F(BoardTest, APotBloomsAtEveryThirdHit) {
  struct Case {
    std::vector<std::string> rows;
    ItemColor potColor;
    std::multiset<ItemColor> flowers;  // RandomColor for any
  };
  const ItemColor any = ItemColor::RandomColor;
  for (auto& [rows, potColor, flowers] : std::vector<Case>{
           {{"& Ri B Y", "_ #  _ _"}, ItemColor::Unknown, {ItemColor::Blue, ItemColor::Yellow, any}},
           {{"& R G B Y"}, ItemColor::Blue, {ItemColor::Blue, ItemColor::Blue, ItemColor::Blue}},
           {{"& Ri #"}, ItemColor::Unknown, {}}}) {
    TestGame game(LevelFromRows(rows));
    IntVector2 pot{0, game.level.size.height - 1};
    game.level.GetSlot(pot)->itemColor = potColor;
    game.Hammer(pot);
    game.Hammer(pot);
    EXPECT_EQ(game.board().actionManager.ActionCount(), 0);
    game.Hammer(pot);

    std::multiset<ItemColor> sent;
    for (auto* flower : game.Running<AnimateGrowingElementOnChip>()) {
      const ItemColor color = flower->params.itemColor;
      sent.insert(flowers.contains(color) ? color : any);
    }
    EXPECT_EQ(sent.size(), flowers.size()) << rows[0];
    for (ItemColor color : flowers) EXPECT_TRUE(color == any || sent.count(color)) << rows[0];
    EXPECT_EQ(game.At(pot).GetSlotComponent<GrowingElementChip>()->currentLevel, 0);

    game.FlowToRest();
    size_t carried = 0;
    for (const Slot* slot : game.board().sortedSlotsUpdateList) {
      if (!slot->chip() || !slot->chip()->hasGrowingElement) continue;
      ++carried;
      EXPECT_TRUE(potColor == ItemColor::Unknown || slot->chip()->itemColor == potColor) << rows[0];
    }
    EXPECT_EQ(carried, flowers.size()) << rows[0];
  }
}

TEST_F(BoardTest, HatsAndPotsDrawWithTheBoard) {
  struct Case {
    std::string row;
    std::vector<std::string> draws;
  };
  for (auto& [row, draws] : std::vector<Case>{
           {"h@ . R G B", {"0 of 0-2", "0 of 0-1", "0 of 0-0"}},  // where each bomb lands
           {"h- . R G B", {"32 of 0-99", "1 of 0-2", "2 of 0-99", "0 of 0-1", "25 of 0-99", "0 of 0-0"}},
           {"& R G B Y _ _",
            {"1 of 0-3", "1 of 0-3", "0 of 0-3", "1 of 0-3",  // the pieces are mixed,
             "0 of 0-1", "1 of 0-1",                          // and the empty slots, needed or not;
             "2 of 0-4", "1 of 0-4", "0 of 0-4"}}}) {         // then a colour for each flower
    TestGame game({row});
    auto& drawn = ListDraws(game.board(), 1);
    for (int i = 0; i < 3; ++i) game.Hammer({0, 0});
    EXPECT_EQ(drawn.draws, draws) << row;
  }
}

}  // namespace
}  // namespace QvMatch3
