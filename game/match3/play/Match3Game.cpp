#include "game/match3/play/Match3Game.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/match3/actions/PlacePowerupAction.h"
#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "game/match3/actions/ShowTutorialMaskAction.h"
#include "game/match3/input/PlayerInput.h"
#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/ConveyorBeltBoardComponent.h"
#include "game/match3/play/BoardBuilder.h"
#include "game/match3/play/BoardCheck.h"
#include "game/match3/play/StageState.h"

namespace QvMatch3 {

Match3Game::Match3Game(const Match3Settings& tuning, const LevelDefinition& level,
                       const Match3GameParams& params, StageState& stage)
    : tuning(tuning), level(level), initParams(params), stage(stage), board(tuning) {
  showMatchAction = board.arena.New<ShowPotentialMatchAction>(*this);
  board.randomProvider->SetSeed(params.randomSeed);
  board.otherRandomProvider.SetSeed(~params.randomSeed);  // otherwise both would draw the same numbers
  board.gameStats.initialSeed = params.randomSeed;
  CreateBoard(*this);
  input = board.arena.New<PlayerInput>(*this);
  goals.Init(level, *this);
}

Match3Game::~Match3Game() = default;

void Match3Game::StartGame(const StartGameArguments& arguments) {
  gameStarted = true;
  startGameArguments_ = arguments;
  UpdateTutorialMatches(true);
  PutBoostersAfterTutorials();  // even if the player can't move yet
}

void Match3Game::ContinueGameAfterOffer(const MovesOffer& offer) {
  AddMoves(offer.movesCount);
  moveOffersBought.push_back(offer);

  float delay = 0;
  for (const MovesOffer::Powerup& powerup : offer.powerups) {
    for (int i = 0; i < powerup.count; ++i) {
      Start<PlacePowerupAction>(
          {.powerup = powerup.powerupType, .initialDelay = delay, .internalAnimation = true});
      delay += tuning.boosterPlaceDelay;
    }
  }
  Tell({ScreenNews::PowerupsRefreshed});
}

void Match3Game::AddMoves(int count) {
  board.isGameEnded = board.isInteractionSuspended = false;
  board.additionalMoves += count;
}

template <class Test>
bool Match3Game::AnyBelt(Test test) const {
  return std::ranges::any_of(board.boardComponents, [&](const BoardComponent* component) {
    auto* belt = dynamic_cast<const ConveyorBeltBoardComponent*>(component);
    return belt && test(*belt);
  });
}

// Each frame.

void Match3Game::OnFrame(float frameTime, const Fingers& fingers) {
  news.erase(news.begin(), news.begin() + static_cast<std::ptrdiff_t>(std::min(toldNews_, news.size())));
  Step(frameTime, fingers);
  toldNews_ = news.size();
}

void Match3Game::Step(float frameTime, const Fingers& fingers) {
  fingers_ = &fingers;
  board.currentFrameTime = frameTime;
  if (!gameStarted || board.isUpdateSuspended) {
    animationEnum_.Advance(frameTime);
    return;
  }
  for (int i = 0; i < std::max(1, initParams.iterations) && (i == 0 || !board.isGameEnded); ++i) {
    StepSymulation(frameTime * initParams.timeScale, i);
#if __has_feature(address_sanitizer)
    StopIfBroken(*this);
#endif
  }
}

void Match3Game::StepSymulation(float deltaTime, int iteration) {
  animationEnum_.Advance(board.currentFrameTime);
  board.matchCounter.Update(deltaTime);
  if (board.isShufflingBoard) {
    shuffleBoardAnimation_.Advance(board.currentFrameTime);
    return;
  }

  if (iteration == 0 && (isHudEnabled() || !initParams.isAIPlayer)) {
    input->DoUpdate(*fingers_);
    isInputActive = input->isActive();
  }

  board.currentTime += deltaTime;
  board.currentDeltaTime = deltaTime;
  board.actionManager.OnUpdate(deltaTime);
  board.nonChangeStateActionMenager.OnUpdate(deltaTime);
  for (Slot* slot : board.sortedSlotsUpdateList) slot->OnUpdate(deltaTime);

  Matches& matches = board.findMatches.FindAllMatches();
  if (!tuning.generalSettings.waitTillBoardStopsForMatches || !board.isAnySlotMoving())
    ProcessMatches(matches, nullptr);
  board.currentMatchesCount = matches.MatchesCount();

  const bool isConveyorDue = UpdateBelts(deltaTime);
  CheckEndGameConditions();

  // Possible moves matter only on a board at rest.
  const bool isAtRest = board.isBoardFullySettled() && !isConveyorMoving();
  if (isAtRest) RefreshMoves();
  const bool isOver = board.isGameEnded || board.isEndConditionReached;
  if (isAtRest && !isInputActive && !isOver && !HasMove() && !IsBeltLeft()) {
    ShuffleBoard();
    ++board.currentFrameIndex;
    return;
  }

  const bool isAnyLocked = std::ranges::any_of(board.sortedSlotsUpdateList, &Slot::LockCount);
  board.isBoardSettled = isAtRest && !isConveyorDue && !isAnyLocked;
  if (board.isBoardSettled) ReuseMemory();  // before the next move, which may come in this very step
  if (board.isBoardSettled && board.lastSettledMove < board.userMovesCount) {
    board.lastSettledMove = board.userMovesCount;
    OnMoveSettled();
  }
  UpdateTutorialMatches(board.isBoardSettled && !board.isGameEnded);

  if (initParams.isAIPlayer) {
    if (board.isBoardSettled && !board.isGameEnded && !isUserInteractionSuspended()) aiPlayer.FindBestMove();
  } else if (isAtRest) {
    TryShowHint();
  }
  ++board.currentFrameIndex;
}

// Returns whether a belt still has to shift for the last move.
bool Match3Game::UpdateBelts(float deltaTime) {
  bool isConveyorDue = false;
  board.isAnyConveyorMoveSuspended = isInputActive;
  for (BoardComponent* component : board.boardComponents) {
    auto* belt = dynamic_cast<ConveyorBeltBoardComponent*>(component);
    if (!belt) continue;
    board.moveCountWhenConveyorTookAction =
        std::max(board.moveCountWhenConveyorTookAction, belt->lastMoveConveyorTookAction());
    if (belt->IsMoveConveyorSuspended()) {
      board.isAnyConveyorMoveSuspended = true;
      break;
    }
    isConveyorDue |= belt->needsToActivateConveyor();
  }

  const bool wasMoving = isConveyorMoving();
  for (BoardComponent* component : board.boardComponents) component->Update(deltaTime);
  board.burriedElements->Update(deltaTime);
  if (wasMoving && !isConveyorMoving()) {  // pieces that it brought together match in the next step
    board.currentMatchesCount = board.findMatches.FindAllMatches().MatchesCount();
  }
  return isConveyorDue;
}

void Match3Game::RefreshMoves() {
  board.potentialMatches.FindPotentialMatches(*this);
  board.powerupCombines.Fill(*this);
  board.powerupActivations.Fill(*this);
}

bool Match3Game::HasMove() const {
  return board.potentialMatches.MatchesCount() > 0 || !board.powerupCombines.combines.empty() ||
         !board.powerupActivations.powerups.empty();
}

// Reuses the memory of things that have left the game, unless an action, a hint or a finger may still
// refer to them.
void Match3Game::ReuseMemory() {
  if (board.nonChangeStateActionMenager.ActionCount() == 0 && board.actionManager.ActionCount() == 0 &&
      !isInputActive)
    board.arena.Reuse();
}

// The end.

void Match3Game::CheckEndGameConditions() {
  if (board.ignoreEndConditions) return;
  const bool isWon = isTakenAsWon || goals.isAllGoalsComplete();
  if (!isWon && !isOutOfMoves()) {
    if (!board.isGameEnded && std::exchange(board.isEndConditionReached, false))
      board.isInteractionSuspended = false;
    return;
  }
  board.isInteractionSuspended = board.isEndConditionReached = true;
  if (board.isGameEnded || !(isTakenAsWon || board.isBoardFullySettled())) return;
  if (isWon || !IsBeltLeft()) EndGame(isWon);
}

// Whether a belt is moving, or still has to shift for the last move. The pieces that it brings together may
// still win the game, or give the player a move where there was none.
bool Match3Game::IsBeltLeft() const {
  return AnyBelt([](const ConveyorBeltBoardComponent& belt) {
    return belt.isMoving() || belt.needsToActivateConveyor();
  });
}

void Match3Game::EndGame(bool isWin) {
  if (initParams.isAIPlayer && !isWin) {
    board.isInteractionSuspended = board.isEndConditionReached = false;
    board.additionalMoves += 10;
    return;
  }
  board.isGameEnded = board.isInteractionSuspended = true;
  if (isWin) Log::Info("MOVES ", board.userMovesCount);
  news.push_back(GameEndNews{isWin ? GameEndNews::Won : GameEndNews::OutOfMoves});
}

void Match3Game::OnMoveSettled() {
  if (initParams.isAIPlayer) return;  // all of this is only for people
  if (++movesSettledCount_ % 2 == 0) TryHighlightGoals();
  if (stage.MovesRemaining() < 4) {
    PotentialMatch best = GetBestPotentialMatch(FillPotentialMatchesWithScore(true, true, false));
    if (!best.isActive() || best.actionScore.goalsCount < TotalSlotsGoalsRemainingCount())
      return Tell({ScreenNews::PointAtPowerups});
  }
  Tell({ScreenNews::PowerupsRefreshed});
}

int Match3Game::TotalSlotsGoalsRemainingCount() {
  const int far = std::max(board.size.x, board.size.y);
  int sum = 0;
  for (const CollectItemsGoal& goal : goals.goals) {
    int remaining = goal.RemainingCount();
    if (goal.config.chipType != ChipType::FallingGingerbreadMan) {
      sum += remaining;
      continue;
    }
    if (remaining <= 0) continue;
    for (const Slot* from : board.sortedSlotsUpdateList) {
      if (!from->chip() || !from->chip()->isFallingPickupElement()) continue;
      remaining = std::max(0, remaining - 1);
      int steps = 0;
      for (const Slot* at = from; at && steps < far; at = at->NextSlotToPushToWithoutSandflow()) ++steps;
      sum += std::max(steps - 1, 0);
    }
    sum += far * remaining;  // of those that are not on the board yet
  }
  return sum;
}

// Questions.

bool Match3Game::isUserInteractionSuspended() const {
  return board.isInteractionSuspended || board.isTutorialBetweenMoves ||
         board.isInteractionSuspendedBecausePowerupAnimation() ||
         board.bubblesBoardComponent->isWaitingForBubblesToBurst();
}

bool Match3Game::isOutOfMoves() const {
  return stage.MovesRemaining() <= 0;
}

bool Match3Game::isConveyorMoving() const {
  return AnyBelt([](const ConveyorBeltBoardComponent& belt) { return belt.isMoving(); });
}

bool Match3Game::IsPreventAutomatedMachesIfPossible() {
  if (board.isGameEnded) return true;
  if (!level.isPreventingGeneratorChipMatching && !tuning.generalSettings.preventAutomatchesIfPossible)
    return false;
  return !level.useChanceToNotPreventChipMatching ||
         level.chanceToNotPreventChipMatching >= static_cast<float>(RandomRange(0, 100));
}

bool Match3Game::strictAsPossibleToprevent() const {
  return level.isPreventingGeneratorChipMatching || tuning.generalSettings.strictAsPossibleToPrevent;
}

// News.

void Match3Game::Play(SFXType sound, int variationIndex) {
  if (isHudEnabled() && !board.isGameSoundsSuspended) news.push_back(SoundNews{sound, variationIndex});
}

void Match3Game::CreateParticles(Vector3 localPosition, const ParticlesKind& kind, int64_t follows,
                                 float rotation) {
  if (isHudEnabled() && !initParams.disableParticles)
    news.push_back(EffectNews{kind, localPosition, follows, rotation});
}

void Match3Game::ShakeCamera(const GeneralSettings::CameraShakeSettings& shake) {
  if (!isHudEnabled() || tuning.generalSettings.shakeScale <= 0) return;
  CameraShakeNews scaled{shake};
  scaled.shake.magnitude *= tuning.generalSettings.shakeScale;
  news.push_back(scaled);
}

void Match3Game::Tell(const ScreenNews& what) {
  if (isHudEnabled()) news.push_back(what);
}

LightingBolt& Match3Game::CreateLightingBolt(LightingBolt::Kind kind, Slot& start, Slot& end) {
  auto& bolt = *board.arena.New<LightingBolt>();
  bolt = {.number = ++lastBolt_,
          .kind = kind,
          .startSlot = &start,
          .endSlot = &end,
          .startSlotPosition = start.position,
          .endSlotPosition = end.position,
          .startPosition = start.localPositionOfCenter(),
          .endPosition = end.localPositionOfCenter()};
  board.bolts.push_back(&bolt);
  return bolt;
}

void Match3Game::RemoveFromGame(LightingBolt* bolt) {
  if (!bolt || !bolt->number) return;
  bolt->number = 0;
  std::erase(board.bolts, bolt);
  board.arena.LetGo(bolt);
}

}  // namespace QvMatch3
