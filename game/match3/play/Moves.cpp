// Handles one move and everything that a match sets off: whether a swap or a tap is accepted, what a matched
// island becomes, how its neighbours react, and what is collected.
#include <algorithm>

#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/actions/CreatePowerupAction.h"
#include "game/match3/actions/HoldActions.h"
#include "game/match3/actions/ShowSwapNotPossibleAction.h"
#include "game/match3/actions/SwapActions.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/play/StageState.h"

namespace QvMatch3 {

// Swaps.

bool Match3Game::TrySwitchSlots(IntVector2 pos1, IntVector2 pos2, bool instant) {
  return TrySwitchSlots({.pos1 = pos1, .pos2 = pos2, .instant = instant});
}

bool Match3Game::CanSwitchSlots(IntVector2 pos1, IntVector2 pos2) const {
  const Slot* from = GetSlot(pos1);
  const Slot* to = GetSlot(pos2);
  auto isHeld = [](const Slot& slot) {
    return slot.isSlotMatchingSuspended() || slot.isSlotGravitySuspended();
  };
  return from && to && !isHeld(*from) && !isHeld(*to) && !from->isSlotSwipingSuspended() &&
         !to->isSlotSwapSuspended() && !from->isSlotSwipingSuspendedForSlot(*to) &&
         !from->isSwipeSuspendedTo(*to);
}

bool Match3Game::TrySwitchSlots(const SwitchSlotsArguments& arguments) {
  Slot* from = GetSlot(arguments.pos1);
  Slot* to = GetSlot(arguments.pos2);
  if (isUserInteractionSuspended() || !from) return false;
  if (!CanSwitchSlots(arguments.pos1, arguments.pos2)) {
    TryShowSwitchNotPossible(arguments.pos1, arguments.pos2);
    return false;
  }

  PowerupList pieces;
  pieces.Add(from->chip());
  pieces.Add(to->chip());
  GameStats& stats = board.gameStats;
  GameStats::MoveType type = GameStats::MoveType::Match;
  if (pieces.isMixingPowerups()) {
    type = GameStats::MoveType::PowerupMix;
    ++stats.powerupsMixed;
  } else if (pieces.isActivatingPowerup()) {
    type = GameStats::MoveType::PowerupActivation;
    ++stats.powerupsUsedBySwipe;
  }
  stats.moves.push_back({arguments.pos1, arguments.pos2, type, board.currentFrameIndex});
  board.matchCounter.OnUserMadeMove();
  Start<SwapToMatchAction>({from, to, arguments});
  return true;
}

void Match3Game::TryShowSwitchNotPossible(IntVector2 pos1, IntVector2 pos2) {
  Slot* from = GetSlot(pos1);
  if (!from || from->isSlotMatchingSuspended() || from->isSlotGravitySuspended() ||
      from->isSlotSwipingSuspended())
    return;
  const Slot* to = GetSlot(pos2);
  Start<ShowSwapNotPossibleAction>(
      {.slot1 = from, .positionToMoveSlot1 = pos2, .wobble = to && to->isSlotGravitySuspendedByComponent()});
}

// Taps.

void Match3Game::TapOnSlot(IntVector2 position, SwapParams* swapParams) {
  Slot* slot = GetSlot(position);
  if (isUserInteractionSuspended() || !slot || !slot->chip() || slot->isTapToActivateSuspended()) return;

  board.gameStats.moves.push_back(
      {position, position, GameStats::MoveType::PowerupTap, board.currentFrameIndex});
  board.gameStats.powerupsUsedByTap += slot->chip()->isPowerup();
  if (!slot->chip()->canBeTappedToActivate()) return;

  auto& params = *board.arena.NewUntilRest<SlotDestroyParams>();
  params.isFromTap = true;
  params.swapParams = swapParams;
  slot->OnDestroySlot(params);  // the piece then reports the move
}

void Match3Game::OnUserMadeMove() {
  ++board.userMovesCount;
  board.lastTimeWhenUserMadeMove = board.currentTime;
  board.ResetMatchesInBoard();

  const int left = stage.MovesRemaining();
  if (left == 15 || left == 10 || left == 5) HighlightAllGoals();
  board.bubblesBoardComponent->OnUserMadeMove();

  const bool isWarning = left == 5 || (board.hasMoreMoves && (left == 1 || left == 2 || left == 3));
  if (isWarning) Tell({.kind = ScreenNews::MovesLeft, .count = left});
}

// Matches.

void Match3Game::ProcessMatches(Matches& matches, SwapParams* swapParams) {
  bool isAnyDestroyed = false;
  for (Island* island : matches.islands) isAnyDestroyed |= ProcessIsland(*island, swapParams);
  if (!isAnyDestroyed) return;
  board.ApplySlotGravityForAllSlots();
  board.matchCounter.timeLeft = Match3Board::TimedCounter::duration;
  ++board.matchCounter.eventCount;
}

namespace {

// A piece that still falls next to the match may make it larger.
bool IsWaitingForNeighbour(const Match3Board& board, const std::vector<Slot*>& slots) {
  return std::ranges::any_of(slots, [&](Slot* slot) {
    return std::ranges::any_of(slot->neigbourSlots(), [&](const Slot* neighbour) {
      return neighbour->chip() && neighbour->chip()->isSlotMatchingSuspended() &&
             !board.findMatches.matches().GetIsland(neighbour->position);
    });
  });
}

// The slot for the new powerup: where the player moved a piece to, or else where the last piece arrived.
Slot* SlotForPowerup(const Match3Board& board, const Island& island, const SwapParams* swapParams) {
  if (swapParams) {
    for (IntVector2 cell : {swapParams->swipeToPosition, swapParams->startPosition}) {
      if (island.ContainsPosition(cell)) return board.GetSlot(cell);
    }
  }
  return *std::ranges::max_element(island.slotsList, {}, &Slot::lastMoveFrameIndex);
}

}  // namespace

bool Match3Game::ProcessIsland(Island& island, SwapParams* swapParams) {
  const std::vector<Slot*> slots = island.allSlots();
  const bool isAtOnce = swapParams;
  if (!island.isFromSwap) swapParams = nullptr;  // the swap didn't cause this match
  if (!island.isFromSwap && IsWaitingForNeighbour(board, slots)) return false;

  auto& params = *board.arena.NewUntilRest<SlotDestroyParams>();
  params.matchIsland = slots;
  params.isFromSwap = island.isFromSwap;
  params.swapParams = swapParams;
  params.isHavingCarpet = std::ranges::any_of(slots, &Slot::canCarpetSpreadFromHere);

  Slot* slotForPowerup = nullptr;
  const ChipType powerup = island.powerupToCreate();
  if (powerup != ChipType::Unknown &&
      std::ranges::none_of(slots, &Slot::isCreatePowerupWithThisSlotSuspended)) {
    slotForPowerup = SlotForPowerup(board, island, swapParams);
    if (slotForPowerup && slotForPowerup->isPowerupReplacementSuspended()) slotForPowerup = nullptr;
  }
  params.isCreatingPowerupFromThisMatch = slotForPowerup;

  DestroyMatchingIslandArguments arguments{.allSlots = slots,
                                           .slotDestroyParams = &params,
                                           .slotWherePowerupIsCreated = slotForPowerup,
                                           .powerupToCreate = powerup,
                                           .matchComboIndex = board.matchCounter.eventCount};
  if (swapParams) {
    for (IntVector2 cell : {swapParams->startPosition, swapParams->swipeToPosition}) {
      if (!island.ContainsPosition(cell)) continue;
      if (auto* shown = swapParams->affectorExport->GetInputAffectorForSlot(GetSlot(cell)))
        arguments.boltCollection.bolts = std::exchange(shown->bolts, {});
      break;
    }
  }
  if (isAtOnce) {
    FinishDestroySlots(arguments);
    return true;
  }

  // A match in a cascade stays visible for a moment before it is destroyed.
  const bool isAffectingNeighbours = Slot::HasNeighboursAffectedByMatchingSlots(slots);
  const bool isBlinking = tuning.destroyIslandBlinkSettings.useBlink;
  if (!slotForPowerup && isAffectingNeighbours && isBlinking) {
    Start<DestroyMatchingIslandBlinkAction>(arguments);
  } else if (slotForPowerup || isAffectingNeighbours ||
             tuning.swipeAffectorSettings.autoMatchesProduceLighting) {
    Start<DestroyMatchingIslandAction>(arguments);
  } else if (isBlinking) {
    Start<DestroyMatchingIslandBlinkAction>(arguments);
  } else {
    FinishDestroySlots(arguments);
  }
  return true;
}

void Match3Game::FinishDestroySlots(const DestroyMatchingIslandArguments& arguments) {
  SlotDestroyParams& params = *arguments.slotDestroyParams;
  const std::vector<Slot*>& slots = arguments.allSlots;
  const bool isForGoal = std::ranges::any_of(
      slots, [](Slot* slot) { return slot->chip() && slot->chip()->isPartOfActiveGoal(); });
  if (!params.isCreatingPowerupFromThisMatch && !isForGoal)
    Play(SFXType::PlainMatch, arguments.matchComboIndex);
  CollectPointsAction::OnIslandDestroy(*this, arguments);
  for (Slot* slot : slots) slot->OnDestroySlot(params);
  board.AddMatch();
  HitNeighbours(slots, params);

  BoltCollection bolts = arguments.boltCollection;
  if (params.isCreatingPowerupFromThisMatch) {
    CreatePowerupAction::Params creation{
        .positionWherePowerupWillBeCreated = arguments.slotWherePowerupIsCreated->position,
        .powerupToCreate = arguments.powerupToCreate};
    for (Chip* chip : params.chipsAvailableForPowerupCreateAnimation) {
      LightingBolt* bolt = bolts.GetBoltEndingOnSlot(chip->lastConnectedSlot);
      bolts.AddUsedBolt(bolt);
      creation.chipsToMove.push_back({chip, bolt});
    }
    Start<CreatePowerupAction>(creation);
  }
  bolts.Clear(*this);

  GameStats& stats = board.gameStats;
  ++(params.swapParams ? stats.matchesFromUser : stats.matchesFromInertion);
  if (params.isCreatingPowerupFromThisMatch)
    ++(params.swapParams ? stats.powerupsCreatedFromUser : stats.powerupsCreatedFromInertion);
}

// Each neighbour is hit once, by the first slot next to it.
void Match3Game::HitNeighbours(const std::vector<Slot*>& slots, SlotDestroyParams& params) {
  if (params.isNeigbourDestroySuspended) return;
  struct Hit {
    Slot* by;
    Slot* neighbour;
  };
  std::vector<Hit> hits;
  for (Slot* slot : slots) {
    if (params.IsNeigborDestraySuspended(*slot)) continue;
    for (Slot* neighbour : slot->neigbourSlots()) {
      if (!Contains(slots, neighbour) && std::ranges::find(hits, neighbour, &Hit::neighbour) == hits.end())
        hits.push_back({slot, neighbour});
    }
  }
  for (const Hit& hit : hits) hit.neighbour->OnDestroyNeighbourSlot(*hit.by, params);
}

// Locks on the whole board.

void Match3Game::AddLockToAllSlots(Lock& lock) {
  lock.LockSlots(board.sortedSlotsUpdateList);
}

void Match3Game::RemoveLockFromAllSlots(Lock& lock) {
  for (Slot* slot : board.sortedSlotsUpdateList) lock.Unlock(slot);
}

void Match3Game::ClearSlotLocks() {
  for (Slot* slot : board.sortedSlotsUpdateList) slot->ClearLocks();
}

// What was collected.

void Match3Game::AddToGoalAtStart(const ChipTypeDef& what, int count) {
  goals.GetChipTypeCounter(what).countAtStart += count;
}

void Match3Game::OnPickupGoal(CollectItemsGoal* goal, const SlotDestroyParams* destroyParams) {
  if (!goal || goal->IsComplete()) return;
  GameStats& stats = board.gameStats;
  ++(!destroyParams               ? stats.goalsFromInertion
     : destroyParams->isHitByBomb ? stats.goalsFromPowerups
     : destroyParams->isFromSwap  ? stats.goalsFromUserMatches
                                  : stats.goalsFromInertion);
  goals.OnPickupGoal(goal);
  Tell({.kind = goal->IsComplete() ? ScreenNews::GoalCompleted : ScreenNews::GoalCollected, .goal = goal});
  Play(SFXType::CollectGoal);
  if (!goal->IsComplete()) return;

  Play(SFXType::GoalsComplete);
  HighlightAllGoals();
  if (goal->config.chipType != ChipType::Chip) return;
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    const Chip* chip = slot->chip();
    if (chip && goal->IsPartOfGoal(chip->goalKey()))
      CreateParticles(chip->shown.localPosition, {PositionType::OnUIGoalCollected});  // the pieces stay
  }
}

void Match3Game::OnCollectedMoreMoves(int count) {
  board.collectedAdditionalMoves += count;
  if (count > 0) Play(SFXType::CollectMoreMoves);
}

// Reminders.

void Match3Game::TryHighlightGoals() {
  for (const CollectItemsGoal& goal : goals.goals) {
    if (goal.IsComplete()) continue;
    const int left = goal.RemainingCount();
    const ChipType type = goal.config.chipType;
    if (type == ChipType::BurriedElement && left < 5)
      board.burriedElements->WobbleAll(tuning.chipWobbleSettings);
    if ((type == ChipType::Chip && left < 7) || (type == ChipType::FallingGingerbreadMan && left < 2)) {
      WobbleChips([&](const Chip& chip) { return chip.IsCompatibleWithPickupGoal(goal.chipTypeDef()); });
    }
  }
}

void Match3Game::HighlightAllGoals() {
  if (initParams.isAIPlayer) return;  // this only reminds people
  board.burriedElements->WobbleAll(tuning.chipWobbleSettings);
  WobbleChips([](const Chip& chip) { return chip.isPartOfActiveGoal(); });
}

template <class Test>
void Match3Game::WobbleChips(Test test) {
  for (const Slot* slot : board.sortedSlotsUpdateList) {
    if (slot->chip() && test(*slot->chip())) slot->chip()->Wobble(&tuning.chipWobbleSettings);
  }
}

}  // namespace QvMatch3
