// Conveyor belts: what rides shifts by one cell after each move, all at once.
#include "tests/game/match3/board/SeenPiece.h"
#include "tests/game/match3/play/BuiltBoard.h"

namespace QvMatch3 {
namespace {

class Belts : public BoardTest {
 protected:
  Belts() {
    auto& belts = settings.conveyorBeltSettings;  // a second for a cell, two for the way round
    belts.travelCurve = belts.pipeTravelCurve = belts.jumpDistanceCurve = Curve::Linear(0, 0, 1, 1);
    belts.jumpUpCurve = Curve::Linear(0, 0, 0.5f, 1);
    settings.pipeSettings.offsetCurve = Curve::Linear(0, 0, 0.5f, 1);
    settings.pipeSettings.offsetPosition = {0, 1, 0};
  }

  static ConveyorBeltBoardComponent& BeltOf(BuiltBoard& board) { return *board.Belts()[0]; }

  // Until the belt moves, and at most for two seconds.
  static bool Starts(BuiltBoard& board) {
    for (int i = 0; i < 16 && !BeltOf(board).isMoving(); ++i) board.Step();
    return BeltOf(board).isMoving();
  }
  static void Shift(BuiltBoard& board) {
    board.CountMove();
    EXPECT_TRUE(Starts(board));
    while (BeltOf(board).isMoving()) board.Step();
  }
};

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
                         {"boxes, rocks, hats and pots", {"_x> #> h> p>"}, {"p _x # h"}},
                         {"slates and snow stay", {"Rs2> Gf> Y>"}, {"Ys2 Rf G"}},
                         {"walls ride", {"Rw^> G> B>"}, {"B Rw^ G"}}}) {
    BuiltBoard board(LevelFromRows(before));
    Shift(board);
    EXPECT_EQ(board.Rows(), Rows(after)) << what;
  }
}

TEST_F(Belts, ALoopComesRound) {
  const std::initializer_list<std::string> start{"R> G> Bv", "Y^ .  P<", "O^ R< G<"};
  BuiltBoard board(start);
  Shift(board);
  EXPECT_EQ(board.Rows(), Rows({"Y R G", "O . B", "R G P"}));
  for (int i = 1; i < 8; ++i) Shift(board);
  EXPECT_EQ(board.Rows(), Rows({"R G B", "Y . P", "O R G"}));
}

TEST_F(Belts, ShiftOnceForEachMoveWhenTheirCellsAreAtRest) {
  struct Case {
    std::string_view what;
    std::function<void(BuiltBoard&)> disturb, calm;
  };
  BoardAction action;
  for (auto& [what, disturb, calm] : std::vector<Case>{
           {"the player touches the board", [](auto& b) { b.game.isTouched = true; },
            [](auto& b) { b.game.isTouched = false; }},
           {"a cell is part of a match",
            [](auto& b) {
              b.game.matches = {{1, 0}};
            },
            [](auto& b) { b.game.matches.clear(); }},
           {"an action runs", [&](auto& b) { b.board.actionManager.AddAction(action); },
            [&](auto&) { action.isAlive = false; }},
           {"a cell waits for a piece from above",
            [](auto& b) {
              b.At(1, 0).chip()->RemoveFromGame();
              b.At(1, 1).canGenerateChip = true;
              b.board.SortSlots();
              static Lock lock;
              lock.isChipGeneratorSuspended = true;
              lock.LockSlot(&b.At(1, 1));
            },
            [](auto& b) { b.At(1, 1).ClearLocks(); }},
           {"the game waits for the player to go on", [](auto& b) { b.board.isInteractionSuspended = true; },
            [](auto& b) { b.board.isInteractionSuspended = false; }}}) {
    BuiltBoard board({".  _ . ", "R> G> B>"});
    EXPECT_FALSE(Starts(board)) << "before any move";
    disturb(board);
    board.CountMove();
    EXPECT_FALSE(Starts(board)) << what;
    calm(board);
    EXPECT_TRUE(Starts(board)) << what << ", no more";
    board.Steps(17);
    EXPECT_FALSE(Starts(board)) << "again without a move";
  }
}

TEST_F(Belts, WaitALittleAfterThingsHaveMoved) {
  BuiltBoard board({".  B .", "R> _> Y>"});
  board.Steps(8);  // the blue piece falls onto the belt in the first one
  board.board.currentTime = board.At(1, 0).lastMoveTime() + 0.2f;
  board.CountMove();
  board.Step();
  EXPECT_FALSE(BeltOf(board).isMoving());
  board.Step();
  EXPECT_TRUE(BeltOf(board).isMoving());
}

// Each cell is free again when its own contents have arrived: after a second, and the first one, behind the
// pipes, after two.
TEST_F(Belts, HoldTheirCellsWhileThingsTravel) {
  BuiltBoard board({"R> G> B>"});
  board.CountMove();
  ASSERT_TRUE(Starts(board));
  EXPECT_EQ(board.Rows(), Rows({"B R G"})) << "the board itself does not wait";
  auto isHeld = [&](int x) {
    return board.At(x, 0).isDestroySuspended() && board.At(x, 0).isSlotSwapSuspended();
  };
  board.Steps(7);
  EXPECT_TRUE(isHeld(0) && isHeld(1) && isHeld(2));
  board.Step();
  EXPECT_TRUE(isHeld(0) && !isHeld(1) && !isHeld(2));
  board.Steps(7);
  EXPECT_TRUE(isHeld(0));
  board.Step();
  EXPECT_FALSE(isHeld(0));
  EXPECT_FALSE(BeltOf(board).isMoving());
}

// One long step, as a tester's game takes them, does the same as many short ones.
TEST_F(Belts, ArriveInOneLongStep) {
  BuiltBoard board({"R> G> B>"});
  board.CountMove();
  ASSERT_TRUE(Starts(board));
  board.Step(160);
  EXPECT_FALSE(BeltOf(board).isMoving());
  EXPECT_EQ(board.At(0, 0).LockCount(), 0);
}

// What is seen.

struct SeenPipe : Referable, PipeBehaviour {
  float scale = 1;
  Vector3 offset{0};

  void SetScale(float s) override { scale = s; }
  void SetOffsetPosition(Vector3 o) override { offset = o; }
  Vector3 exitPosition() const override { return Vector3(0); }
};

struct SeenBelt : Referable, ConveyorBeltBehaviour {
  Color color{0, 0, 0, 1};
  float tile = 0;
  SeenPipe entrance, exit;

  Color GetColor() const override { return color; }
  void SetColor(Color c) override { color = c; }
  void SetTile(float t) override { tile = t; }
  PipeBehaviour* entrancePipe() const override { return const_cast<SeenPipe*>(&entrance); }
  PipeBehaviour* exitPipe() const override { return const_cast<SeenPipe*>(&exit); }
};

TEST_F(Belts, ThingsLeaveThroughOnePipeAndComeBackThroughTheOther) {
  SeenBelt belt;
  BuiltBoard board(LevelFromRows({"R> G> B>"}), [&](const PieceLook& look) -> Visual {
    return look.pieceType == PieceType::ConveyorBelt ? Visual{&belt} : Visual();
  });
  SeenPiece red, blue;
  board.At(0, 0).chip()->Add(&red);
  board.At(2, 0).chip()->Add(&blue);
  board.CountMove();
  ASSERT_TRUE(Starts(board));

  // The centre of the board is 0: the cells are at -1, 0 and 1, the ends of the pipes at 2 and -2.
  board.Steps(4);
  EXPECT_FLOAT_EQ(red.position.x, -0.5f);
  EXPECT_FLOAT_EQ(belt.tile, 0.5f);
  EXPECT_FLOAT_EQ(blue.position.x, 1.75f);
  board.Steps(4);
  EXPECT_FLOAT_EQ(red.position.x, 0);
  EXPECT_FLOAT_EQ(blue.position.x, 2);
  EXPECT_FLOAT_EQ(belt.entrance.scale, settings.pipeSettings.pipeScale);
  EXPECT_GT(belt.entrance.offset.y, 0.9f);
  board.Steps(4);
  EXPECT_FLOAT_EQ(blue.position.x, -1.75f);
  EXPECT_EQ(blue.scale, Vector3(1, 0.9f, 1)) << "narrow across its way";
  EXPECT_FLOAT_EQ(belt.entrance.scale, 1);
  EXPECT_FLOAT_EQ(belt.entrance.offset.y, 0);
  EXPECT_FLOAT_EQ(belt.exit.scale, settings.pipeSettings.pipeScale);
  board.Steps(4);
  EXPECT_FLOAT_EQ(blue.position.x, -1);
  EXPECT_EQ(blue.scale, Vector3(1));
  EXPECT_FLOAT_EQ(belt.exit.scale, 1);
  EXPECT_EQ(board.game.particles,
            (std::vector{PositionType::PipeEnterParticle, PositionType::PipeExitParticle}));
}

TEST_F(Belts, ThingsMayJumpBackInstead) {
  settings.conveyorBeltSettings.shouldJump = true;
  settings.conveyorBeltSettings.orthoDirectionUp = 2;
  settings.conveyorBeltSettings.jumpScale = {3, 3, 1};
  settings.conveyorBeltSettings.sortingSettings.emplace();
  BuiltBoard board({"R> G> B>"});
  SeenPiece blue;
  board.At(2, 0).chip()->Add(&blue);
  board.CountMove();
  ASSERT_TRUE(Starts(board));
  board.Steps(12);  // half of the way, which takes three seconds
  EXPECT_EQ(blue.position, Vector3(0, 2, 0));
  EXPECT_EQ(blue.scale, Vector3(3, 3, 1));
  EXPECT_EQ(blue.sorted, 1);
  board.Steps(12);
  EXPECT_EQ(blue.position, Vector3(-1, 0, 0));
  EXPECT_EQ(blue.scale, Vector3(1));
  EXPECT_EQ(blue.sorted, 0);
  EXPECT_FALSE(BeltOf(board).isMoving());
}

}  // namespace
}  // namespace QvMatch3
