#include "game/match3/input/MatchChipAffector.h"

#include <utility>

#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

SwitchAnimation::SwitchAnimation(const Slot& slot, IntVector2 cameFrom, Chip* otherChip)
    : isSet_(true),
      chip_(slot.chip()),
      otherChip_(otherChip),
      from_(slot.board->LocalPositionOfCenter(cameFrom)),
      to_(slot.localPositionOfCenter()) {}

void SwitchAnimation::Show(float progress) const {
  if (chip_) chip_->shown.localPosition = LerpUnclamped(from_, to_, progress);
  if (otherChip_) otherChip_->shown.localPosition = LerpUnclamped(to_, from_, progress);
}

MatchChipAffector::MatchChipAffector(Match3Game& game, const InitArguments& arguments)
    : ChipAffectorBase(game),
      settings_(tuning.swipeAffectorSettings),
      arguments_(arguments),
      switch_(arguments.cameFromPosition ? SwitchAnimation(*arguments.originSlot, *arguments.cameFromPosition,
                                                           arguments.otherChipToMove)
                                         : SwitchAnimation()) {
  if (arguments.isCreatingPowerup || !arguments.cameFromPosition || !settings_.ignoreBoltsWithoutPowerup)
    AddBolts();
  for (const Slot* slot : arguments.matchingSlots) {
    if (slot->chip()) chips_.push_back({slot->chip(), slot->chip()->shown.brightness});
  }
  ShowSwitch(0);
}

void MatchChipAffector::AddBolts() {
  for (Slot* slot : arguments_.matchingSlots) {
    bolts_.push_back(&game.CreateLightingBolt(
        arguments_.isCreatingPowerup ? LightingBolt::Kind::Powerup : LightingBolt::Kind::Chip,
        *arguments_.originSlot, *slot));
    for (IntVector2 step : IntVector2::upDownLeftRight) {
      Slot* neighbour = game.GetSlot(slot->position + step);
      if (!neighbour || !neighbour->isDestroyedByMatchingNextTo() ||
          Contains(arguments_.ignoreSlots, neighbour))
        continue;
      bolts_.push_back(&game.CreateLightingBolt(LightingBolt::Kind::Chip, *slot, *neighbour));
      bolts_.back()->hasParticle = false;
    }
  }
}

void MatchChipAffector::ShowSwitch(float progress) {
  switch_.Show(progress);
  for (LightingBolt* bolt : bolts_) {
    bolt->isShown = !switch_ || progress >= 1;
    bolt->SetPositionFromChips();
  }
}

void MatchChipAffector::Update() {
  duration_ += board.currentFrameTime;
  angle_ += board.currentFrameTime * settings_.angleSpeed;
  const float moved = settings_.moveDuration > 0 ? InverseLerp(0, settings_.moveDuration, duration_) : 1;
  const float swollen = settings_.scaleDuration > 0 ? InverseLerp(0, settings_.scaleDuration, duration_) : 1;
  const bool isStillMoving = switch_ && moved < 1;

  const Vector3 centre = arguments_.originSlot->localPositionOfCenter();
  const float scale =
      Lerp(1.0f, arguments_.isCreatingPowerup ? settings_.createPowerupScale : settings_.upScale, swollen);
  for (Slot* slot : arguments_.matchingSlots) {
    slot->offsetScale = {scale, scale, 1};
    if (arguments_.isCreatingPowerup) {
      const Vector3 way = centre - slot->localPositionOfCenter();
      slot->offsetPosition = way == Vector3(0) ? way : glm::normalize(way) * settings_.pullOffset;
      if (slot == arguments_.originSlot) continue;
    }
    if (!bolts_.empty() && !(settings_.offsetTillMoveEnd && isStillMoving))
      slot->offsetPosition += Shake(*slot, centre, settings_, angle_);
    if (slot->isSlotGravitySuspended()) slot->offsetPosition = Vector3(0);
  }
  if (!(settings_.offsetTillMoveEnd && isStillMoving)) {
    for (const Lit& lit : chips_)
      lit.chip->shown.brightness = Lerp(lit.brightness, settings_.brightness, swollen);
  }
  ShowSwitch(moved < 1 ? Eased(settings_.moveCurve, moved) : 1);
}

void MatchChipAffector::AddToInputAffectorExport(InputAffectorExport& record) {
  ShowSwitch(1);
  if (!bolts_.empty()) record.affectorExports.push_back({arguments_.originSlot, std::exchange(bolts_, {})});
}

void MatchChipAffector::GiveLightingBoltsTo(std::vector<LightingBolt*>& list) {
  list.insert(list.end(), bolts_.begin(), bolts_.end());
  bolts_.clear();
}

void MatchChipAffector::Clear() {
  switch_.Show(1);
  for (Slot* slot : arguments_.matchingSlots) slot->ResetOffsets();
  for (const Lit& lit : chips_) lit.chip->shown.brightness = 1;
  for (LightingBolt* bolt : std::exchange(bolts_, {})) game.RemoveFromGame(bolt);
  lockContainer.UnlockAll();
}

}  // namespace QvMatch3
