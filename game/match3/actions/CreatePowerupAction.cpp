#include "game/match3/actions/CreatePowerupAction.h"

#include "game/match3/actions/CollectGoalAction.h"
#include "game/match3/actions/TimedPart.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

CreatePowerupAction::CreatePowerupAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      slotLock_(lockContainer.NewLock()),
      powerupCreateLock_(lockContainer.NewLock()) {
  const CreatePowerupActionSettings& settings = tuning.createPowerupActionSettings;
  slotLock_.isSlotGravitySuspended = slotLock_.isChipGeneratorSuspended = true;
  powerupCreateLock_.isDestroySuspended = powerupCreateLock_.isSlotGravitySuspended = true;
  powerupCreateLock_.isSlotMatchingSuspended = powerupCreateLock_.isSlotSwipeSuspended = true;
  powerupCreateLock_.isAttachGrowingElementSuspended = true;

  for (const Params::ChipToMove& flying : params.chipsToMove) {
    const Chip& chip = *flying.chip;
    flying.chip->RemoveFromSlot();
    slotLock_.LockSlot(chip.lastConnectedSlot);
    chip.lastConnectedSlot->light()->AddLightWithDuration(settings.lightIntensity, settings.lightDuration);
    if (settings.useParticles)
      game.CreateParticles(chip.shown.localPosition,
                           {PositionType::OnDestroyChip, chip.chipType, chip.itemColor});
  }
  powerupCreateLock_.LockSlot(game.GetSlot(params.positionWherePowerupWillBeCreated));
  game.Play(SFXType::CreatePowerup);
}

Steps CreatePowerupAction::Run() {
  std::vector<Steps> parts;
  for (int i = 0; i < static_cast<int>(params.chipsToMove.size()); ++i) parts.push_back(FlyIn(i));
  parts.push_back(Appear());
  parts.push_back(HoldSlots());
  co_await Together(std::move(parts));
}

// Measured in the frame's time.
Steps CreatePowerupAction::HoldSlots() {
  for (float time = 0; time < tuning.createPowerupActionSettings.holdGravityDuration; co_await NextFrame{})
    time += board.currentFrameTime;
  slotLock_.UnlockAll();
}

Steps CreatePowerupAction::FlyIn(int index) {
  const CreatePowerupActionSettings& settings = tuning.createPowerupActionSettings;
  const auto [chip, bolt] = params.chipsToMove[static_cast<size_t>(index)];
  Shown& shown = chip->shown;
  const Vector3 start = shown.localPosition;
  const Vector3 end = game.LocalPositionOfCenter(params.positionWherePowerupWillBeCreated);
  co_await TimedPart(settings.durationForChip, [&, bolt = bolt](float t) {
    const float way = Eased(settings.positionCurve, t);
    const float scale = Lerp(settings.chipStartScale, settings.chipEndScale, way);
    shown.localPosition = LerpUnclamped(start, end, way);
    shown.localScale = {scale, scale, 1};
    shown.alpha = Lerp(settings.chipStartAlpha, settings.chipEndAlpha, way);
    if (bolt) bolt->endPosition = shown.localPosition;
  });
  game.RemoveFromGame(bolt);

  CollectItemsGoal* goal = chip->hasGrowingElement ? game.GetActiveGoal(chip->flowerKey()) : nullptr;
  if (!goal) goal = game.GetActiveGoal(chip->goalKey());
  if (!goal) {
    chip->RemoveFromGame();
    co_return;
  }
  game.Start<CollectGoalAction>({.goal = goal,
                                 .chip = chip,
                                 .chipSlot = chip->lastConnectedSlot,
                                 .delay = settings.goalDelay * static_cast<float>(index),
                                 .skipScale = settings.skipScale,
                                 .smallScale = true});
}

Steps CreatePowerupAction::Appear() {
  const CreatePowerupActionSettings& settings = tuning.createPowerupActionSettings;
  const IntVector2 position = params.positionWherePowerupWillBeCreated;
  Slot& slot = *game.GetSlot(position);
  game.CreateParticles(slot.localPositionOfCenter(), {PositionType::BombCreate});
  game.CreateParticles(slot.localPositionOfCenter(), {PositionType::PlacePowerupParticles});
  for (float time = 0; time <= settings.delayForPowerup; time += co_await NextFrame{}) continue;

  if (slot.chip()) slot.chip()->RemoveFromGame();
  Chip* powerup = game.pieces.CreatePowerupInSlot(slot, params.powerupToCreate);
  powerup->carriesCoins = params.addCoins;
  for (Slot* lit : game.GetArea(position, settings.lightRadius))
    lit->light()->AddLight(settings.powerupLigtIntensity);

  const Vector3 startScale(settings.startScale, settings.startScale, 1);
  co_await TimedPart(settings.durationForPowerup, [&](float t) {
    const float grown = Eased(settings.powerupCurve, t);
    powerup->shown.localScale = LerpUnclamped(startScale, Vector3(1), grown);
    powerup->shown.alpha = Lerp(settings.startAlpha, 1.0f, grown);
  });
  co_await Seconds{settings.additionalKeepLock};
  powerupCreateLock_.UnlockAll();
}

}  // namespace QvMatch3
