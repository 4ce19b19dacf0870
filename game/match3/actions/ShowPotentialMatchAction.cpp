#include "game/match3/actions/ShowPotentialMatchAction.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

bool ShowPotentialMatchAction::SlotChipPair::isStillThere() const {
  return slot && (!chip || chip->slot == slot);
}

// Set-up.

void ShowPotentialMatchAction::Init(const InitParams& params) {
  ReturnChipsToPositions();
  initParams_ = params;
  const Match3Game::PotentialMatch& move = params.move;
  if (params.tutorialMatch) {
    AddTutorial(*params.tutorialMatch);
  } else if (move.powerupCombine) {
    AddPowerups(move.powerupCombine->powerupSlot, move.powerupCombine->exchangeSlot);
  } else if (move.powerupActivation) {
    AddPowerups(move.powerupActivation->powerupSlot, move.powerupActivation->exchangeSlot);
  } else if (move.potentialMatch) {
    AddMatch(*move.potentialMatch);
  }
  Reset();
}

void ShowPotentialMatchAction::AddTutorial(const LevelDefinition::TutorialMatch& match) {
  for (IntVector2 cell : match.matchingSlots) {
    Slot* slot = game_.GetSlot(cell);
    if (!slot) {
      Log::Error("(SHOULD NOT HAPPEN!) GETTING EMPTY SLOT FOR SAME COLOR");
    } else if (!slot->chip()) {
      Log::Error("(SHOULD NOT HAPPEN!) GETTING EMPTY CHIP FOR SAME COLOR");
    } else {
      matchingSlots_.push_back({slot, slot->chip()});
      framedCells_.push_back(cell);
    }
  }
  AddOnce(framedCells_, match.exchangeSlot);
  AddOnce(framedCells_, match.slotToSwipe);
  AddSwipe(match.slotToSwipe, match.exchangeSlot);
}

void ShowPotentialMatchAction::AddPowerups(Slot* powerupSlot, Slot* exchangeSlot) {
  for (Slot* slot : {powerupSlot, exchangeSlot}) {
    if (!slot || !slot->chip()) continue;
    SlotChipPair pair{slot, slot->chip()};
    if (slot == powerupSlot && exchangeSlot)
      pair.moveDirection = (exchangeSlot->position - powerupSlot->position).ToVector3();
    matchingSlots_.push_back(pair);
    swipeSlots_.push_back(pair);
    framedCells_.push_back(slot->position);
  }
}

void ShowPotentialMatchAction::AddMatch(const PotentialMatches::CompoundSlotsSet& match) {
  for (const PotentialMatches::SlotsSet* set : match.slotsSets) {
    for (IntVector2 cell : set->sameColorSlots) {
      Slot* slot = game_.GetSlot(cell);
      if (!slot || !slot->chip() || Contains(framedCells_, cell)) continue;
      matchingSlots_.push_back({slot, slot->chip()});
      framedCells_.push_back(cell);
    }
  }
  framedCells_.push_back(match.positionOfSlotMissingForMatch());
  AddOnce(framedCells_, match.swipeSlot);
  AddSwipe(match.swipeSlot, match.positionOfSlotMissingForMatch());
}

void ShowPotentialMatchAction::AddSwipe(IntVector2 from, IntVector2 to) {
  Slot* moving = game_.GetSlot(from);
  Slot* target = game_.GetSlot(to);
  if (!moving) return;
  const Vector3 way = (to - from).ToVector3();
  matchingSlots_.push_back({moving, moving->chip(), way == Vector3(0) ? way : glm::normalize(way)});
  swipeSlots_.push_back({moving, moving->chip()});
  if (target) swipeSlots_.push_back({target, target->chip()});
}

// Checks while it runs.

bool ShowPotentialMatchAction::isMatchStillValid() const {
  const Match3Board& board = game_.board;
  if (board.isGameEnded) return false;
  if (!initParams_.stayInfiniteTime &&
      (board.userMovesCount > initParams_.userMoveWhenShow ||
       board.moveCountWhenConveyorTookAction > initParams_.movesCountWhenConveyorTookAction ||
       game_.isConveyorMoving() || !board.isBoardFullySettled()))
    return false;
  return std::ranges::all_of(matchingSlots_,
                             [](const SlotChipPair& pair) {
                               return pair.chip && pair.isStillThere() && !pair.chip->isRemovedFromGame &&
                                      !pair.slot->isSlotMatchingSuspended() &&
                                      !pair.slot->isLockedForDiscoBomb();
                             }) &&
         std::ranges::all_of(swipeSlots_, [](const SlotChipPair& pair) {
           return pair.isStillThere() && !pair.slot->isSlotSwapSuspended() &&
                  !pair.slot->isLockedForDiscoBomb();
         });
}

void ShowPotentialMatchAction::OnUpdate(float deltaTime) {
  if (!initParams_.dontStopWhenInvalid && !isMatchStillValid()) return Stop();
  animation_ ? animation_.Advance(deltaTime) : animation_.Start(DoAnimation());
  if (!animation_) Stop();
}

void ShowPotentialMatchAction::Stop() {
  if (!isAlive) return;
  ReturnChipsToPositions();
  isAlive = false;
}

void ShowPotentialMatchAction::ReturnChipsToPositions() {
  for (const SlotChipPair& pair : matchingSlots_) {
    if (!pair.chip) continue;
    pair.chip->shown.showMatchActionLocalScale = Vector3(1);
    pair.chip->shown.localPotentialMatchOffsetPosition = Vector3(0);
    pair.chip->shown.brightness = 1;
  }
  matchingSlots_.clear();
  swipeSlots_.clear();
  framedCells_.clear();
  animation_.Stop();
}

// The animation.

Steps ShowPotentialMatchAction::DoAnimation() {
  const ShowPotentialMatchesSettings& settings = game_.tuning.showPotentialMatchesSettings;
  Steps nudge = DoMoveAnimation();
  for (int flashes = 0; initParams_.stayInfiniteTime || flashes <= settings.maxFlashes; ++flashes) {
    Steps flash = DoSingleAnimation();
    for (float time = 0; nudge.Advance(time), flash.Advance(time);) time = co_await NextFrame{};
    for (float time = 0; time <= settings.waitBetweenFlashes;) {
      const float passed = co_await NextFrame{};
      nudge.Advance(passed);
      time += passed;
    }
  }
}

Steps ShowPotentialMatchAction::DoSingleAnimation() {
  const ShowPotentialMatchesSettings& settings = game_.tuning.showPotentialMatchesSettings;
  for (float time = 0; time <= settings.duration;) {
    time += co_await NextFrame{};
    const float t = InverseLerp(0, settings.duration, time);
    Pulse(LerpUnclamped(1.0f, settings.maxScale, Eased(settings.scaleAnimation, t)),
          LerpUnclamped(1.0f, settings.brightnessMax, Eased(settings.brightnessCurve, t)));
  }
  co_await Seconds{settings.stayBigDuration};
  for (float time = 0; time <= settings.scaleDownDuration;) {
    time += co_await NextFrame{};
    const float t = InverseLerp(0, settings.scaleDownDuration, time);
    Pulse(LerpUnclamped(settings.maxScale, 1.0f, Eased(settings.scaleDownAnimation, t)),
          settings.brightnessMax);
  }
}

void ShowPotentialMatchAction::Pulse(float scale, float brightness) {
  for (const SlotChipPair& pair : matchingSlots_) {
    if (!pair.chip) continue;
    const bool isHeld = pair.slot->isSlotGravitySuspended();
    pair.chip->shown.showMatchActionLocalScale = isHeld ? Vector3(1) : Vector3(scale, scale, 1);
    if (game_.tuning.showPotentialMatchesSettings.useBrightness)
      pair.chip->shown.brightness = isHeld ? 1 : brightness;
  }
}

Steps ShowPotentialMatchAction::DoMoveAnimation() {
  const ShowPotentialMatchesSettings& settings = game_.tuning.showPotentialMatchesSettings;
  for (;;) {
    for (float time = 0; time <= 2 * settings.moveDuration;) {
      time += co_await NextFrame{};
      // The curve is evaluated at the time in seconds.
      const float way = Eased(settings.moveCurve, PingPong(time, settings.moveDuration));
      for (const SlotChipPair& pair : matchingSlots_) {
        if (pair.chip)
          pair.chip->shown.localPotentialMatchOffsetPosition =
              pair.moveDirection * settings.moveDistance * way;
      }
    }
    if (settings.moveDelay > 0) co_await Seconds{settings.moveDelay};
  }
}

}  // namespace QvMatch3
