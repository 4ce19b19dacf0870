#include "game/match3/input/TouchDisplacement.h"

#include "engine/base/Log.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {
namespace {

constexpr float atRest = 0.004f;  // cells: less than half a pixel, so the spring may stop there

Vector3 Normalized(Vector3 way) {
  const float length = glm::length(way);
  return length > 0 ? way / length : Vector3(0);
}

// An offset that is not a number would hide the piece for the rest of the game.
void MendOffset(Slot& slot) {
  if (std::isfinite(slot.offsetPosition.x) && std::isfinite(slot.offsetPosition.y)) return;
  Log::Error("NAN");
  slot.ResetOffsets();
}

}  // namespace

void TouchDisplacement::UpdateDisplace(const Fingers& fingers, bool isPieceHeld, bool isPreviewShown) {
  const PlayerInputSettings& settings = game_.tuning.playerInputSettings;
  if (const Finger* finger = track_.NewFinger(fingers)) {
    mouseDownPositon_ = Vector3(finger->pressPlace, 0);
    firstHitSlot_ = game_.GetSlot(game_.ClosestBoardPositionFromLocalPosition(mouseDownPositon_));
    track_.Follow(*finger);
    if (!firstHitSlot_ || firstHitSlot_->isSlotSwapSuspended()) {
      ResetDisplace();
      Clear();
    }
  }
  const Finger* finger = track_.Find(fingers);
  if (track_.isMouseDown && !(finger && finger->isDown)) {
    ResetDisplace();
    Clear();
  }
  UpdateDisplaceIntegration();
  if (!track_.isMouseDown || !settings.enableBouncyMode || settings.inputLineMode || isPreviewShown) return;
  if ((settings.useMouse1ForBouncy || settings.switchImmediateIfPossible) && !isPieceHeld) return;

  // While the finger holds its piece, its movement doesn't count: the piece is held where it is.
  Vector3 way = Vector3(finger->place, 0) - mouseDownPositon_;
  if (firstHitSlot_->isSlotSwapSuspended()) way = Vector3(0);
  way = Normalized(way) * std::min(glm::length(way), settings.maxDistanceCurrentPos);
  Vector3 velocity(0);
  if (way != Vector3(0)) {
    velocity = std::abs(way.x) > std::abs(way.y) ? Vector3(way.x < 0 ? -1 : 1, 0, 0)
                                                 : Vector3(0, way.y < 0 ? -1 : 1, 0);
  }
  const float drag = game_.board.slotPhysicalSize.x * settings.sizeToSwitch;
  ApplyDisplace(mouseDownPositon_ + way, velocity, std::abs(way.x) < drag && std::abs(way.y) < drag);
}

void TouchDisplacement::ApplyDisplace(Vector3 current, Vector3 velocity, bool isNoDrag) {
  for (Slot* slot : game_.board.sortedSlotsUpdateList) {
    Displace(*slot, current, velocity, isNoDrag);
    MendOffset(*slot);
  }
}

void TouchDisplacement::Displace(Slot& slot, Vector3 current, Vector3 velocity, bool isNoDrag) {
  const PlayerInputSettings& settings = game_.tuning.playerInputSettings;
  Vector3 way = current - (slot.chip() ? slot.chip()->shown.localPosition : slot.localPositionOfCenter());
  way.z = 0;
  const float distance = std::abs(way.x) + std::abs(way.y);
  if (distance >= settings.maxDistance || slot.isSlotGravitySuspendedByComponent()) {
    slot.prevOffsetPosition = Vector3(0);  // its spring brings it back, even after a blast
    slot.offsetScale = Vector3(1);
    return;
  }

  const float t = distance / settings.maxDistance;
  const bool isForward = glm::dot(way, velocity) > 0;
  Vector3 target(0);
  if (velocity == Vector3(0)) {
    target = Normalized(way) * Lerp(settings.maxDisplaceBck, 0.0f, Eased(settings.displaceCurve, t));
  } else {
    float follow = isForward ? settings.velocityDisplaceFwd : settings.velocityDisplaceBck;
    if (isNoDrag) follow *= settings.noDragFactor;
    follow = Lerp(follow, 0.0f, Eased(settings.velocityDisplaceCurve, t));
    target = velocity * std::clamp(follow, -settings.maxOffsetVelocity, settings.maxOffsetVelocity);
  }
  slot.offsetPosition = slot.prevOffsetPosition =
      Lerp(slot.prevOffsetPosition, target, settings.displacePull * game_.board.currentFrameTime);
  slot.positionIntegrator.SetPosition(slot.offsetPosition);

  const bool isInLine = (velocity.x != 0 && slot.position.x == firstHitSlot_->position.x) ||
                        (velocity.y != 0 && slot.position.y == firstHitSlot_->position.y);
  slot.offsetScale =
      isInLine ? Lerp(settings.displaceScale, Vector3(1), Eased(settings.scaleCurve, t)) : Vector3(1);
}

void TouchDisplacement::UpdateDisplaceIntegration() {
  const PlayerInputSettings& settings = game_.tuning.playerInputSettings;
  for (Slot* slot : game_.board.sortedSlotsUpdateList) {
    PositionIntegrator& spring = slot->positionIntegrator;
    if (spring.currentPosition != Vector3(0) || spring.prevPosition != Vector3(0)) {
      spring.Update(game_.board.currentFrameTime, settings.dampingFactor, settings.stiffness);
      if (glm::length(spring.currentPosition) < atRest && glm::length(spring.prevPosition) < atRest)
        spring = {};
    }
    slot->offsetPosition = spring.currentPosition;
    MendOffset(*slot);
  }
}

void TouchDisplacement::ResetDisplace() {
  for (Slot* slot : game_.board.sortedSlotsUpdateList) {
    slot->offsetPosition = slot->prevOffsetPosition = Vector3(0);
    slot->offsetScale = Vector3(1);
    slot->positionIntegrator.ResetAcceleration();
  }
}

}  // namespace QvMatch3
