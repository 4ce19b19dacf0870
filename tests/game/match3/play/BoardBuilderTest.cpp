// How the cells of a level are built on the board.
#include <cxxabi.h>

#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/play/BoardBuilder.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/board/ListedDraws.h"

namespace QvMatch3 {
namespace {

// A board is drawn in the signs of levels, so a new board gives the rows that it was built from.
TEST_F(BoardTest, EveryCellOfALevelComesToLife) {
  for (const std::vector<std::string>& rows :
       std::vector<std::vector<std::string>>{{"R G B Y P O", ". _ . . . ."},
                                             {"- | @ % !", "u c d m ml3"},
                                             {"# #l3 ## ##l2", "ul2 cl3 & h"},
                                             {"h@ h- h! _x2"},
                                             {"Ri2 ui @i -i3"},
                                             {"Rx3 _x2 Rk2 Rf"},
                                             {"Rt2 _t ut R:"},
                                             {"Rs2 _s3 Rx2s2 _"},
                                             {"Rw^ Rwvw< Rw>w^ Ra"},
                                             {"Ri2k2 Rs2i @: uk3"}}) {
    EXPECT_EQ(TestGame(LevelFromRows(rows)).Rows(), Rows(rows));
  }
}

TEST_F(BoardTest, SomeCellsAreNotWhatTheySay) {
  struct Case {
    std::string_view what;
    std::vector<std::string> level, board;
  };
  for (auto& [what, rows, built] :
       std::vector<Case>{{"a gap that is on no belt is no cell at all", {"R = R"}, {"R . R"}},
                         {"a gap on a belt is one", {"R> => R>"}, {"R = R"}},
                         {"a hole in a cell keeps out what falls", {"~"}, {"="}},
                         {"one layer of slate is only there over something buried", {"Rs Rs2"}, {"R Rs2"}},
                         {"ice needs a piece", {"_i hi #i"}, {"_ h #"}},
                         {"a net has one layer", {"Rn4"}, {"Rn"}}}) {
    EXPECT_EQ(TestGame(LevelFromRows(rows)).Rows(), Rows(built)) << what;
  }
}

// From the top, in the order in which hits reach the layers. Layers of equal height are in order of creation.
TEST_F(BoardTest, ACellIsLayered) {
  LevelDefinition level = LevelFromRows({"Ri2k2s2w<> R>"});
  level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
  TestGame game(level);
  std::string layers;
  for (const SlotComponent* component : game.At(0, 0).components) {
    const SlotComponent& it = *component;
    std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(typeid(it).name(), nullptr, nullptr, nullptr), std::free);
    layers += std::string(name.get()).substr(sizeof "QvMatch3::" - 1) + " ";
  }
  EXPECT_EQ(layers,
            "NetMatchOrDestroyNextToLock IceBlocker Chip SlotColorSlate SlotBurriedElement WallBlocker "
            "LightSlotComponent ConveyorBeltPlate ");
}

TEST_F(BoardTest, CellsTakeTheColoursThatAreChosenForThem) {
  LevelDefinition level = LevelFromRows({"Y * * * .", "* _ * * *"});
  level.GetSlot({2, 1})->chipType = ChipType::MonsterChip;  // of any colour
  level.GetSlot({2, 1})->itemColor = ItemColor::RandomColor;
  level.GetSlot({3, 1})->chipType = ChipType::MonsterChip;
  level.GetSlot({3, 1})->itemColor = ItemColor::Blue;
  level.numChips = 2;
  TestGame game(level);
  EXPECT_EQ(game.board().availableColors, (std::vector{ItemColor::Red, ItemColor::Green}));
  std::string cells;
  for (Slot* slot : game.board().slots) {
    if (!slot || !slot->chip()) {
      cells += '_';
      continue;
    }
    const ItemColor color = slot->chip()->itemColor;
    const auto& chosen = *game.board().populateBoard.board.GetSlot(slot->position);
    const bool isChosen = chosen.isGenerated && color == chosen.itemColor && color <= ItemColor::Green;
    cells += isChosen ? '*' : "RGBYP"[static_cast<int>(color)];
  }
  EXPECT_EQ(cells, "*_***Y**B_");
}

TEST_F(BoardTest, TheColoursOfALevelComeFromWhatItGenerates) {
  LevelDefinition level = LevelFromRows({"R"});
  level.generationSettings.chipSettings = {{ChipType::Chip, ItemColor::Purple},
                                           {ChipType::BunnyChip, ItemColor::Red},
                                           {ChipType::Chip, ItemColor::Blue},
                                           {ChipType::Chip, ItemColor::Purple}};
  TestGame game(level);
  EXPECT_EQ(game.board().availableColors, (std::vector{ItemColor::Purple, ItemColor::Blue}));
  EXPECT_TRUE(Log::Has("DUPLICATE AVAILABLE COLORS"));
}

// The colours of the level are drawn first. Then each slot draws once, whether it needs a colour or not.
TEST_F(BoardTest, TheDrawsOfABoardAreAlwaysTheSame) {
  TestGame game({"R _ .", "# * h-"});
  game.board().availableColors.clear();
  auto& draws = ListDraws(game.board(), 1);
  CreateBoard(game.game());  // once more
  EXPECT_EQ(draws.draws, (std::vector<std::string>{"1 of 0-4", "1 of 0-3", "0 of 0-3", "1 of 0-3", "1 of 0-3",
                                                   "2 of 0-3"}));
}

TEST_F(BoardTest, SlotsKnowTheirGenerators) {
  LevelDefinition level = LevelFromRows({"d+ m+", "_  _ "});
  level.GetSlot({0, 1})->chipTag = 7;
  level.GetSlot({1, 1})->generatorSettings.slotGeneratorSetupIndex = 0;
  level.generatorSlotSettings.emplace_back();
  level.generatorSetups = {{.position = {0, 1}}};
  TestGame game(level);
  const LevelDefinition& played = game.game().level;
  Slot &left = game.At(0, 1), &right = game.At(1, 1);
  EXPECT_EQ(left.chip()->chipTag, 7);
  EXPECT_EQ(left.generatorSetup, &played.generatorSetups[0]);
  EXPECT_EQ(left.generatorSlotSettings, nullptr);
  EXPECT_EQ(right.generatorSlotSettings, &played.generatorSlotSettings[0]);
  EXPECT_TRUE(left.canGenerateChip && !game.At(0, 0).canGenerateChip);
  EXPECT_TRUE(game.board().hasMoreMoves);
}

// What is shown.

std::string Describe(const Shown& shown) {
  const PieceLook& look = shown.look;
  std::string text(engine::ToText(look.pieceType));
  if (look.chipType != ChipType::Unknown) text += Concat(" ", engine::ToText(look.chipType));
  if (look.displayChipType != ChipType::Unknown && look.displayChipType != look.chipType)
    text += Concat(" as ", engine::ToText(look.displayChipType));
  if (shown.component && shown.component->shownLayer() > 0)
    text += Concat(" ", shown.component->shownLayer());
  if (look.direction != IntVector2::zero) text += look.direction.ToString();
  if (look.isHoldingNothing) text += " empty";
  return text;
}

TEST_F(BoardTest, EverythingIsSeenAsItIs) {
  using Looks = std::vector<std::string>;
  std::vector<std::pair<std::string, Looks>> cases{
      {"R", {"Chip Chip"}},
      {"-", {"PowerupChip HorizontalRocket"}},
      {"cl2", {"MultiLayerItem CookiePickup 1"}},
      {"d", {"Chip FallingGingerbreadMan"}},
      {"#l3", {"MultiLayerItem RockBlocker 2"}},
      {"##l3", {"MultiLayerItem RockBlocker as SnowRockBlocker 2"}},
      {"h", {"Chip MagicHat"}},
      {"h-", {"Chip MagicHatBomb"}},
      {"&", {"Chip GrowingElement"}},
      {"_s3", {"SlotColorSlate PickupGrass 2"}},
      {"Rx2", {"MultiLayerItem Box 1", "Chip Chip"}},
      {"_x2", {"MultiLayerItem Box as BoxEmpty 1"}},
      {"_xs",
       {"MultiLayerItem Box as BoxWithBurriedElement", "SlotColorSlate PickupGrass", "BurriedBunny(0,1)"}},
      {"Rn", {"Net", "Chip Chip"}},
      {"Rk2", {"MultiLayerItem Chain 1", "Chip Chip"}},
      {"ut", {"MultiLayerItem BasketBlocker as BasetBlockerWithBunny", "MultiLayerItem BunnyChip"}},
      {"_t2", {"MovingElement", "MultiLayerItem BasketBlocker 1 empty"}},
      {"@i2", {"PowerupChip Bomb", "MultiLayerItem IceOnChip 1"}},
      {"Rf", {"Chip Chip"}},
      {"_:", {"BubblePiece"}},
      {"_w>w<", {"WallBlocker(-1,0)", "WallBlocker(1,0)"}},
      {"_e", {"FallingElementExit(0,-1)"}},
  };
  for (auto& [cell, expected] : cases) {
    LevelDefinition level = LevelFromRows({cell});
    if (cell == "_xs") level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
    TestGame game(level);
    Looks looks;
    for (const Shown* shown : game.board().shown.All()) {
      const PieceType type = shown->look.pieceType;
      if (type != PieceType::SlotLight && type != PieceType::SlotBackLight) looks.push_back(Describe(*shown));
    }
    EXPECT_EQ(looks, expected) << cell;
  }
}

TEST_F(BoardTest, PortalsAndBeltsTakeTheirColoursInTurn) {
  TestGame game({"R(0 R)0 R(1 R)1", "R>  R>  .   .  ", "R>  R>  .   .  "});
  std::string colors;
  for (const Shown* shown : game.board().shown.All()) {
    const PieceLook& look = shown->look;
    if (look.pieceType == PieceType::Pipe)
      colors += Concat(look.isExit ? "exit" : "way", look.colorIndex, " ");
  }
  EXPECT_EQ(colors, "way0 exit0 way1 exit1 way2 exit2 way3 exit3 ");
}

TEST_F(BoardTest, HolesAndBeltsHaveAGroundOfTheirOwn) {
  std::string cells;
  ListSlotsProvider tiles = HolesAndBelts(LevelFromRows({"=  R ~ .", "R> => R R"}));
  for (auto& tile : tiles.GetAllSlots()) cells += tile.position.ToString();
  EXPECT_EQ(cells, "(0,1)(2,1)(0,0)(1,0)");
}

// The levels of the game.

class Levels : public BoardTest {
 protected:
  Levels() { RegisterBoardAssets(); }

  static constexpr float frame = 1 / 60.0f;

  // Runs the game until no piece and no belt has moved for a second.
  static void Rest(TestGame& game) {
    int most = 60 * 60, still = 0;
    while (still < 60 && --most > 0) {
      game.Flow(frame);
      bool isMoving = game.board().isAnySlotMoving() || game.board().actionManager.ActionCount() > 0 ||
                      game.game().isConveyorMoving();
      still = isMoving ? 0 : still + 1;
    }
    ASSERT_GT(most, 0) << "no rest within a minute";
    for (Slot* slot : game.board().sortedSlotsUpdateList) {
      EXPECT_FALSE(slot->isEmpty() && slot->isReacheableByGeneratorOrChip())
          << slot->position.ToString() << " stays empty";
      EXPECT_EQ(slot->LockCount(), 0) << slot->position.ToString() << " stays locked";
    }
  }
};

// A hundred times, three random slots are hit, and each time the board fills and comes to rest again.
TEST_F(Levels, FillAndComeToRest) {
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    SCOPED_TRACE(*level.name);
    TestGame game(level.Clone());
    game.level.tutorialMatches.clear();
    game.authoredTuning = Match3Settings::instance();
    Rest(game);
    auto& slots = game.board().sortedSlotsUpdateList;
    Random choice(1);
    for (int move = 0; move < 100 && !HasFailure(); ++move) {
      std::vector<IntVector2> cells;
      for (int i = 0; i < 3; ++i)
        cells.push_back(
            slots[static_cast<size_t>(choice.Range(0, static_cast<int>(slots.size())))]->position);
      game.game().OnUserMadeMove();
      game.Match(cells);
      Rest(game);
    }
    EXPECT_EQ(Errors(), std::vector<std::string>{});
    Log::Forget();
  }
}

// The dialog before a stage shows how much there is to collect. No board exists yet, so the level counts it.
TEST_F(Levels, TellHowMuchTheirBoardsHoldToCollect) {
  for (const LevelDefinition& authored : LevelDB::instance()->levels) {
    LevelDefinition level = authored.Clone();
    level.ExchangeBurriedElementsForSmallOnes();  // as it is played
    TestGame game(level);
    for (int i = 0; i < std::ssize(engine::enumNames<ChipType>); ++i) {
      const auto type = static_cast<ChipType>(i);
      if (!CountsForGoals(type) || CanFormColorMatches(type)) continue;
      int count = 0;
      for (int color = 0; color < (ChipTypeDef::HasColor(type) ? 6 : 1); ++color)
        count += game.Counter(type, static_cast<ItemColor>(color)).countAtStart;
      EXPECT_EQ(level.CountChips(type), count) << *level.name << ": " << engine::ToText(type);
    }
  }
}

}  // namespace
}  // namespace QvMatch3
