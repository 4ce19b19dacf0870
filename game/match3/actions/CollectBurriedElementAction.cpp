#include "game/match3/actions/CollectBurriedElementAction.h"

#include <algorithm>

#include "game/match3/actions/TimedPart.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

// Returns a point on the curve between p2 and p3.
Vector3 OnCurveThrough(Vector3 p1, Vector3 p2, Vector3 p3, Vector3 p4, float t) {
  t = Clamp01(t);
  const float t2 = t * t, t3 = t2 * t;
  return 0.5f * ((-t3 + 2 * t2 - t) * p1 + (3 * t3 - 5 * t2 + 2) * p2 + (-3 * t3 + 4 * t2 + t) * p3 +
                 (t3 - t2) * p4);
}

}  // namespace

CollectBurriedElementAction::CollectBurriedElementAction(Match3Game& game, const Params& params)
    : SteppedAction(game),
      params(params),
      shown_(params.slotBurriedElement ? params.slotBurriedElement->shown : params.burriedElement->shown),
      globalLock_(lockContainer.NewLock()) {
  globalLock_.isSlotGravitySuspended = globalLock_.isChipGeneratorSuspended = true;
  globalLock_.LockSlot(params.slotToLock);
}

void CollectBurriedElementAction::OnUpdate(float deltaTime) {
  SteppedAction::OnUpdate(deltaTime);
  lockedTime_ += deltaTime;
  if (lockedTime_ > tuning.collectBurriedEelementSettings.timeToLockSlot) globalLock_.UnlockAll();
}

Steps CollectBurriedElementAction::Run() {
  const CollectBurriedElementSettings& settings = tuning.collectBurriedEelementSettings;
  game.Play(SFXType::CollectGoalStart);
  shown_.sorting = settings.sortingLayer;
  shown_.alpha = 1;
  game.CreateParticles(shown_.localPosition, {PositionType::BurriedElementBreak});
  game.CreateParticles(shown_.localPosition, {PositionType::BurriedElementTravelParticle}, shown_.number);
  if (settings.scaleUpDuration >= 0) co_await Swell();

  shown_.sorting = settings.sortingLayerFly;
  shown_.target = Shown::Target::Goal;
  shown_.goal = params.goal;
  co_await (settings.useJump ? TravelWithJump() : Travel());

  if (params.burriedElement) params.burriedElement->RemoveFromGame();
  if (params.slotBurriedElement) params.slotBurriedElement->RemoveFromGame();
  game.OnPickupGoal(params.goal, params.destroyParams);
  globalLock_.UnlockAll();
  co_await Seconds{settings.additionalParticlesDuration};  // time for the trail to end
}

Steps CollectBurriedElementAction::Swell() {
  const CollectBurriedElementSettings& settings = tuning.collectBurriedEelementSettings;
  if (settings.useColor) {
    shown_.color = settings.color;
    shown_.brightness = settings.brightness;
  }
  RandomProvider& random = board.otherRandomProvider;
  const float scale = random.Range(settings.scaleUpScale, settings.scaleUpScalEndRange);
  scaleUpAngle_ = random.Range(settings.scaleUpAngle, settings.scaleUpAngleRangeEnd);
  const Vector3 startScale = shown_.localScale, endScale(scale, scale, 1), start = shown_.localPosition;
  Vector3 away = start - game.LocalPositionOfCenter(params.explosionCentre);
  if (away != Vector3(0)) away = glm::normalize(away) * settings.distance;

  co_await TimedPart(settings.scaleUpDuration, [&](float t) {
    const float swell = Eased(settings.scaleUpCurve, t);
    shown_.localScale = LerpUnclamped(startScale, endScale, swell);
    shown_.localRotationOffset = Lerp(0.0f, scaleUpAngle_, swell);
    shown_.localPosition = start + away * Eased(settings.bombCurve, swell);
  });
}

float CollectBurriedElementAction::TravelDuration(Vector3 from, Vector3 to) const {
  const CollectBurriedElementSettings& settings = tuning.collectBurriedEelementSettings;
  if (settings.travelSpeed <= 0) return settings.travelDuration;
  return std::clamp(glm::distance(from, to) / settings.travelSpeed, settings.minTime, settings.maxTime);
}

Steps CollectBurriedElementAction::Travel() {
  const CollectBurriedElementSettings& settings = tuning.collectBurriedEelementSettings;
  const Vector3 start = shown_.localPosition, startScale = shown_.localScale, end = game.PanelPosition();
  co_await TimedPart(TravelDuration(start, end), [&](float t) {
    const float way = Eased(settings.travelCurve, t);
    shown_.localPosition = LerpUnclamped(start, end, way);
    shown_.towardsTarget = way;
    if (settings.ortoDistance != 0)
      shown_.localPosition.y += settings.ortoDistance * Eased(settings.ortoCurve, t);
    if (settings.useTravelScaleCurve) shown_.localScale = startScale * settings.travelScaleCurve.Evaluate(t);
    shown_.localRotationOffset = Lerp(scaleUpAngle_, settings.rotationAngle, way);
  });
}

Steps CollectBurriedElementAction::TravelWithJump() {
  const CollectBurriedElementSettings& settings = tuning.collectBurriedEelementSettings;
  const Vector3 start = shown_.localPosition, startScale = shown_.localScale, end = game.PanelPosition();
  Vector3 landing = start + settings.jumpOffset;
  landing.z = 0;
  const float flight = TravelDuration(landing, end);
  auto turn = [&](float time) {
    shown_.localRotationOffset = settings.scaleUpAngle + settings.angleSpeed * time;
  };

  const Vector3 jumpScale(settings.jumpScale1), endScale(settings.jumpScale2);
  co_await TimedPart(settings.jumpDuration, [&](float t) {
    shown_.localPosition = OnCurveThrough(start, start, landing, end, Eased(settings.jumpTravelCurve, t));
    shown_.localScale = LerpUnclamped(startScale, jumpScale, Eased(settings.jumpScale1Curve, t));
    turn(t * settings.jumpDuration);
  });
  co_await TimedPart(flight, [&](float t) {
    const float way = Eased(settings.travelCurve, t);
    shown_.localPosition = OnCurveThrough(start, landing, end, end, way);
    shown_.towardsTarget = way;
    shown_.localScale = LerpUnclamped(jumpScale, endScale, Eased(settings.jumpScale2Curve, t));
    turn(settings.jumpDuration + t * flight);
  });
}

}  // namespace QvMatch3
