// Conveyor belts move everything on them by one cell after each move, all at once.
#include "engine/base/Random.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

// Belts take one second per cell, and two for the way round through the pipes.
class BeltGame : public TestGame {
 public:
  BeltGame(std::initializer_list<std::string> rows) : BeltGame(LevelFromRows(rows)) {}
  explicit BeltGame(LevelDefinition from) : TestGame(std::move(from)) {
    ConveyorBeltSettings& belts = tuning.conveyorBeltSettings;
    belts.travelCurve = belts.pipeTravelCurve = belts.jumpDistanceCurve = Curve::Linear(0, 0, 1, 1);
    belts.jumpUpCurve = Curve::Linear(0, 0, 0.5f, 1);
    tuning.pipeSettings.offsetCurve = Curve::Linear(0, 0, 0.5f, 1);
    tuning.pipeSettings.offsetPosition = {0, 1, 0};
  }

  ConveyorBeltBoardComponent& Belt() { return *Belts()[0]; }
  void CountMove() { game().OnUserMadeMove(); }

  // Waits for the belt to start, for at most two seconds. Returns whether it moves.
  bool Starts() {
    for (int i = 0; i < 16 && !Belt().isMoving(); ++i) Flow();
    return Belt().isMoving();
  }
  void Shift() {
    CountMove();
    EXPECT_TRUE(Starts());
    while (Belt().isMoving()) Flow();
  }
};

using Belts = BoardTest;

TEST_F(Belts, EverythingThatRidesGoesOneCellOn) {
  struct Case {
    std::string_view what;
    std::vector<std::string> before, after;
  };
  for (auto& [what, before, after] :
       std::vector<Case>{{"an open belt: the last comes in at the start", {"R> G> B> Y"}, {"B R G Y"}},
                         {"round corners", {"R> Gv", ".  Bv"}, {"B R", ". G"}},
                         {"a gap travels", {"R> => B>"}, {"B R ="}},
                         {"what holds a piece rides with it", {"Ri2> Gk> Bn> _t>"}, {"_t Ri2 Gk Bn"}},
                         {"boxes, rocks, hats and pots", {"_x> #> h> &>"}, {"& _x # h"}},
                         {"slates and snow stay", {"Rs2> Gf> Y>"}, {"Ys2 Rf G"}},
                         {"walls ride", {"Rw^> G> B>"}, {"B Rw^ G"}}}) {
    BeltGame game(LevelFromRows(before));
    game.Shift();
    EXPECT_EQ(game.Rows(), Rows(after)) << what;
  }
}

TEST_F(Belts, ALoopComesRound) {
  const std::initializer_list<std::string> start{"R> G> Bv", "Y^ .  P<", "O^ R< G<"};
  BeltGame game(start);
  game.Shift();
  EXPECT_EQ(game.Rows(), Rows({"Y R G", "O . B", "R G P"}));
  for (int i = 1; i < 8; ++i) game.Shift();
  EXPECT_EQ(game.Rows(), Rows({"R G B", "Y . P", "O R G"}));
}

TEST_F(Belts, ShiftOnceForEachMoveWhenTheirCellsAreAtRest) {
  struct Case {
    std::string_view what;
    std::function<void(BeltGame&)> disturb, calm;
  };
  BoardAction action;
  Lock lock{.isChipGeneratorSuspended = true};
  auto paint = [](BeltGame& game, ItemColor color) {
    game.ChipAt(1, 0).itemColor = color;
    game.board().findMatches.FindAllMatches();
  };
  for (auto& [what, disturb, calm] :
       std::vector<Case>{{"the player touches the board", [](auto& g) { g.game().isInputActive = true; },
                          [](auto& g) { g.game().isInputActive = false; }},
                         {"a cell is part of a match", [&](auto& g) { paint(g, ItemColor::Red); },
                          [&](auto& g) { paint(g, ItemColor::Green); }},
                         {"an action runs", [&](auto& g) { g.board().actionManager.AddAction(action); },
                          [&](auto&) { action.isAlive = false; }},
                         {"a cell waits for a piece from above",
                          [&](auto& g) {
                            g.ChipAt(1, 0).RemoveFromGame();
                            g.At(1, 1).canGenerateChip = true;
                            lock.LockSlot(&g.At(1, 1));
                          },
                          [&](auto&) { lock.UnlockAll(); }},
                         {"the game waits for the player to go on",
                          [](auto& g) { g.board().isInteractionSuspended = true; },
                          [](auto& g) { g.board().isInteractionSuspended = false; }}}) {
    BeltGame game({".  _ . ", "R> G> R>"});
    EXPECT_FALSE(game.Starts()) << "before any move";
    disturb(game);
    game.CountMove();
    EXPECT_FALSE(game.Starts()) << what;
    calm(game);
    EXPECT_TRUE(game.Starts()) << "no longer: " << what;
    game.Flows(17);
    EXPECT_FALSE(game.Starts()) << "a second time after one move";
  }
}

TEST_F(Belts, ShiftAfterTheLastMoveToo) {
  BeltGame game({"R .  .", "R .  .", "G> B> R>"});
  game.level.goals = {1, {{.itemColor = ItemColor::Red, .collectCount = 3}}};
  game.CountMove();
  for (int i = 0; i < 100 && !game.stage().outcome(); ++i) game.Step();
  EXPECT_EQ(game.stage().outcome(), GameEndNews::Won) << "the belt has brought the third red piece";

  BeltGame bubbles({"R: G", "B _", "R> B>"});
  bubbles.level.goals = game.level.goals;
  bubbles.CountMove();
  for (int i = 0; i < 100 && !bubbles.stage().outcome(); ++i) bubbles.Step();
  EXPECT_EQ(bubbles.stage().outcome(), GameEndNews::OutOfMoves) << "no bubble grows after the last move";

  BeltGame won({"R> G> B>"});
  won.level.goals.goals = {{.chipType = ChipType::Box}};  // the level has none, so the game is won
  won.CountMove();
  EXPECT_FALSE(won.Starts()) << "the belt would delay the celebration";
}

TEST_F(Belts, DontWaitForIceWhoseGingerbreadManHasLeft) {
  BeltGame game({"h #", "die> B>"});
  game.Flows(8);
  ASSERT_FALSE(game.At(0, 0).chip());
  game.CountMove();
  EXPECT_TRUE(game.Starts());
}

TEST_F(Belts, ShiftBeforeABoardIsShuffled) {
  for (auto& [rows, shuffles] : {std::pair(std::vector<std::string>{"R B R", "R> G> Y>"}, 0),
                                 std::pair(std::vector<std::string>{"R B P", "O> G> Y>"}, 1)}) {
    BeltGame game(LevelFromRows(rows));
    game.CountMove();
    for (int i = 0; i < 100 && !game.board().isShufflingBoard; ++i) game.Step();
    EXPECT_FALSE(game.Belt().needsToActivateConveyor());
    EXPECT_EQ(game.board().gameStats.shuffles, shuffles) << "the belt may bring a move";
  }
}

TEST_F(Belts, WaitALittleAfterThingsHaveMoved) {
  BeltGame game({".  B .", "R> _> Y>"});
  game.Flows(8);  // the blue piece falls onto the belt in the first one
  game.board().currentTime = game.At(1, 0).lastMoveTime() + 0.2f;
  game.CountMove();
  game.Flow();
  EXPECT_FALSE(game.Belt().isMoving());
  game.Flow();
  EXPECT_TRUE(game.Belt().isMoving());
}

// Each cell is unlocked when its new contents have arrived. That takes one second, or two for the first cell,
// whose contents travel through the pipes.
TEST_F(Belts, HoldTheirCellsWhileThingsTravel) {
  BeltGame game({"R> G> B>"});
  game.CountMove();
  ASSERT_TRUE(game.Starts());
  EXPECT_EQ(game.Rows(), Rows({"B R G"})) << "the board itself does not wait";
  auto isHeld = [&](int x) {
    return game.At(x, 0).isDestroySuspended() && game.At(x, 0).isSlotSwapSuspended();
  };
  game.Flows(7);
  EXPECT_TRUE(isHeld(0) && isHeld(1) && isHeld(2));
  game.Flow();
  EXPECT_TRUE(isHeld(0) && !isHeld(1) && !isHeld(2));
  game.Flows(7);
  EXPECT_TRUE(isHeld(0));
  game.Flow();
  EXPECT_FALSE(isHeld(0));
  EXPECT_FALSE(game.Belt().isMoving());
}

// One long step, as a tester's game takes them, does the same as many short ones.
TEST_F(Belts, ArriveInOneLongStep) {
  BeltGame game({"R> G> B>"});
  game.CountMove();
  ASSERT_TRUE(game.Starts());
  game.Flow(160);
  EXPECT_FALSE(game.Belt().isMoving());
  EXPECT_EQ(game.At(0, 0).LockCount(), 0);
}

// What is drawn.

TEST_F(Belts, ThingsLeaveThroughOnePipeAndComeBackThroughTheOther) {
  BeltGame game({"R> G> B>"});
  const Shown &red = game.ChipAt(0, 0).shown, &blue = game.ChipAt(2, 0).shown;
  const ConveyorBeltBoardComponent& belt = game.Belt();
  const Shown &entrance = belt.entrancePipe, &exit = belt.exitPipe;
  const Vector3 wide(game.tuning.pipeSettings.pipeScale);
  game.CountMove();
  ASSERT_TRUE(game.Starts());

  // The centre of the board is 0: the cells are at -1, 0 and 1, the ends of the pipes at 2 and -2.
  game.Flows(4);
  EXPECT_FLOAT_EQ(red.localPosition.x, -0.5f);
  EXPECT_FLOAT_EQ(belt.tile, 0.5f);
  EXPECT_FLOAT_EQ(blue.localPosition.x, 1.75f);
  game.Flows(4);
  EXPECT_FLOAT_EQ(red.localPosition.x, 0);
  EXPECT_FLOAT_EQ(blue.localPosition.x, 2);
  EXPECT_EQ(entrance.localScale, wide);
  EXPECT_GT(entrance.localOffsetPosition.y, 0.9f);
  game.Flows(4);
  EXPECT_FLOAT_EQ(blue.localPosition.x, -1.75f);
  EXPECT_EQ(blue.localScale, Vector3(1, 0.9f, 1)) << "narrow across its way";
  EXPECT_EQ(entrance.localScale, Vector3(1));
  EXPECT_FLOAT_EQ(entrance.localOffsetPosition.y, 0);
  EXPECT_EQ(exit.localScale, wide);
  game.Flows(4);
  EXPECT_FLOAT_EQ(blue.localPosition.x, -1);
  EXPECT_EQ(blue.localScale, Vector3(1));
  EXPECT_EQ(exit.localScale, Vector3(1));
  std::vector<PositionType> effects;
  for (const EffectNews& effect : game.Heard<EffectNews>()) effects.push_back(effect.kind.positionType);
  EXPECT_EQ(effects, (std::vector{PositionType::PipeEnterParticle, PositionType::PipeExitParticle}));
}

TEST_F(Belts, ThingsMayJumpBackInstead) {
  BeltGame game({"R> G> B>"});
  ConveyorBeltSettings& settings = game.tuning.conveyorBeltSettings;
  settings.shouldJump = true;
  settings.orthoDirectionUp = 2;
  settings.jumpScale = {3, 3, 1};
  settings.sortingSettings.emplace();
  const Shown& blue = game.ChipAt(2, 0).shown;
  game.CountMove();
  ASSERT_TRUE(game.Starts());
  game.Flows(12);  // half of the way, which takes three seconds
  EXPECT_EQ(blue.localPosition, Vector3(0, 2, 0));
  EXPECT_EQ(blue.localScale, Vector3(3, 3, 1));
  EXPECT_TRUE(blue.sorting);
  game.Flows(12);
  EXPECT_EQ(blue.localPosition, Vector3(-1, 0, 0));
  EXPECT_EQ(blue.localScale, Vector3(1));
  EXPECT_FALSE(blue.sorting);
  EXPECT_FALSE(game.Belt().isMoving());
}

// Whole games.

// Pieces fall from the top row, and from generators elsewhere, past belts or onto them. Anything may stand in
// between.
std::vector<std::string> RandomRows(Random& choice) {
  auto one = [&](int chance) { return choice.Range(0, chance) == 0; };
  auto any = [&](std::vector<std::string> cells) {
    return cells[static_cast<size_t>(choice.Range(0, static_cast<int>(cells.size())))];
  };
  const int width = choice.Range(4, 8), height = choice.Range(4, 8);
  std::vector<std::string> rows(1);
  for (int x = 0; x < width; ++x) rows[0] += "*+ ";
  for (int y = 1; y < height; ++y) {
    const bool isBelt = (y == height / 2 || one(5)) && rows.back().find("> ") == std::string::npos;
    std::string& row = rows.emplace_back();
    for (int x = 0; x < width; ++x) {
      row += one(8) ? any({"h", "_", "#", "&", "h@", "*:"}) : "*";
      if (one(5)) row += any({"w^", "wv", "w<w^"});
      if (one(8)) row += "+";
      row += isBelt ? "> " : " ";
    }
  }
  return rows;
}

std::string Drawn(const std::vector<std::string>& rows) {
  std::string text;
  for (auto& row : rows) text += row + "\n";
  return text;
}

// Walls and hats ride on the belts, and close and open the ways from above as they pass. The automatic player
// moves only when the board is at rest and no belt is due to move. It is given more moves only after all
// belts have taken their step.
TEST_F(Belts, NeverStopForGood) {
  Random choice(1);
  int moves = 0;
  for (int run = 0; run < 100; ++run) {
    BeltGame game(LevelFromRows(RandomRows(choice)));
    game.tuning.conveyorBeltSettings.minTimeNotMoveBeforeCanStartConveyor = 0.1f;
    game.params.isAIPlayer = true;
    game.params.randomSeed = run;
    game.level.goals.movesCount = 1;
    const std::string start = Drawn(game.Rows());
    for (int move = 1; move <= 12 && !game.stage().outcome(); ++move) {
      for (int steps = 0; game.board().userMovesCount < move && !game.stage().outcome(); ++steps) {
        ASSERT_LT(steps, 2000) << "nothing goes on after " << move - 1 << " moves from\n"
                               << start << "to\n"
                               << Drawn(game.Rows());
        game.Step();
      }
    }
    moves += game.board().userMovesCount;
  }
  EXPECT_GT(moves, 900) << "too many boards had no move from the start";
}

}  // namespace
}  // namespace QvMatch3
