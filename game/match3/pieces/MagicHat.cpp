#include "game/match3/pieces/MagicHat.h"

#include "game/match3/actions/CarryActions.h"
#include "game/match3/actions/CollectGoalAction.h"
#include "game/match3/actions/PlacePowerupAction.h"
#include "game/match3/actions/SeekingMissileActions.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

// Hats with bunnies.

bool MagicHat::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return what.chipType == ChipType::BunnyChip;
}

SlotDestroyResolution MagicHat::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (destroyParams.isFromTap) return {.isDestroyed = true, .stopPropagation = true};
  CreateBunny(destroyParams);
  return {.isDestroyed = true, .stopPropagation = true, .isNeigbourDestroySuspendedForThisChipOnly = true};
}

SlotDestroyResolution MagicHat::OnDestroyNeighbourSlotComponent(Slot&, SlotDestroyParams& destroyParams) {
  if (destroyParams.isSparingNeighbours()) return {};
  CreateBunny(destroyParams);
  return {.isDestroyed = true, .stopPropagation = true};
}

void MagicHat::CreateBunny(SlotDestroyParams& destroyParams) {
  Slot& at = *lastConnectedSlot;
  Chip* bunny = at.game->pieces.CreateCharacterInSlot(at, ChipType::BunnyChip, 0);
  bunny->RemoveFromSlot();
  bunny->shown.localPosition += bunnyOffset;  // it starts from where it was seen in the hat
  bunny->shown.localScale = bunnyScale;
  at.game->Start<CollectGoalAction>({.goal = at.game->GetActiveGoal(bunny->goalKey()),
                                     .chip = bunny,
                                     .chipSlot = &at,
                                     .isMagicHat = true,
                                     .explosionCentre = at.position + IntVector2::down,
                                     .destroyParams = &destroyParams});
  OnSomethingOut();
}

void MagicHat::OnUpdate(float deltaTime) {
  timeSinceUsed_ += deltaTime;
  ShowFigure(timeSinceUsed_ - settings().delayUp);
}

const MagicHatSettings& MagicHat::settings() const {
  return lastConnectedSlot->board->tuning.magicHatSettingsBomb;
}

void MagicHat::OnSomethingOut() {
  timeSinceUsed_ = 0;
  Slot& at = *lastConnectedSlot;
  at.game->CreateParticles(at.localPositionOfCenter(), {PositionType::MagicHatCreate, ChipType::MagicHat});
  at.game->Play(SFXType::BunnyOutOfHat);
}

void MagicHat::ShowFigure(float time) {
  const MagicHatSettings& s = settings();
  float t = InverseLerp(0, s.durationForBunnyUp, time);
  bunnyOffset = LerpUnclamped(s.bunnyOffsetIn, s.bunnyOffsetOut, s.positionCurve.Evaluate(t));
  bunnyScale = LerpUnclamped(s.bunnyScaleIn, s.bunnyScaleOut, s.scaleCurve.Evaluate(t));
}

// Hats with powerups.

MagicHatBomb::MagicHatBomb(ChipType chipType, int itemCount) : chipType_(chipType) {
  if (itemCount > 0) bombsLeft_ = itemCount;
}

bool MagicHatBomb::isUp() const {
  return timeSinceUsed_ >= settings().delayUp ||
         (lastConnectedSlot && lastBombLaunchedMove_ < lastConnectedSlot->board->lastSettledMove);
}

SlotDestroyResolution MagicHatBomb::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (destroyParams.isFromTap) return {.isDestroyed = true, .stopPropagation = true};
  bool isHitByMissile = destroyParams.isHitByBomb && destroyParams.bombType == ChipType::SeekingMissle;
  if (!isUp() || isHitByMissile) return {.isDestroyed = true};
  FireRocket();
  return {.isDestroyed = true, .stopPropagation = true, .isNeigbourDestroySuspendedForThisChipOnly = true};
}

SlotDestroyResolution MagicHatBomb::OnDestroyNeighbourSlotComponent(Slot&, SlotDestroyParams& destroyParams) {
  if (destroyParams.isSparingNeighbours() || !isUp()) return {};
  FireRocket();
  return {.isDestroyed = true, .stopPropagation = true};
}

void MagicHatBomb::FireRocket() {
  Slot& origin = *lastConnectedSlot;
  Match3Game& game = *origin.game;
  lastBombLaunchedMove_ = origin.board->lastSettledMove;

  if (chipType_ == ChipType::MagicHatSeekingMissle) {
    game.Start<SeekingMissileAction>({.startSlot = &origin});
  } else {
    ChipType powerup = ChipType::Bomb;
    if (chipType_ == ChipType::MagicHatRocket) {
      bool isVertical = origin.board->RandomRange(0, 100) <= 50;
      powerup = isVertical ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
    }
    // If no slot can take the powerup, it is lost.
    if (Slot* target = PlacePowerupAction::GetSlotThatCanBeReplacedWithPowerup(game, powerup)) {
      game.Start<AnimateCarryPiece>({powerup, origin.position, target, bunnyOffset});
    }
  }
  OnSomethingOut();
  timeSinceUp_ = 0;

  if (bombsLeft_ && --*bombsLeft_ == 0) RemoveFromGame();
}

void MagicHatBomb::OnUpdate(float deltaTime) {
  timeSinceUsed_ += deltaTime;
  timeSinceUp_ = isUp() ? timeSinceUp_ + deltaTime : 0;
  ShowFigure(timeSinceUp_);
}

}  // namespace QvMatch3
