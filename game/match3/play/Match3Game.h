// Runs the game of one board: builds the board from its level, steps it, resolves moves and matches, counts
// goals and moves, and reports how the game ends.
//
//   Match3Game game(tuning, level, params, stage);
//   game.StartGame({.putBoosters = true});
//   while (...) game.OnFrame(1 / 60.0f);
//
// It uses no scene, no clock and no saved document, so a game can run anywhere. After each frame, `news`
// holds what it has to report. Its functions are spread over several files, one for each subject.
#pragma once

#include <vector>

#include "engine/steps/Runner.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/input/Finger.h"
#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/play/GameNews.h"
#include "game/match3/play/Match3GameParams.h"
#include "game/match3/play/Match3Goals.h"
#include "game/match3/play/PieceFactory.h"
#include "game/match3/play/SwapRequest.h"
#include "game/match3/player/HeuristicAIPlayer.h"

namespace QvMatch3 {

class PlayerInput;
class ShowPotentialMatchAction;
class ShowTutorialMaskAction;
struct DestroyMatchingIslandArguments;
struct StageState;

struct StartGameArguments {
  bool putBoosters = false;
};

// More moves, sold or given.
struct MovesOffer {
  struct Powerup {
    ChipType powerupType = ChipType::Bomb;
    int count = 1;

    FIELDS(powerupType, count)
  };
  int movesCount = 0;
  std::vector<Powerup> powerups;

  FIELDS(movesCount, powerups)
};

class Match3Game {
 public:
  // A move and its scores. At most one of the three pointers is set; if there is no move, all are null.
  struct PotentialMatch {
    ActionScore actionScore;
    const PowerupCombines::PowerupCombine* powerupCombine = nullptr;
    const PowerupActivations::PowerupActivation* powerupActivation = nullptr;
    const PotentialMatches::CompoundSlotsSet* potentialMatch = nullptr;
    ActionScore powerupCreatedScore;  // what the powerup that it creates could do next

    bool isActive() const { return powerupCombine || powerupActivation || potentialMatch; }
    int ScoreWithPowerupScore(int currentScoreFactor, int goalsFactor) const {
      return currentScoreFactor * actionScore.GoalsAndObstaclesScore(goalsFactor) +
             powerupCreatedScore.GoalsAndObstaclesScore(goalsFactor);
    }
  };

  const Match3Settings& tuning;
  const LevelDefinition& level;
  const Match3GameParams& initParams;
  StageState& stage;  // of the whole stage: its boards share it, and the moves that are left

  Match3Board board;
  PieceFactory pieces{*this};
  Match3Goals goals;
  HeuristicAIPlayer aiPlayer{*this};

  std::vector<GameNews> news;  // from the last frame, and from calls made before it

  bool gameStarted = false;
  PlayerInput* input;          // turns fingers into moves
  bool isInputActive = false;  // a finger holds a piece, or its move is about to be made
  std::vector<MovesOffer> moveOffersBought;
  ShowTutorialMaskAction* tutorialAction = nullptr;  // the tutorial that is being shown
  ShowPotentialMatchAction* showMatchAction;         // the board's only hint

  bool isTakenAsWon = false;  // by an author: acts as if all goals were reached and the board at rest

  // For a board that shows its own banner for a win: whether the banner has appeared, and whether
  // it has finished.
  bool isWellDoneShown = false, isWellDoneShownDone = false;

  // Whether the player has watched a video to get moves on this board. The rules don't read these.
  bool isWatchVideoForMoves = false;      // when no move was left
  bool isWatchVideoForFreeMoves = false;  // offered beside the board

  // All arguments must live as long as the game. The constructor builds the board.
  Match3Game(const Match3Settings& tuning, const LevelDefinition& level, const Match3GameParams& params,
             StageState& stage);
  Match3Game(const Match3Game&) = delete;
  ~Match3Game();

  // The course of a game (Match3Game.cpp).

  void StartGame(const StartGameArguments& arguments);
  void OnFrame(float frameTime, const Fingers& fingers = {});
  void StepSymulation(float deltaTime, int iteration);

  void SuspendGame() { board.isUpdateSuspended = true; }
  void ResumeGame() { board.isUpdateSuspended = false; }
  void SuspendGameSounds() { board.isGameSoundsSuspended = true; }
  void QuitGame() { board.isGameEnded = board.isInteractionSuspended = true; }
  void ContinueGameAfterOffer(const MovesOffer& offer);
  void AddMoves(int count);  // also after the last move was used

  bool isUserInteractionSuspended() const;
  bool isOutOfMoves() const;
  bool isConveyorMoving() const;
  bool isTutorialActive() const { return tutorialAction; }
  bool isHudEnabled() const { return !initParams.isHudDissabled; }
  int TotalSlotsGoalsRemainingCount();  // includes the cells that falling pickups have yet to fall

  Slot* GetSlot(IntVector2 position) const { return board.GetSlot(position); }
  int RandomRange(int min, int max) { return board.RandomRange(min, max); }
  float RandomRange(float min, float max) { return board.RandomRange(min, max); }

  // Whether a generator should avoid making a match, and whether it should do so as strictly as possible. The
  // first function may draw from the board's random source.
  bool IsPreventAutomatedMachesIfPossible();
  bool strictAsPossibleToprevent() const;

  // Sounds, effects and other messages (GameNews.h).

  void Play(SFXType sound, int variationIndex = 0);
  void CreateParticles(Vector3 localPosition, const ParticlesKind& kind, int64_t follows = 0,
                       float rotation = 0);
  void ShakeCamera(const GeneralSettings::CameraShakeSettings& shake);
  void Tell(const ScreenNews& news);

  LightingBolt& CreateLightingBolt(LightingBolt::Kind kind, Slot& start, Slot& end);
  void RemoveFromGame(LightingBolt* bolt);  // may be null, or removed already

  // Actions. Make creates an action, which places its locks. Start also adds it to the queue, where it starts
  // and runs for the first time before Start returns.

  template <class Action>
  Action& Make(const typename Action::Params& params) {
    return *board.arena.NewUntilRest<Action>(*this, params);
  }
  template <class Action>
  Action& Start(const typename Action::Params& params) {
    Action& action = Make<Action>(params);
    board.actionManager.AddAction(action);
    return action;
  }

  // Places and areas (Areas.cpp). Each function that returns an area reuses the list of the call before.

  Vector3 LocalPositionOfCenter(IntVector2 position) const { return board.LocalPositionOfCenter(position); }
  Vector3 PanelPosition() const;  // where collected things fly to, as far as the rules know
  IntVector2 BoardPositionFromLocalPosition(Vector3 place) const;
  IntVector2 BoardPositionFromLocalPositionRound(Vector3 place) const;
  IntVector2 ClosestBoardPositionFromLocalPosition(Vector3 place) const;
  Slot* FirstSlotOnDirection(IntVector2 position, IntVector2 direction) const;
  Slot* LastSlotOnDirection(Slot* origin, IntVector2 direction) const;
  int SlotsDistanceToEndOfBoard(IntVector2 position, IntVector2 direction) const;

  const std::vector<Slot*>& GetArea(IntVector2 centre, int maxRadius);
  const std::vector<Slot*>& GetCross(IntVector2 centre, int radius);
  const std::vector<Slot*>& GetCrossArea(IntVector2 centre, int maxRadius);
  const std::vector<Slot*>& GetBombArea(IntVector2 centre, int maxRadius);
  const std::vector<Slot*>& GetSeekingMissleArea(IntVector2 centre);
  const std::vector<Slot*>& GetHorizontalLine(IntVector2 centre);
  const std::vector<Slot*>& GetVerticalLine(IntVector2 centre);
  const std::vector<Slot*>& GetAllPlayingSlots();
  const std::vector<Slot*>& GetAreaOfEffect(ChipType chipType, IntVector2 centre);
  int SeekingMissleCrossRadius() const;

  // The returned list is valid until the next call.
  const std::vector<Slot*>& SlotsInDiscoBallDestroy(ItemColor itemColor, bool replaceWithBombs);
  ItemColor BestItemColorForDiscoBomb(bool replaceWithBombs) const;

  // Pushes the displayed contents of one ring of slots away from the centre. They swing back by themselves.
  void AffectOuterCircleWithExplosion(IntVector2 centre, int radius, float shockWaveOffset);

  // Moves (Moves.cpp).

  bool CanSwitchSlots(IntVector2 pos1, IntVector2 pos2) const;
  bool TrySwitchSlots(const SwitchSlotsArguments& arguments);
  bool TrySwitchSlots(IntVector2 pos1, IntVector2 pos2, bool instant);
  void TryShowSwitchNotPossible(IntVector2 pos1, IntVector2 pos2);
  void TapOnSlot(IntVector2 position, SwapParams* swapParams);
  void OnUserMadeMove();

  void ProcessMatches(Matches& matches, SwapParams* swapParams);
  bool ProcessIsland(Island& island, SwapParams* swapParams);
  void FinishDestroySlots(const DestroyMatchingIslandArguments& arguments);

  void AddLockToAllSlots(Lock& lock);
  void RemoveLockFromAllSlots(Lock& lock);
  void ClearSlotLocks();

  // Called by actions, pieces and blockers (Moves.cpp).

  CollectItemsGoal* GetActiveGoal(const ChipTypeDef& what) { return goals.GetActiveGoal(what); }
  void AddToGoalAtStart(const ChipTypeDef& what, int count);  // counts things that are there at the start
  void OnPickupGoal(CollectItemsGoal* goal, const SlotDestroyParams* destroyParams);
  void OnScoreAdded(int score) { board.userScore += score; }
  void OnCollectCoin() { ++board.currentCoins; }
  void OnCollectedMoreMoves(int count);

  void TryHighlightGoals();
  void HighlightAllGoals();

  // Choosing a move to show (MoveSelection.cpp). The returned moves are valid until
  // the board searches for moves again.

  bool IsBetter(const PotentialMatch& a, const PotentialMatch& b) const;  // whether b is the better one
  const std::vector<PotentialMatch>& FillPotentialMatchesWithScore(bool addPowerupCombines,
                                                                   bool addPowerupActivations,
                                                                   bool onlyBestPowerups);
  PotentialMatch GetBestPotentialMatch(const std::vector<PotentialMatch>& list) const;
  PotentialMatch GetMatchingPotentialMatchAction();
  PotentialMatch MoveForHint();  // chosen as the level prefers

  // Sequences over the whole board (BoardAnimations.cpp).

  void ShuffleBoard();
  void StartWinAnimation(int64_t baseStageWonCoins);
  void TapDuringWinAnimation();  // ends it
  bool isWinAnimationDone() const { return isWinAnimationDone_; }
  int64_t additionalCoins() const { return additionalCoins_; }  // of the powerups that the win sets off
  static int CoinsPerChipType(ChipType chipType, int coinsPerPowerup);

  // Tutorials and boosters (Tutorials.cpp).

  void UpdateTutorialMatches(bool isBoardSettled);
  void PutBoosters(const StartGameArguments& arguments);
  bool CanHammer(bool isPowerHammer, const Slot& target) const;  // whether the hammer would have an effect
  void PlaceHammer(bool isPowerHammer, Slot& target);            // a hammer that the player has aimed
  void KeepHammer(bool isPowerHammer);                           // gives back a hammer that hit nothing
  void SetPowerupSelectionActive(bool isActive);                 // no hint is shown while the player aims

 private:
  // The course.
  size_t toldNews_ = 0;  // how many entries the last frame left in `news`
  int movesSettledCount_ = 0;
  int64_t lastBolt_ = 0;
  const Fingers* fingers_ = nullptr;  // of the current frame
  Runner animationEnum_;

  void Step(float frameTime, const Fingers& fingers);
  bool UpdateBelts(float deltaTime);
  template <class Test>
  bool AnyBelt(Test test) const;
  bool IsBeltLeft() const;
  void RefreshMoves();
  bool HasMove() const;
  void CheckEndGameConditions();
  void EndGame(bool isWin);
  void OnMoveSettled();
  void TryShowHint();
  void ReuseMemory();

  // Lists that the area functions return.
  std::vector<Slot*> affectingList_, discoBallSlots_;

  Vector2 CellsFromLowerLeft(Vector3 place) const;
  template <class Test>
  const std::vector<Slot*>& Affected(IntVector2 from, IntVector2 to, Test test);

  // Matches.
  void HitNeighbours(const std::vector<Slot*>& slots, SlotDestroyParams& params);
  template <class Test>
  void WobbleChips(Test test);

  // Choosing a move.
  std::vector<PotentialMatch> potentialMatchesList_;

  // Sequences.
  Runner shuffleBoardAnimation_;
  bool isWinAnimationDone_ = false;
  int64_t additionalCoins_ = 0;

  Steps DoShuffleBoardAnimation();
  Steps ScalePieces(float from, float to);
  void Recolour(bool generateFlowerChips);
  Steps DoWinAnimation();
  Steps WaitForOwnBanner();
  void EndWinAnimation();

  // Tutorials.
  StartGameArguments startGameArguments_;
  std::vector<bool> startedTutorials_;
  bool hasPutBoosters_ = false;

  void TryStartTutorial();
  void OnTutorialEnd();
  bool HasTutorialAhead() const;
  void PutBoostersAfterTutorials();
};

}  // namespace QvMatch3
