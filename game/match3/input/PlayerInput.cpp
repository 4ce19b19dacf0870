#include "game/match3/input/PlayerInput.h"

#include "game/match3/actions/ShowPotentialMatchAction.h"
#include "game/match3/input/SwapBackAction.h"
#include "game/match3/pieces/Chip.h"

namespace QvMatch3 {

PlayerInput::PlayerInput(Match3Game& game)
    : game_(game),
      settings_(game.tuning.playerInputSettings),
      compositeAffector_(game),
      displacement_(game),
      mainLock_(lockContainer_.NewLock() = {.isSlotGravitySuspended = true,
                                            .isChipGravitySuspended = true,
                                            .isChipGeneratorSuspended = true,
                                            .isSlotMatchingSuspended = true,
                                            .isDestroySuspended = true,
                                            .isAvailableForDiscoBombSuspended = true,
                                            .isAvailableForSeekingMissileSuspended = true,
                                            .isAttachGrowingElementSuspended = true}) {
  findMatches_.Init(game.board);
}

Slot* PlayerInput::GetSlot(Vector2 place) const {
  return game_.GetSlot(game_.ClosestBoardPositionFromLocalPosition(Vector3(place, 0)));
}

// Each frame.

void PlayerInput::DoUpdate(const Fingers& fingers) {
  displacement_.UpdateDisplace(fingers, isActive(), activeAffector_);
  if (activeAffector_) activeAffector_->OnUpdate();
  UpdateSimple(fingers);
  ShowLifted();
}

void PlayerInput::UpdateSimple(const Fingers& fingers) {
  const Finger* next = NextFinger(fingers);
  if (mouse_.isMouseUpPending) {
    if (!activeAffector_->canFinish(next)) return;
    OnMouseUp();
  }
  if (game_.isUserInteractionSuspended()) return Abandon();
  mouse_.timeHeld += game_.board.currentFrameTime;
  const bool isResting = isActive() && !mouse_.slotToSwitchWith && mouse_.timeHeld > settings_.timeToRest;
  if (isResting && next && next->framesDown == 0) Cancel();
  if (next && !isActive()) {
    OnMouseDown(*next);
    nextFinger_.reset();
    next = nullptr;
  }
  if (!track_.isMouseDown) return;

  const Finger* finger = track_.Find(fingers);
  if (!finger && !mouse_.slotToSwitchWith) return Cancel();  // the system took it away: no tap was meant
  if (finger && !mouse_.firstHitSlot) TryHold(*finger);
  if (finger) OnMouseMove(*finger);  // even when lifted: in a slow frame, that may be the whole swipe
  if (!track_.isMouseDown) return;

  const bool isGoingOn = next && next->framesDown == 0;  // the player goes on with the other hand
  const bool isSwapMade =
      mouse_.state == State::SwapActivated && (isGoingOn || activeAffector_->wantsToEnd());
  if (finger && finger->isDown && !isSwapMade) return;
  track_.isMouseDown = false;
  if (mouse_.firstHitSlot) OnMouseUpStart();
}

const Finger* PlayerInput::NextFinger(const Fingers& fingers) {
  if (const Finger* pressed = track_.PressedFinger(fingers)) nextFinger_ = *pressed;
  if (!nextFinger_) return nullptr;
  auto found = std::ranges::find(fingers, nextFinger_->number, &Finger::number);
  if (found == fingers.end()) {
    nextFinger_.reset();
    return nullptr;
  }
  const Finger pressed = *nextFinger_;
  nextFinger_ = *found;
  nextFinger_->pressPlace = pressed.pressPlace;  // these are given only while a finger is new
  nextFinger_->cellSize = pressed.cellSize;
  return &*nextFinger_;
}

void PlayerInput::OnMouseDown(const Finger& finger) {
  track_.Follow(finger);
  mouse_ = {.mouseDownPositon = Vector3(finger.pressPlace, 0),
            .sizeToSwitch = settings_.useUISizeToSwitch ? settings_.uiSizeToSwitch / finger.cellSize
                                                        : settings_.sizeToSwitch};
  game_.CreateParticles(mouse_.mouseDownPositon, {PositionType::ChipTap});
  Slot* slot = GetSlot(finger.pressPlace);
  if (!slot) return;
  if (settings_.tapToDestroy && game_.initParams.isAuthorPlaying) return Destroy(*slot);
  if (slot->chip()) mouse_.pressedPiece = slot->chip()->shown.number;
  // A piece that can't be moved wobbles. Others rise.
  if (slot->isSlotSwapSuspended()) slot->Wobble(&game_.tuning.chipWobbleSettings);
}

// For authors who test a board. The finger then holds nothing, not even a piece that falls into the slot.
void PlayerInput::Destroy(Slot& slot) {
  track_.isMouseDown = false;
  slot.OnDestroySlot(*game_.board.arena.NewUntilRest<SlotDestroyParams>());
}

// The pressed piece may still be falling; it is held once it rests. If another piece comes to rest there
// instead, it is held only if the finger is still over it.
void PlayerInput::TryHold(const Finger& finger) {
  Slot* slot = GetSlot(Vector2(mouse_.mouseDownPositon));
  if (!slot || !slot->chip() || slot->isSlotSwapSuspended()) return;
  const bool isPressedPiece = slot->chip()->shown.number == mouse_.pressedPiece;
  if (!isPressedPiece && GetSlot(finger.place) != slot) return;

  mouse_.firstHitSlot = slot;
  mouse_.chip = slot->chip();
  mainLock_.LockSlot(slot);
  game_.showMatchAction->Stop();  // it would dim the piece
}

void PlayerInput::OnMouseMove(const Finger& finger) {
  if (!mouse_.firstHitSlot || mouse_.slotToSwitchWith) return;  // a swap that is shown stays
  if (mouse_.state == State::Touch) TryActivateTap();

  const Vector2 way = finger.place - Vector2(mouse_.mouseDownPositon);
  const float dx = std::abs(way.x), dy = std::abs(way.y);
  if (dx == dy || std::max(dx, dy) <= game_.board.slotPhysicalSize.x * mouse_.sizeToSwitch) return;
  if (std::max(dx, dy) < settings_.angleToSwitch * glm::length(way)) return Cancel();
  const IntVector2 direction =
      dx > dy ? IntVector2{way.x > 0 ? 1 : -1, 0} : IntVector2{0, way.y > 0 ? 1 : -1};
  TrySwitchSlotsSimple(mouse_.firstHitSlot->position + direction);
}

// The touched piece lights up at once and rises in front of the others. When it is released, it sinks and
// dims. It stays in front until it is back in its cell, or until its move is made.
void PlayerInput::ShowLifted() {
  Chip* held = mouse_.chip;
  if (held && held != lifted_.chip) {
    if (Chip* before = LiftedChip()) {
      before->shown.brightness = 1;
      Raise(*before, 0);
      PutInFront(*before, false);
    }
    lifted_ = {held};
  }
  Chip* chip = LiftedChip();
  if (!chip) {
    lifted_ = {};
    return;
  }
  const bool isRising = held && !mouse_.slotToSwitchWith;
  const float step =
      settings_.chipScaleDuration > 0 ? game_.board.currentFrameTime / settings_.chipScaleDuration : 1;
  if (isRising || lifted_.height > 0) Raise(*chip, Clamp01(lifted_.height + (isRising ? step : -step)));

  const bool isOnItsWay = chip->shown.localPosition != chip->slot->localPositionOfCenter();
  PutInFront(*chip, held || (lifted_.isInFront && (lifted_.height > 0 || isOnItsWay)));
  const bool isOver = !held && lifted_.height == 0 && !lifted_.isInFront;
  // A preview, or an action that moves the piece, sets the brightness itself.
  if (isOver || !(mouse_.slotToSwitchWith || isOnItsWay))
    chip->shown.brightness = Lerp(1.0f, settings_.chipBrightness, isRising ? 1 : lifted_.height);
  if (isOver) lifted_ = {};
}

// Null if the piece has left the game since it was touched.
Chip* PlayerInput::LiftedChip() const {
  if (!lifted_.chip) return nullptr;
  auto slot = std::ranges::find(game_.board.sortedSlotsUpdateList, lifted_.chip, &Slot::chip);
  return slot == game_.board.sortedSlotsUpdateList.end() ? nullptr : (*slot)->chip();
}

void PlayerInput::Raise(Chip& chip, float height) {
  lifted_.height = height;
  const float scale = Lerp(1.0f, settings_.chipScale, height);
  chip.shown.localScale = {scale, scale, 1};
  chip.shown.height = height;
}

void PlayerInput::PutInFront(Chip& chip, bool isInFront) {
  lifted_.isInFront = isInFront;
  std::optional<SpriteSortingSettings>& sorting = chip.shown.sorting;
  if (isInFront) {
    sorting = settings_.chipSorting;
  } else if (sorting == settings_.chipSorting) {
    sorting.reset();  // otherwise something else has set it since
  }
}

// Taps.

// Called in every frame, since a piece may become a powerup, or come to rest, under the finger.
void PlayerInput::TryActivateTap() {
  Slot& slot = *mouse_.firstHitSlot;
  mainLock_.UnlockAllAndSaveToTemporaryList();  // the slot should answer as if it were not held
  const bool canBeTapped = slot.canBeTappedToActivate() && !slot.isSlotSwapSuspended();
  mainLock_.LockTemporaryListAndClear();
  if (!canBeTapped) return;

  mouse_.state = State::TapActivated;
  compositeAffector_.Init({{.slot = &slot}});
  activeAffector_ = &compositeAffector_;
  game_.Play(SFXType::ChipTap);
}

// Swaps.

void PlayerInput::TrySwitchSlotsSimple(IntVector2 targetPosition) {
  const IntVector2 from = mouse_.firstHitSlot->position;
  Slot* target = game_.GetSlot(targetPosition);
  if (target && target == mouse_.lastTestedSlotToSwitchWith) return;
  mouse_.lastTestedSlotToSwitchWith = target;

  mainLock_.UnlockAllAndSaveToTemporaryList();
  if (activeAffector_) activeAffector_->ReleaseLocks();
  game_.Play(SFXType::ChipSwap);
  if (TryStartSwap(target)) return DoSwipeParticlesBetweenSlots(from, targetPosition);

  if (mouse_.state == State::SwapToNothingActivated) {
    Cancel();
    game_.TrySwitchSlots(from, targetPosition, false);  // the piece moves there and back
    DoSwipeParticlesBetweenSlots(from, targetPosition);
  } else if (mouse_.state == State::CancelSwap) {
    Cancel();
    game_.TryShowSwitchNotPossible(from, targetPosition);
    DoSwipeParticlesBetweenSlots(from, targetPosition);
  } else {
    mainLock_.LockTemporaryListAndClear();
    if (activeAffector_) activeAffector_->ApplyLocks();
  }
}

// Tries the swap on the board. If it has an effect, the pieces stay exchanged, and its preview starts.
bool PlayerInput::TryStartSwap(Slot* target) {
  Slot* from = mouse_.firstHitSlot;
  if (!target || target->isSlotSwapSuspended() || from->isSlotSwipingSuspended() ||
      from->isSlotSwipingSuspendedForSlot(*target) || from->isSwipeSuspendedTo(*target)) {
    mouse_.state = mouse_.state == State::TapActivated ? State::CancelSwap : State::SwapToNothingActivated;
    return false;
  }
  if (!from->chip()) return false;

  Slot::SwitchChips(from, target, false);
  Matches& matches = findMatches_.FindAllMatches();
  Island* island1 = matches.GetIsland(from->position);
  Island* island2 = matches.GetIsland(target->position);
  Slot::SwitchChips(from, target, false);

  PowerupList pieces;
  pieces.Add(from->chip());
  pieces.Add(target->chip());
  if (!island1 && !island2 && pieces.powerupList.empty()) {
    mouse_.state = State::SwapToNothingActivated;
    return false;
  }
  const bool isOneDiscoBall = !pieces.isMixingPowerups() && pieces.CountChipType(ChipType::DiscoBall) == 1;
  if (isOneDiscoBall && !pieces.isMixingDiscoBallWithColorElement()) return false;

  mouse_.state = State::SwapActivated;
  mouse_.slotToSwitchWith = target;
  mouse_.otherChip = target->chip();
  mainLock_.LockSlots({from, target});
  if (pieces.isMixingPowerups()) {
    compositeAffector_.Init({{.slot = from, .mixSlot = target}});
  } else if (isOneDiscoBall) {
    mouse_.isSlotSwitched = true;
    Slot* disco = pieces.powerupList.front()->slot;
    compositeAffector_.Init(
        {{.slot = disco, .mixSlot = disco == from ? target : from, .isDiscoCombine = true}});
  } else {
    Slot::SwitchChips(from, target, true);
    mouse_.isSlotSwitched = mouse_.isExchanged = true;
    if (island2 == island1) island2 = nullptr;
    std::vector<CompositeAffector::SwipedSlot> swiped{{.slot = from, .cameFromPosition = target->position},
                                                      {.slot = target, .cameFromPosition = from->position}};
    swiped[0].SetMatch(island1);
    swiped[1].SetMatch(island2);
    if (!island2) swiped[0].otherChipToMove = target->chip();
    if (!island1) swiped[1].otherChipToMove = from->chip();
    compositeAffector_.Init(std::move(swiped));
  }
  activeAffector_ = &compositeAffector_;
  return true;
}

void PlayerInput::DoSwipeParticlesBetweenSlots(IntVector2 from, IntVector2 to) {
  float rotation = from.x < to.x ? 0 : 180;
  if (from.x == to.x) rotation = from.y < to.y ? 90 : -90;
  game_.CreateParticles(game_.LocalPositionOfCenter(from), {PositionType::ChipSwipeHorizontal}, 0, rotation);
}

// The move.

void PlayerInput::OnMouseUpStart() {
  if (!activeAffector_ || activeAffector_->canFinish(false)) return OnMouseUp();
  mouse_.isMouseUpPending = true;
}

void PlayerInput::OnMouseUp() {
  if (Chip* chip = LiftedChip()) PutInFront(*chip, false);  // effects of the move are drawn in front
  SwitchSlotsArguments arguments;
  if (activeAffector_) activeAffector_->AddToSwitchSlotArguments(arguments);
  Reset();
  const MouseParams move = std::exchange(mouse_, {});
  if (move.slotToSwitchWith) {
    Switch(arguments, move);
  } else if (!move.firstHitSlot->isSlotTouchingSuspended()) {
    auto& swapParams = *game_.board.arena.NewUntilRest<SwapParams>();
    swapParams = {move.firstHitSlot->position, move.firstHitSlot->position, arguments.affectorExport};
    game_.TapOnSlot(move.firstHitSlot->position, &swapParams);
  }
  arguments.affectorExport->Clear(game_);  // what the move didn't use
}

void PlayerInput::Switch(SwitchSlotsArguments& arguments, const MouseParams& move) {
  Slot* from = move.firstHitSlot;
  Slot* to = move.slotToSwitchWith;
  arguments.pos1 = from->position;
  arguments.pos2 = to->position;
  arguments.instant = true;
  arguments.isAlreadySwitched = move.isSlotSwitched;
  if (!game_.isUserInteractionSuspended() && game_.CanSwitchSlots(from->position, to->position))
    return void(game_.TrySwitchSlots(arguments));

  // Something else has locked the slots meanwhile. No move is made, and the pieces go back.
  if (move.isExchanged) {
    if (from->chip() == move.otherChip && to->chip() == move.chip) game_.Start<SwapBackAction>({from, to});
  } else if (!game_.isUserInteractionSuspended()) {
    game_.TryShowSwitchNotPossible(from->position, to->position);
  }
}

// The end of a touch.

void PlayerInput::Reset() {
  if (activeAffector_) activeAffector_->Clear();
  activeAffector_ = nullptr;
  mainLock_.UnlockAll();
}

void PlayerInput::Cancel() {
  Reset();
  displacement_.ResetDisplace();
  displacement_.Clear();
  mouse_ = {};
  track_.isMouseDown = false;
}

void PlayerInput::Abandon() {
  nextFinger_.reset();
  if (activeAffector_) std::exchange(activeAffector_, nullptr)->Cancel();
  Reset();
  mouse_ = {};
  track_.isMouseDown = false;
}

}  // namespace QvMatch3
