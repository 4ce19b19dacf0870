#include "game/match3/actions/DestroyActions.h"

#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

const DestroyChipActionSettings& SettingsFor(const Match3Settings& tuning,
                                             const DestroyChipAction::Params& params) {
  bool isOwn = tuning.destroyActionSettings.useRocketDestroySettings && params.isFromRocket();
  return isOwn ? tuning.destroyActionSettingsRocket : tuning.destroyActionSettings;
}

ParticlesKind EffectOf(PositionType type, const Chip& chip) {
  return {type, chip.chipType, chip.itemColor};
}

}  // namespace

VanishAction::VanishAction(Match3Game& game, SlotComponent& piece, Slot* slot, const VanishSettings& settings)
    : SteppedAction(game), piece_(piece), slot_(slot), settings_(settings) {
  if (!settings.holdGravityOnChip) return;
  gravityLock_ = &lockContainer.NewLock();
  gravityLock_->isSlotGravitySuspended = true;
  gravityLock_->LockSlot(slot);
}

void VanishAction::Light(float intensity) {
  if (slot_) slot_->light()->AddLight(intensity);
}

Steps VanishAction::Run() {
  Begin();
  for (float time = 0; time < settings_.duration;) {
    time += board.currentDeltaTime;  // even in the first update
    if (gravityLock_ && time >= settings_.holdGravityDuration) gravityLock_->UnlockAll();
    Show(InverseLerp(0, settings_.duration, time));
    co_await NextFrame{};
  }
  piece_.RemoveFromGame();
}

void VanishAction::Show(float time) {
  const float progress = Eased(settings_.animationCurve, time);
  float scale = LerpUnclamped(settings_.fromScale, settings_.toScale, progress);
  piece_.shown.localScale = {scale, scale, 1};
  piece_.shown.alpha = Lerp(settings_.fromAlpha, settings_.toAlpha, progress);
}

// Plain pieces.

DestroyChipAction::DestroyChipAction(Match3Game& game, const Params& params)
    : VanishAction(game, *params.chip, params.slot, SettingsFor(game.tuning, params)), params(params) {
  Light(SettingsFor(game.tuning, params).lightIntensity);
}

void DestroyChipAction::Begin() {
  const Chip& chip = *params.chip;
  game.CreateParticles(
      chip.shown.localPosition,
      EffectOf(params.isFromRocket() ? PositionType::OnDestroyChipRocket : PositionType::OnDestroyChip, chip),
      chip.shown.number);
  const DestroyChipActionSettings& settings = SettingsFor(tuning, params);
  piece().shown.brightness = settings.brightness;
  piece().shown.isVanishing = settings.useChipAnimation;
}

// Boxes.

DestroyBoxAction::DestroyBoxAction(Match3Game& game, const Params& params)
    : VanishAction(game, *params.chip, params.slot, game.tuning.destroyBoxActionSettings), params(params) {}

void DestroyBoxAction::Begin() {
  const bool isNet = params.chip->shown.look.pieceType == PieceType::Net;
  const ParticlesKind net{PositionType::NetDestroy};
  const ParticlesKind box{PositionType::BoxDestroy, ChipType::Box, ItemColor::Unknown, 0};
  game.CreateParticles(params.slot->localPositionOfCenter(), isNet ? net : box);
}

// Blasts.

DestroyChipActionExplosion::DestroyChipActionExplosion(Match3Game& game, const Params& params)
    : VanishAction(game, *params.chip, params.slot, game.tuning.destroyChipActionExplosionSettings),
      params(params) {
  const DestroyChipActionExplosionSettings& settings = tuning.destroyChipActionExplosionSettings;
  Shown& shown = params.chip->shown;
  Light(settings.lightIntensity);
  if (settings.useParticles) {
    bool isDisco = params.destroyParams && params.destroyParams->bombType == ChipType::DiscoBall;
    game.CreateParticles(shown.localPosition, EffectOf(isDisco ? PositionType::OnDestroyChipDiscoBomb
                                                               : PositionType::OnDestroyChipExplosion,
                                                       *params.chip));
  }
  shown.sorting = settings.sorting;
  Vector3 way = shown.localPosition - game.LocalPositionOfCenter(params.bombOriginPostion);
  way.z = 0;
  startPosition_ = shown.localPosition;
  // Once more than half of it has come out of a generator or a pipe, nothing cuts it off on its flight.
  if (shown.mouth && glm::distance(startPosition_, shown.mouth->cell) < 0.5f) shown.mouth.reset();
  endPosition_ = startPosition_ + (way == Vector3(0) ? way : glm::normalize(way) * settings.distance);
}

void DestroyChipActionExplosion::Show(float time) {
  const DestroyChipActionExplosionSettings& settings = tuning.destroyChipActionExplosionSettings;
  const float progress = Eased(settings.animationCurve, time);
  Shown& shown = params.chip->shown;
  shown.localPosition = LerpUnclamped(startPosition_, endPosition_, progress);
  float scale = LerpUnclamped(settings.fromScale, 0.0f,
                              settings.useScaleCurve ? Eased(settings.scaleCurve, time) : progress);
  shown.scalerScale = Vector3(scale, scale, 1);
}

// Powerups.

DestroyChipActionGrow::DestroyChipActionGrow(Match3Game& game, const Params& params)
    : VanishAction(game, *params.chip, params.slot, game.tuning.destroyActionGrowSettings), params(params) {
  Light(tuning.destroyActionGrowSettings.lightIntensity);
  params.chip->shown.sorting = tuning.destroyActionGrowSettings.sortingLayer;
}

// Pickups.

DestroyFromGravityAction::DestroyFromGravityAction(Match3Game& game, const Params& params)
    : VanishAction(game, *params.chip, params.slot, game.tuning.destroyFromGravityAction), params(params) {
  Light(tuning.destroyFromGravityAction.lightIntensity);
  if (tuning.destroyFromGravityAction.activateParticles)
    game.CreateParticles(params.chip->shown.localPosition,
                         EffectOf(PositionType::OnDestroyChip, *params.chip));
}

}  // namespace QvMatch3
