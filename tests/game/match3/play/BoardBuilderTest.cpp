// What a level becomes on the board.
#include <cxxabi.h>

#include "game/match3/board/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/pieces/GrowingElementChip.h"
#include "tests/game/match3/board/ListedDraws.h"
#include "tests/game/match3/play/BuiltBoard.h"

namespace QvMatch3 {
namespace {

// A board draws what lies on it in the signs of levels, so it draws the level that it was built from.
TEST_F(BoardTest, EveryCellOfALevelComesToLife) {
  for (const std::vector<std::string>& rows :
       std::vector<std::vector<std::string>>{{"R G B Y P O", ". _ . . . ."},
                                             {"- | @ % !", "b c g m ml2"},
                                             {"# #l2 ## ##l1", "bl1 cl2 p h"},
                                             {"h@ h- h! _x2"},
                                             {"Ri2 bi @i -i3"},
                                             {"Rx3 _x2 Rk2 Rf"},
                                             {"Rt2 _t bt Ro"},
                                             {"Rs2 _s3 Rx2s2 _"},
                                             {"Rw^ Rwvw< Rw>w^ Ra"},
                                             {"Ri2k2 Rs2i @o bk3"}}) {
    EXPECT_EQ(BuiltBoard(LevelFromRows(rows)).Rows(), Rows(rows));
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
    EXPECT_EQ(BuiltBoard(LevelFromRows(rows)).Rows(), Rows(built)) << what;
  }
}

// From the top, as hits reach them; what is equally high is in the order in which it was made.
TEST_F(BoardTest, ACellIsLayered) {
  LevelDefinition level = LevelFromRows({"Ri2k2s2w<> R>"});
  level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
  BuiltBoard board(level);
  std::string layers;
  for (const SlotComponent* component : board.At(0, 0).components) {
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
  LevelDefinition level = LevelFromRows({"R * * * .", "* _ * * *"});
  level.GetSlot({2, 1})->chipType = ChipType::MonsterChip;  // of any colour
  level.GetSlot({3, 1})->chipType = ChipType::MonsterChip;
  level.GetSlot({3, 1})->itemColor = ItemColor::Yellow;
  level.numChips = 2;
  RecordingHost game;
  Match3Board board;
  game.board = &board;
  PieceFactory pieces(game);
  CreateBoard(game, pieces, level, [&](auto&) {
    EXPECT_EQ(board.availableColors, (std::vector{ItemColor::Red, ItemColor::Green}));
    return std::vector<ItemColor>(10, ItemColor::Blue);
  });
  std::string colors;
  for (Slot* slot : board.slots) {
    colors += !slot || !slot->chip() ? '_' : "RGBYP"[static_cast<int>(slot->chip()->itemColor)];
  }
  EXPECT_EQ(colors, "B_BBBRBBY_");
}

TEST_F(BoardTest, TheColoursOfALevelComeFromWhatItGenerates) {
  LevelDefinition level = LevelFromRows({"R"});
  level.generationSettings.chipSettings = {{ChipType::Chip, ItemColor::Purple},
                                           {ChipType::BunnyChip, ItemColor::Red},
                                           {ChipType::Chip, ItemColor::Blue},
                                           {ChipType::Chip, ItemColor::Purple}};
  BuiltBoard board(level);
  EXPECT_EQ(board.board.availableColors, (std::vector{ItemColor::Purple, ItemColor::Blue}));
  EXPECT_TRUE(Log::Has("DUPLICATE AVAILABLE COLORS"));
}

// Each slot draws once, in its turn, whether it needs a colour or not.
TEST_F(BoardTest, TheDrawsOfABoardAreAlwaysTheSame) {
  LevelDefinition level = LevelFromRows({"R _ .", "# * h-"});
  RecordingHost game;
  Match3Board board;
  game.board = &board;
  PieceFactory pieces(game);
  auto& draws = ListDraws(board, 1);
  CreateBoard(game, pieces, level, [&](auto&) {
    board.RandomRange(0, 100);  // the population comes first
    return std::vector<ItemColor>();
  });
  EXPECT_EQ(draws.draws, (std::vector<std::string>{"32 of 0-99", "1 of 0-3", "0 of 0-3", "1 of 0-3",
                                                   "1 of 0-3", "2 of 0-3"}));
}

TEST_F(BoardTest, SlotsKnowTheirGenerators) {
  LevelDefinition level = LevelFromRows({"g+ m+", "_  _ "});
  level.GetSlot({0, 1})->chipTag = 7;
  level.GetSlot({1, 1})->generatorSettings.slotGeneratorSetupIndex = 0;
  level.generatorSlotSettings.emplace_back();
  level.generatorSetups = {{.position = {0, 1}}};
  BuiltBoard board(level);
  Slot &left = board.At(0, 1), &right = board.At(1, 1);
  EXPECT_EQ(left.chip()->chipTag, 7);
  EXPECT_EQ(left.generatorSetup, &board.level.generatorSetups[0]);
  EXPECT_EQ(left.generatorSlotSettings, nullptr);
  EXPECT_EQ(right.generatorSlotSettings, &board.level.generatorSlotSettings[0]);
  EXPECT_TRUE(left.canGenerateChip && !board.At(0, 0).canGenerateChip);
  EXPECT_TRUE(board.board.hasMoreMoves);
}

// What is asked to be seen.

std::string Describe(const PieceLook& look) {
  std::string text(engine::ToText(look.pieceType));
  if (look.chipType) text += Concat(" ", engine::ToText(*look.chipType));
  if (look.displayChipType && look.displayChipType != look.chipType)
    text += Concat(" as ", engine::ToText(*look.displayChipType));
  if (look.layer) text += Concat(" ", look.layer);
  if (look.direction != IntVector2::zero) text += look.direction.ToString();
  if (look.isHoldingNothing) text += " empty";
  return text;
}

TEST_F(BoardTest, EverythingIsAskedToBeSeenAsItIs) {
  using Looks = std::vector<std::string>;
  std::vector<std::pair<std::string, Looks>> cases{
      {"R", {"Chip Chip"}},
      {"-", {"PowerupChip HorizontalRocket"}},
      {"cl1", {"MultiLayerItem CookiePickup 1"}},
      {"g", {"Chip FallingGingerbreadMan"}},
      {"#l2", {"MultiLayerItem RockBlocker 2"}},
      {"##l2", {"MultiLayerItem RockBlocker 2"}},
      {"h", {"Chip MagicHat"}},
      {"h-", {"Chip MagicHatBomb"}},
      {"p", {"Chip GrowingElement"}},
      {"_s3", {"SlotColorSlate PickupGrass 2"}},
      {"Rx2", {"MultiLayerItem Box 1", "Chip Chip"}},
      {"_x2", {"MultiLayerItem Box as BoxEmpty 1"}},
      {"_xs", {"MultiLayerItem Box as BoxWithBurriedElement", "SlotColorSlate PickupGrass"}},
      {"Rn", {"Net", "Chip Chip"}},
      {"Rk2", {"MultiLayerItem Chain 1", "Chip Chip"}},
      {"bt", {"MultiLayerItem BasketBlocker as BasetBlockerWithBunny", "MultiLayerItem BunnyChip"}},
      {"_t2", {"MovingElement", "MultiLayerItem BasketBlocker 1 empty"}},
      {"@i2", {"PowerupChip Bomb", "MultiLayerItem IceOnChip"}},
      {"Rf", {"Chip Chip"}},
      {"_o", {"BubblePiece"}},
      {"_w>w<", {"WallBlocker(-1,0)", "WallBlocker(1,0)"}},
      {"_e", {"FallingElementExit(0,-1)"}},
  };
  for (auto& [cell, expected] : cases) {
    LevelDefinition level = LevelFromRows({cell});
    if (cell == "_xs") level.burriedElements.elements = {{.position = {0, 0}, .size = {1, 1}}};
    Looks looks;
    BuiltBoard board(level, [&](const PieceLook& look) -> Visual {
      bool isLight = look.pieceType == PieceType::SlotLight || look.pieceType == PieceType::SlotBackLight;
      if (!isLight) looks.push_back(Describe(look));
      return {};
    });
    EXPECT_EQ(looks, expected) << cell;
  }
}

TEST_F(BoardTest, PortalsAndBeltsTakeTheirColoursInTurn) {
  std::string colors;
  BuiltBoard board(LevelFromRows({"R(0 R)0 R(1 R)1", "R>  R>  .   .  ", "R>  R>  .   .  "}),
                   [&](const PieceLook& look) -> Visual {
                     if (look.pieceType == PieceType::Pipe)
                       colors += Concat(look.isExit ? "exit" : "way", look.colorIndex, " ");
                     if (look.pieceType == PieceType::ConveyorBelt)
                       colors += Concat("belt", look.colorIndex, " ");
                     return {};
                   });
  EXPECT_EQ(colors, "way0 exit0 way1 exit1 belt2 belt3 ");
}

TEST_F(BoardTest, HolesAndBeltsHaveAGroundOfTheirOwn) {
  std::string cells;
  ListSlotsProvider tiles = HolesAndBelts(LevelFromRows({"=  R ~ .", "R> => R R"}));
  for (auto& tile : tiles.GetAllSlots()) cells += tile.position.ToString();
  EXPECT_EQ(cells, "(0,1)(2,1)(0,0)(1,0)");
}

// The levels of the game.

class Levels : public testing::Test {
 protected:
  Levels() {
    Statics::Reset();
    Log::Keep();
    RegisterBoardAssets();
  }
  ~Levels() override { Statics::Reset(); }

  static constexpr float frame = 1 / 60.0f;

  // Nothing has moved for a second: no piece, no belt.
  static void Rest(BuiltBoard& board) {
    int most = 60 * 60, still = 0;
    while (still < 60 && --most > 0) {
      board.Step(frame);
      bool isMoving = board.board.isAnySlotMoving() ||
                      std::ranges::any_of(board.Belts(), &ConveyorBeltBoardComponent::isMoving);
      still = isMoving ? 0 : still + 1;
    }
    ASSERT_GT(most, 0) << "no rest within a minute";
    for (Slot* slot : board.board.sortedSlotsUpdateList) {
      EXPECT_FALSE(slot->isEmpty() && slot->isReacheableByGeneratorOrChip())
          << slot->position.ToString() << " stays empty";
    }
  }
};

// A hundred times three slots are hit anywhere, and each time everything falls into place again.
TEST_F(Levels, FillAndComeToRest) {
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    SCOPED_TRACE(*level.name);
    BuiltBoard board(level.Clone());
    Rest(board);
    auto& slots = board.board.sortedSlotsUpdateList;
    Random choice(1);
    for (int move = 0; move < 100 && !HasFailure(); ++move) {
      std::vector<IntVector2> cells;
      for (int i = 0; i < 3; ++i)
        cells.push_back(
            slots[static_cast<size_t>(choice.Range(0, static_cast<int>(slots.size())))]->position);
      board.CountMove();
      board.Match(cells);
      Rest(board);
    }
    for (auto& line : Log::Lines()) EXPECT_NE(line.level, Log::Level::Error) << line.text;
    Log::Forget();
  }
}

// Before a stage the player is told what to collect, without a board.
TEST_F(Levels, TellHowMuchTheirBoardsHoldToCollect) {
  for (const LevelDefinition& authored : LevelDB::instance()->levels) {
    LevelDefinition level = authored.Clone();
    level.ExchangeBurriedElementsForSmallOnes();  // as it is played
    BuiltBoard board(level);
    AddToGoalsAtStart(board.game);
    for (ChipType type : {ChipType::BunnyChip, ChipType::CookiePickup, ChipType::FallingGingerbreadMan,
                          ChipType::Box, ChipType::Chain, ChipType::RockBlocker, ChipType::PickupGrass,
                          ChipType::BurriedElement, ChipType::Carpet, ChipType::MonsterBlocker}) {
      int count = 0;
      for (auto& [what, items] : board.game.atStart) count += what.chipType == type ? items : 0;
      EXPECT_EQ(level.CountChips(type), count) << *level.name << ": " << engine::ToText(type);
    }
  }
}

}  // namespace
}  // namespace QvMatch3
