// What touches do on a board, as the player sees it. Boards are rows of signs, and fingers are placed by
// cells.
#include "game/match3/input/PlayerInput.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "game/match3/pieces/Chip.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/input/Hand.h"

namespace QvMatch3 {
namespace {

// A game that is played by touch. Nothing falls, so that the board shows what was hit.
struct Touched : TestGame {
  explicit Touched(const std::vector<std::string>& rows) : TestGame(LevelFromRows(rows)) {
    for (auto& cell : level.slots) cell.gravitySettings.down = false;
    PlayerInputSettings& input = tuning.playerInputSettings;
    input.displaceScale = Vector3(1);
    input.stiffness = 5;
    input.dampingFactor = 0.35f;
    tuning.flyRocketPieceSettings.speedRange = {9, 22};
    SeekingMissileActionSettings& missile = tuning.seekingMissileSettings;
    missile.bigRadiusNormalized = 0.8f;
    missile.radiusRatio = 0.6f;
    missile.bigExitDistanceRange = {0.25f, 0.5f};
    missile.bigCircleAccelerationCurve.range = {0.3f, 0.3f};
  }

  Hand& hand() {
    if (!hand_) {
      hand_.emplace(stage());
      board().isGameEnded = true;  // otherwise a board without a move would be shuffled
    }
    return *hand_;
  }
  int moves() { return board().userMovesCount; }
  int Heard(SFXType sound) {  // in the last frame
    return static_cast<int>(std::ranges::count_if(game().news, [&](const GameNews& news) {
      auto* heard = std::get_if<SoundNews>(&news);
      return heard && heard->sound == sound;
    }));
  }
  void PressAndDrag(Vector2 from, Vector2 to) {
    hand().Press(from);
    hand().Frame();
    hand().MoveTo(to);
    hand().Frame();
  }
  void Finish() {  // until no action is left
    int most = 1200;
    do {
      ASSERT_GT(--most, 0) << "an action does not end";
      hand().Frame();
    } while (board().actionManager.ActionCount() > 0 || game().isInputActive);
  }
  void ExpectNothingLeft() {
    hand().Frames(60);  // springs swing back
    EXPECT_TRUE(board().bolts.empty());
    for (Slot* slot : board().sortedSlotsUpdateList) {
      EXPECT_EQ(slot->LockCount(), 0) << slot->position.ToString();
      EXPECT_EQ(glm::length(slot->offsetPosition), 0) << slot->position.ToString();
      EXPECT_EQ(slot->offsetScale, Vector3(1)) << slot->position.ToString();
      if (!slot->chip()) continue;
      EXPECT_EQ(slot->chip()->shown.localPosition, slot->localPositionOfCenter())
          << slot->position.ToString();
      EXPECT_EQ(slot->chip()->shown.localScale, Vector3(1)) << slot->position.ToString();
      EXPECT_EQ(slot->chip()->shown.brightness, 1) << slot->position.ToString();
      EXPECT_FALSE(slot->chip()->shown.sorting) << slot->position.ToString();
    }
  }

 private:
  std::optional<Hand> hand_;
};

const std::vector<std::string> oneMatch{"G R G B",  //
                                        "R B R Y"};

TEST(PlayerInput, ATouchedPieceAnswersInTheSameFrame) {
  Touched game(oneMatch);
  game.hand().Press({1.2f, 0.7f});
  game.hand().Frame();
  EXPECT_GT(game.At(1, 1).chip()->shown.brightness, 1);
  game.hand().Lift();
  game.hand().Frame();
  game.ExpectNothingLeft();
  EXPECT_EQ(game.moves(), 0);
}

TEST(PlayerInput, ATouchedPieceIsInFrontUntilItIsBack) {
  Touched game(oneMatch);
  game.tuning.playerInputSettings.chipSorting = {"effects"};
  game.tuning.playerInputSettings.chipScale = 1.08f;
  game.tuning.playerInputSettings.chipScaleDuration = 0.08f;
  game.tuning.swapChipsActionSettings.duration = 0.16f;
  const Chip* piece = game.At(3, 1).chip();
  game.hand().Press({3, 1});
  for (int i = 0; i < 12; ++i) {
    game.hand().Frame();
    EXPECT_GE(piece->shown.totalLocalScale().y, 1) << "it rises";
  }
  game.hand().MoveTo({3, 0});  // this swap makes no match
  game.hand().Frames(2);
  int frames = 0;
  for (; piece->shown.localPosition != piece->slot->localPositionOfCenter(); ++frames) {
    ASSERT_LT(frames, 60);
    EXPECT_EQ(piece->shown.sorting, game.tuning.playerInputSettings.chipSorting);
    game.hand().Frame();
  }
  EXPECT_GT(frames, 5);
  game.hand().Lift();
  game.Finish();
  game.ExpectNothingLeft();
}

TEST(PlayerInput, ASwapIsMadeUnderTheFingerAndCountsWhenItLifts) {
  Touched game(oneMatch);
  game.PressAndDrag({1, 1}, {1, 0.51f});
  EXPECT_EQ(game.Rows(), Rows(oneMatch)) << "not before half a cell";
  game.hand().MoveTo({1, 0.4f});
  game.hand().Frame();
  const auto swapped = Rows({"G B G B",  //
                             "R R R Y"});
  EXPECT_EQ(game.Rows(), swapped);
  game.hand().MoveTo({1, 1});  // moving back changes nothing
  game.hand().Frames(120);
  EXPECT_EQ(game.Rows(), swapped);
  EXPECT_EQ(game.moves(), 0);

  game.hand().Lift();
  game.hand().Frame();
  EXPECT_EQ(game.moves(), 1);
  game.Finish();
  EXPECT_EQ(game.Rows(), Rows({"G B G B",  //
                               "_ _ _ Y"}));
  game.ExpectNothingLeft();
}

TEST(PlayerInput, ASwapNeedNotWaitForTheFinger) {
  Touched game(oneMatch);
  game.tuning.swipeAffectorSettings.hasMaxAffectorDuration = true;
  game.tuning.swipeAffectorSettings.minAffectorDuration = 0.2f;
  game.PressAndDrag({1, 1}, {1, 0});
  game.hand().Frames(10);
  EXPECT_EQ(game.moves(), 0);
  game.hand().Frames(4);
  EXPECT_EQ(game.moves(), 1);

  // The other hand can go on at once.
  game.Finish();
  game.hand().Press({3, 1}, 1);
  game.hand().Frame();
  EXPECT_GT(game.At(3, 1).chip()->shown.brightness, 1);
}

TEST(PlayerInput, AReleaseWaitsUntilTheMoveHasBeenSeen) {
  Touched game(oneMatch);
  game.tuning.swipeAffectorSettings.minAffectorDuration = 0.2f;
  game.hand().Swipe({1, 1}, {1, 0}, 2);
  EXPECT_EQ(game.moves(), 0);
  EXPECT_TRUE(game.game().isInputActive);
  game.hand().Frames(12);
  EXPECT_EQ(game.moves(), 1);
}

TEST(PlayerInput, AWholeSwipeOrTapWithinOneFrameIsNotLost) {
  Touched swipe(oneMatch);
  swipe.hand().Press({1, 1});
  swipe.hand().MoveTo({1, 0});
  swipe.hand().Lift();
  swipe.Finish();
  EXPECT_EQ(swipe.moves(), 1);

  Touched tap({"G R G B", "R @ R Y"});
  tap.hand().Press({1, 0});
  tap.hand().Lift();
  tap.Finish();
  EXPECT_EQ(tap.moves(), 1);
}

TEST(PlayerInput, WhatLeadsToNothingIsNoMove) {
  struct Case {
    const char* what;
    Vector2 from, to;
  };
  const Case cases[] = {
      {"no match", {0, 1}, {1, 1}},
      {"out of the board", {0, 1}, {-1, 1}},
      {"into a hole", {3, 1}, {4, 1}},
      {"towards a box", {3, 0}, {4, 0}},
      {"between row and column", {1, 1}, {1.6f, 0.45f}},
      {"from outside", {-3, 0}, {0, 0}},
      {"a short way", {1, 1}, {1, 0.6f}},
      {"far outside", {0, 0}, {-20, -3}},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    const std::vector<std::string> rows{"G R G B . Y",  //
                                        "R B R Y # P"};
    Touched game(rows);
    game.hand().Swipe(one.from, one.to);
    game.Finish();
    EXPECT_EQ(game.Rows(), Rows(rows));
    EXPECT_EQ(game.moves(), 0);
    game.ExpectNothingLeft();
  }
}

// Powerups.

TEST(PlayerInput, PowerupsShowWhatTheyWillDoAndGoOffWhenLetGo) {
  struct Case {
    const char* sign;
    std::vector<std::string> after;
    size_t bolts, boltsTakenOver;
  };
  const Case cases[] = {
      {"-", {"G B G B G", "B G B G B", "_ _ _ _ _", "B G B G B", "G B G B G"}, 5, 4},
      {"|", {"G B _ B G", "B G _ G B", "G B _ B G", "B G _ G B", "G B _ B G"}, 5, 4},
      {"@", {"G B _ B G", "B _ _ _ B", "_ _ _ _ _", "B _ _ _ B", "G B _ B G"}, 13, 0},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.sign);
    Touched game(
        {"G B G B G", "B G B G B", std::string("G B ") + one.sign + " B G", "B G B G B", "G B G B G"});
    game.hand().Press({2, 2});
    game.hand().Frames(30);
    EXPECT_EQ(game.board().bolts.size(), one.bolts);
    EXPECT_EQ(game.moves(), 0);
    game.hand().Lift();
    game.hand().Frame();
    EXPECT_EQ(game.moves(), 1);
    EXPECT_EQ(game.board().bolts.size(), one.boltsTakenOver);  // the rocket flies along them
    game.Finish();
    EXPECT_EQ(game.Rows(), Rows(one.after));
    game.ExpectNothingLeft();
  }
}

TEST(PlayerInput, AMissileGoesOffAndADiscoBallIsNotTapped) {
  Touched missile({"G B G", "B ! B", "G B G"});
  missile.hand().Tap({1, 1});
  missile.Finish();
  EXPECT_EQ(missile.moves(), 1);
  missile.ExpectNothingLeft();

  Touched disco({"G B G", "B % B", "G B G"});
  disco.hand().Tap({1, 1});
  disco.Finish();
  EXPECT_EQ(disco.moves(), 0);
  EXPECT_EQ(disco.Rows(), Rows({"G B G", "B % B", "G B G"}));
}

// A drag has the same result as a swap without a finger, and its preview leaves nothing behind.
TEST(PlayerInput, EveryPairOfPowerupsByDrag) {
  const std::string signs = "!-|@%R";
  for (size_t a = 0; a < signs.size(); ++a) {
    for (size_t b = a; b < signs.size(); ++b) {
      const std::string pair{signs[a], ' ', signs[b]};
      if (pair == "R R") continue;
      SCOPED_TRACE(pair);
      const std::vector<std::string> rows{"R G B Y P R G",          "G B Y P R G B", "B Y P R G B Y",
                                          "Y P " + pair + " B Y P", "P R G B Y P R", "R G B Y P R G",
                                          "G B Y P R G B"};
      Touched dragged(rows), swapped(rows);
      ASSERT_TRUE(swapped.Swap({2, 3}, {3, 3}));
      swapped.Finish();
      dragged.hand().Swipe({2, 3}, {3, 3});
      EXPECT_EQ(dragged.moves(), 0);
      dragged.Finish();
      EXPECT_EQ(dragged.moves(), 1);
      dragged.ExpectNothingLeft();

      // Missiles choose their targets by chance. So do the rockets that a disco ball makes.
      const bool isByChance =
          pair.find('!') != std::string::npos ||
          (pair.find('%') != std::string::npos && pair.find_first_of("-|") != std::string::npos);
      if (!isByChance) EXPECT_EQ(dragged.Rows(), swapped.Rows());
    }
  }
}

TEST(PlayerInput, ADiscoBallMakesPowerupsBeforeTheFingerLifts) {
  Touched game({"G B G Y G", "B G % @ Y", "Y Y G B B"});
  game.Want(ChipType::Chip, ItemColor::Green, 50);
  game.PressAndDrag({2, 1}, {3, 1});
  game.hand().Frames(120);
  EXPECT_EQ(game.moves(), 0);
  EXPECT_EQ(game.Rows(), Rows({"@ B @ Y @", "B @ % @ Y", "Y Y @ B B"}));
  game.hand().Lift();
  game.Finish();
  EXPECT_EQ(game.moves(), 1);
  EXPECT_EQ(game.Goal(ChipType::Chip, ItemColor::Green)->RemainingCount(), 50 - 5);
  game.ExpectNothingLeft();
}

// Touches that end in other ways.

TEST(PlayerInput, ATouchThatIsTakenAwayIsNoTapButAShownSwapIsMade) {
  Touched tap({"G R G B", "R @ R Y"});
  tap.hand().Press({1, 0});
  tap.hand().Frames(30);
  tap.hand().TakeAway();
  tap.Finish();
  EXPECT_EQ(tap.moves(), 0);
  tap.ExpectNothingLeft();

  Touched swap(oneMatch);
  swap.PressAndDrag({1, 1}, {1, 0});
  swap.hand().TakeAway();
  swap.Finish();
  EXPECT_EQ(swap.moves(), 1);
}

TEST(PlayerInput, ASecondFingerDoesNotDisturbTheFirst) {
  Touched game(oneMatch);
  game.hand().Press({1, 1}, 7);
  game.hand().Frame();
  game.hand().Press({3, 0}, 3);
  game.hand().Frame();
  game.hand().MoveTo({2, 0}, 3);
  game.hand().MoveTo({1, 0}, 7);
  game.hand().Frames(40);
  game.hand().Lift(3);
  game.hand().Frame();
  EXPECT_EQ(game.moves(), 0);
  game.hand().Lift(7);
  game.Finish();
  EXPECT_EQ(game.moves(), 1);
  EXPECT_EQ(game.Rows(), Rows({"G B G B", "_ _ _ Y"}));
}

// Quick fingers. The preview of each move is shown for a while, but the player need not wait for it.

// One finger rests on the board while the other hand makes two moves.
void PlayPastThumb(Hand& hand, Vector2 thumb) {
  hand.Press(thumb, 1);
  hand.Frames(20);
  for (float x : {1.0f, 5.0f}) {
    hand.Press({x, 1}, 2);
    hand.Frames(2);
    hand.MoveTo({x, 0}, 2);
    hand.Frames(2);
    hand.Lift(2);
    hand.Frame();
  }
}

TEST(PlayerInput, TheNextMoveNeedNotWaitForTheLast) {
  struct Case {
    const char* what;
    std::vector<std::string> rows;
    void (*play)(Hand& hand);
  };
  const std::vector<std::string> twoMatches{"G R G B G Y G", "R B R B Y P Y"};
  const std::vector<std::string> twoRockets{"- G B", "G B G", "B - G"};
  const Case cases[] = {
      {"two swipes", twoMatches,
       [](Hand& hand) {
         hand.Swipe({1, 1}, {1, 0}, 2);
         hand.Swipe({5, 1}, {5, 0}, 2);
       }},
      {"two taps", twoRockets,
       [](Hand& hand) {
         hand.Tap({0, 2});
         hand.Tap({1, 0});
       }},
      {"the other thumb presses before the first has left", twoMatches,
       [](Hand& hand) {
         hand.Press({1, 1}, 1);
         hand.Frame();
         hand.MoveTo({1, 0}, 1);
         hand.Frame();
         hand.Press({5, 1}, 2);
         hand.Frames(3);
         hand.MoveTo({5, 0}, 2);
         hand.Frames(3);
         hand.Lift(2);
         hand.Frame();
       }},
      {"a finger that waits for its turn has gone on meanwhile", twoMatches,
       [](Hand& hand) {
         hand.Press({1, 1}, 1);
         hand.Frame();
         hand.Press({5, 1}, 2);
         hand.Frame();
         hand.MoveTo({1, 0}, 1);
         hand.MoveTo({5, 0}, 2);
         hand.Frame();
         hand.Lift(1);
         hand.Frames(3);
         hand.Lift(2);
         hand.Frame();
       }},
      {"a thumb rests beside the cells", twoMatches,
       [](Hand& hand) {
         PlayPastThumb(hand, {-2, 0});
       }},
      {"a thumb rests on a piece", twoMatches,
       [](Hand& hand) {
         PlayPastThumb(hand, {3, 1});
       }},
      {"a thumb rests on a bomb, and leaves",
       {"G R G B G Y G @", "R B R B Y P Y G"},
       [](Hand& hand) {
         PlayPastThumb(hand, {7, 1});
         hand.Lift(1);
       }},
  };
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    Touched game(one.rows);
    game.tuning.swipeAffectorSettings.minAffectorDuration = 0.2f;
    game.tuning.seekingMissleAffectorSettings.minAffectorDuration = 0.2f;
    one.play(game.hand());
    game.hand().Frames(15);
    EXPECT_EQ(game.moves(), 2);
    for (int number : {1, 2}) game.hand().TakeAway(number);
    game.Finish();
    game.ExpectNothingLeft();
  }
}

// If another piece comes to rest at the pressed place, only a finger that is still there picks it up.
TEST(PlayerInput, APieceCanBePressedJustBeforeItLands) {
  struct Case {
    const char* what;
    int framesBefore;  // for which the piece has fallen when it is pressed
    IntVector2 pressed;
    int moves;
  };
  for (const Case& one : {Case{"it lands under the finger", 6, {1, 1}, 1},
                          Case{"it was pressed on its way, and fell on", 1, {1, 2}, 0}}) {
    SCOPED_TRACE(one.what);
    TestGame game({"_ R _ _", "_ _ _ _", "G _ G B", "R B R Y"});
    game.level.GetSlot({1, 3})->chipType = ChipType::Chip;
    Hand hand(game.stage());
    hand.Frames(one.framesBefore + 8);
    ASSERT_TRUE(game.board().isAnySlotMoving());
    hand.Press(Vector2(one.pressed.x, one.pressed.y));
    hand.Frame();
    hand.MoveTo(Vector2(one.pressed.x, one.pressed.y - 1));
    hand.Frames(20);
    hand.Lift();
    hand.Frames(20);
    EXPECT_EQ(game.board().userMovesCount, one.moves);
  }
}

// Pieces that the preview has moved continue from where they are.
TEST(PlayerInput, APieceAndItsDiscoBallDoNotLeapWhenTheyAreLetGo) {
  for (bool isBallDragged : {true, false}) {
    Touched game({"G B G Y G", "B G % R Y", "Y Y G B B"});
    game.tuning.destroyActionSettings.duration = game.tuning.destroyActionGrowSettings.duration = 0.2f;
    const Vector2 ball{2, 1}, piece{3, 1};
    const Shown& one = game.ChipAt(2, 1).shown;
    const Shown& other = game.ChipAt(3, 1).shown;
    game.PressAndDrag(isBallDragged ? ball : piece, isBallDragged ? piece : ball);
    game.hand().Frames(60);
    const Vector3 ballBefore = one.localPosition + one.offset(),
                  pieceBefore = other.localPosition + other.offset();
    EXPECT_LT(glm::distance(ballBefore, pieceBefore), 0.6f) << "they have come together";
    game.hand().Lift();
    game.hand().Frame();
    EXPECT_LT(glm::distance(ballBefore, one.localPosition + one.offset()), 0.1f);
    EXPECT_LT(glm::distance(pieceBefore, other.localPosition + other.offset()), 0.1f);
    game.Finish();
    game.ExpectNothingLeft();
  }
}

TEST(PlayerInput, NoShuffleTakesTheOnlyMoveOutOfAHand) {
  TestGame game({"G R G B", "R B R Y"});
  Hand hand(game.stage());
  hand.Press({1, 1});
  hand.Frames(60);
  EXPECT_FALSE(game.board().isShufflingBoard);
  hand.MoveTo({1, 0});
  hand.Frame();
  hand.Lift();
  for (int i = 0; i < 60 && game.board().userMovesCount == 0; ++i) hand.Frame();
  EXPECT_EQ(game.board().userMovesCount, 1);
  EXPECT_EQ(game.board().gameStats.shuffles, 0);
}

TEST(PlayerInput, APressDuringACascadeChangesNothing) {
  std::vector<std::vector<std::string>> after;
  for (bool isTouched : {false, true}) {
    TestGame falling({"G P Y B @",  //
                      "P Y G B Y",  //
                      "R G Y P G",  //
                      "G R R Y P"});
    Hand hand(falling.stage());
    ASSERT_TRUE(falling.Swap({0, 1}, {0, 0}));  // the pieces above it fall
    hand.Frame();
    if (isTouched) {
      hand.Press({1, 0});  // a cell that has just become empty
      hand.Frames(2);
      hand.Press({2, 2}, 1);  // a piece that falls
      hand.Frame();
      hand.MoveTo({2, 3}, 1);
      hand.Frames(10);
      hand.Lift();
      hand.Lift(1);
    }
    falling.Settle(Hand::frameTime);
    EXPECT_EQ(falling.board().userMovesCount, 1);
    after.push_back(falling.Rows());
  }
  EXPECT_EQ(after[0], after[1]);
}

TEST(PlayerInput, ALockedPieceIsNoTarget) {
  Touched game(oneMatch);
  Lock lock{.isSlotGravitySuspended = true};
  lock.LockSlot(&game.At(1, 0));
  game.hand().Swipe({1, 1}, {1, 0});
  game.Finish();
  EXPECT_EQ(game.Rows(), Rows(oneMatch));
  EXPECT_EQ(game.moves(), 0);
  lock.UnlockAll();
  game.hand().Swipe({1, 1}, {1, 0});
  game.Finish();
  EXPECT_EQ(game.moves(), 1);
}

// Moves that are interrupted.

TEST(PlayerInput, ASwapThatIsRefusedWhenItIsLetGoGoesBack) {
  Touched game(oneMatch);
  game.PressAndDrag({1, 1}, {1, 0});
  Lock blast{.isSlotMatchingSuspended = true};
  blast.LockSlot(&game.At(1, 0));
  game.hand().Lift();
  game.Finish();
  EXPECT_EQ(game.Rows(), Rows(oneMatch));
  EXPECT_EQ(game.moves(), 0);
  blast.UnlockAll();
  game.ExpectNothingLeft();

  Touched disco({"G B G", "B % R", "G R G"});  // here nothing has been exchanged
  disco.PressAndDrag({1, 1}, {2, 1});
  blast.LockSlot(&disco.At(2, 1));
  disco.hand().Lift();
  disco.Finish();
  EXPECT_EQ(disco.Rows(), Rows({"G B G", "B % R", "G R G"}));
  blast.UnlockAll();
}

TEST(PlayerInput, PowerupsOfADiscoBallGoOffOnceWhenTheGameStopsListening) {
  struct Case {
    int frames;  // for which the preview has run
    bool isEnded;
    int moves;
  };
  for (const Case& one : {Case{1, false, 0}, Case{35, false, 1}, Case{120, false, 1}, Case{120, true, 0}}) {
    SCOPED_TRACE(one.frames);
    Touched game(
        {"G B G Y G . . .", "B G % @ Y . . @", "Y Y G B B . . ."});  // the powerup on the right stays
    game.PressAndDrag({2, 1}, {3, 1});
    game.hand().Frames(one.frames);
    game.board().isGameEnded = one.isEnded;
    game.board().ignoreEndConditions = true;
    game.board().isInteractionSuspended = true;
    game.Finish();
    EXPECT_EQ(game.moves(), one.moves);
    const bool isBallLeft = game.At(2, 1).chip() != nullptr;
    EXPECT_EQ(isBallLeft, one.frames == 1);
    for (const Slot* slot : game.board().sortedSlotsUpdateList) {
      if (!isBallLeft && slot->position.x < 7)
        EXPECT_FALSE(slot->chip() && slot->chip()->isPowerup()) << slot->position.ToString();
    }
    game.ExpectNothingLeft();
  }
}

TEST(PlayerInput, ADragTowardsWhatCannotMatchSoundsOnce) {
  Touched game({"G B G", "B % u", "G R G"});
  game.hand().Press({1, 1});
  game.hand().Frame();
  game.hand().MoveTo({2, 1});
  int sounds = 0;
  for (int i = 0; i < 10; ++i) {
    game.hand().Frame();
    sounds += game.Heard(SFXType::ChipSwap);
  }
  EXPECT_EQ(sounds, 1);
}

TEST(PlayerInput, ADisplacementThatIsNoNumberIsMended) {
  Log::Keep();
  Touched game(oneMatch);
  game.At(2, 0).positionIntegrator.currentPosition.x = std::nanf("");
  game.hand().Frame();
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
  game.ExpectNothingLeft();
  EXPECT_EQ(Log::Count(Log::Level::Error), 1);
}

TEST(PlayerInput, ATouchDestroysAPieceForAuthorsWhoAskForThat) {
  for (bool isAuthor : {false, true}) {
    Touched game({"R B", "G Y", "B P"});
    for (auto& cell : game.level.slots) cell.gravitySettings.down = true;
    game.tuning.playerInputSettings.tapToDestroy = true;
    game.params.isAuthorPlaying = isAuthor;
    game.hand().Press({0, 0});
    game.hand().Frames(60);  // held, while the others fall
    EXPECT_EQ(game.Rows(), isAuthor ? Rows({"_ B", "R Y", "G P"}) : Rows({"R B", "G Y", "B P"}));
    EXPECT_EQ(game.game().isInputActive, !isAuthor);
    game.hand().Lift();
    game.Finish();
    EXPECT_EQ(game.moves(), 0);
    game.ExpectNothingLeft();
  }
}

TEST(PlayerInput, PiecesAroundAFingerGiveWayAndComeBack) {
  Touched game({"G B G B G", "B G R G B", "G B G B G"});
  PlayerInputSettings& settings = game.tuning.playerInputSettings;
  settings.maxDistance = 1.5f;
  settings.maxDisplaceBck = -0.1f;
  settings.displacePull = 20;
  game.hand().Press({2, 1});
  game.hand().Frames(10);
  EXPECT_GT(game.At(3, 1).offsetPosition.x, 0.01f);
  EXPECT_LT(game.At(1, 1).offsetPosition.x, -0.01f);
  EXPECT_EQ(game.At(4, 1).offsetPosition, Vector3(0));
  game.hand().Lift();
  game.hand().Frame();
  game.ExpectNothingLeft();
}

}  // namespace
}  // namespace QvMatch3
