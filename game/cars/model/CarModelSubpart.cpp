#include "game/cars/model/CarModelSubpart.h"

#include "game/cars/model/CarsDB.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Eased.h"
#include "game/shell/QvSoundSystem.h"

using QvMatch3::Eased;

namespace {

Vector3 Direction(Vector3 way) {
  return way == Vector3(0) ? way : glm::normalize(way);
}

}  // namespace

// What is seen of it.

void CarModelSubpart::Show(bool force) {
  QvUtil::SetActive(this, !subpartInfo.removing || force);
  for (SubpartVariant* look : variants)
    QvUtil::SetActive(look, model().modelInfo.SelectedIndex(look->info.groupName) == look->info.index);
  for (const VariantModification& change : variantModifications) {
    if (change.variantIndex == model().modelInfo.SelectedIndex(change.groupName))
      change.rendererToApplyTo->SetMaterial(change.materialIndex, change.materialToApply.get());
  }
}

void CarModelSubpart::Hide() {
  QvUtil::Hide(this);
}

void CarModelSubpart::SetTogether(float together) {
  for (Shape* shape : object().GetAllBelow<Shape>()) shape->together = together;
}

// What it is.

CarModel& CarModelSubpart::model() const {
  return *part->model;
}

std::string CarModelSubpart::displayName() const {
  return QvUtil::HasText(subpartInfo.displayName) ? subpartInfo.displayName : part->displayName();
}

CarModelInfo::VariantGroup* CarModelSubpart::firstVariantGroup() const {
  for (SubpartVariant* look : variants) {
    if (auto* group = model().modelInfo.GetVariantGroup(look->info.groupName)) return group;
  }
  for (const VariantModification& change : variantModifications) {
    if (auto* group = model().modelInfo.GetVariantGroup(change.groupName)) return group;
  }
  return nullptr;
}

bool CarModelSubpart::HasVariantForGroup(const CarModelInfo::VariantGroup& group) const {
  return std::ranges::any_of(variants,
                             [&](SubpartVariant* look) { return look->info.groupName == group.name; }) ||
         std::ranges::find(variantModifications, group.name, &VariantModification::groupName) !=
             variantModifications.end();
}

// Where it is.

Vector3 CarModelSubpart::wayOut() const {
  return Direction(subpartInfo.offset);
}

Vector3 CarModelSubpart::handlePosition() const {
  const Transform& held = handleTransform ? *handleTransform : transform();
  return held.Position() + part->transform().ToWorld(localPositionAtStart) - transform().Position();
}

Vector3 CarModelSubpart::middle() const {
  Vector3 sum(0);
  float weight = 0;
  for (Shape* shape : object().GetAllBelow<Shape>()) {
    if (!shape->object().active()) continue;
    const Shape::Ball ball = shape->Around();
    sum += ball.middle * ball.radius;
    weight += ball.radius;
  }
  return weight > 0 ? sum / weight : transform().Position();
}

void CarModelSubpart::Rest() {
  activeAnimation.Stop();
  SetOffsetPosition(0);
  transform().SetLocalScale(scaleAtStart);
}

void CarModelSubpart::SetOffsetPosition(float share) {
  share_ = Clamp01(share);
  rest_ = Vector3(0);
  transform().SetLocalPosition(localPositionAtStart + subpartInfo.offset * share_);
  SetTogether(1 - share_);
}

void CarModelSubpart::SetExplodeOffset(float share) {
  const Vector3 way = subpartInfo.offset == Vector3(0) ? Vector3(0, 1, 0) : wayOut();
  rest_ = way * CarsDB::instance()->explosionSettings.distanceFromCenter * Clamp01(share);
  transform().SetLocalPosition(localPositionAtStart + rest_);
  SetTogether(1 - Clamp01(share));
}

// How it moves.

Steps CarModelSubpart::InAnimation(float delay) {
  Hide();
  if (delay > 0) co_await Seconds{delay};
  Show();
  if (part->partInfo.animType == CarPartInfo::AnimType::MoveOffset) {
    SetOffsetPosition(1);
    co_await InAnimationOffset();
  } else {
    co_await InAnimationScaleBounce();
  }
}

Steps CarModelSubpart::InAnimationScaleBounce() {
  const auto& settings = CarsDB::instance()->subpartInSettings;
  for (float time = 0;; time += co_await NextFrame{}) {
    const float share = Eased(settings.scaleCurve, InverseLerp(0, settings.inDuration, time));
    transform().SetLocalScale(scaleAtStart * LerpUnclamped(settings.fromScale, settings.toScale, share));
    if (time >= settings.inDuration) break;
  }
}

Steps CarModelSubpart::InAnimationOffset() {
  const auto& settings = CarsDB::instance()->subpartInSettings;
  const Vector3 way = subpartInfo.offset * share_;
  bool hasLanded = false;
  for (float time = 0; time < settings.moveDuration; time += co_await NextFrame{}) {
    const float eased = Eased(settings.moveCurve, time / settings.moveDuration);
    transform().SetLocalPosition(localPositionAtStart + way * (1 - eased));
    SetTogether(1 - share_ * Clamp01(1 - eased));
    if (!hasLanded && eased > 0.9f) {
      hasLanded = true;
      model().Give(-wayOut());
      QvSoundSystem::Play(SFXType::CarLand);
    }
  }
  SetOffsetPosition(0);
}

void CarModelSubpart::Appear() {
  activeAnimation.Start(InAnimationScaleBounce());
}

void CarModelSubpart::RollAway() {
  activeAnimation.Start(DoRollAway());
}

void CarModelSubpart::ShowChange(float scale) {
  activeAnimation.Start(DoShowChange(scale));
}

Steps CarModelSubpart::DoShowChange(float scale) {
  const auto& settings = CarsDB::instance()->subpartBlinkSettings;
  const Vector3 way =
      subpartInfo.overrideChangeAnimOffset ? Direction(subpartInfo.changeAnimOffset) : wayOut();
  const Vector3 from = way * settings.changeOffset * scale;
  for (float time = 0;; time += co_await NextFrame{}) {
    const float share = Eased(settings.moveCurve, InverseLerp(0, settings.inDuration, time));
    transform().SetLocalPosition(localPositionAtStart + rest_ + from * (1 - share));
    if (time >= settings.inDuration) break;
  }
}

void CarModelSubpart::ChangeRotation() {
  isOpen = !isOpen;
  QvSoundSystem::Play(isOpen ? SFXType::CarOpen : SFXType::CarClose);
  openAnimation.Start(DoChangeRotation());
}

// Opening, it swings a little too far. Closing, it bounces off its frame.
Steps CarModelSubpart::DoChangeRotation() {
  const auto& settings = CarsDB::instance()->subpartInSettings;
  const auto& turn = subpartInfo.rotateSettings;
  const float from = angle_, to = isOpen ? turn.outAngle : turn.initialAngle;
  for (float time = 0;; time += co_await NextFrame{}) {
    float share = Eased(settings.openCurve, InverseLerp(0, settings.openDuration, time));
    if (!isOpen) share = 1 - std::abs(1 - share);
    angle_ = LerpUnclamped(from, to, share);
    transform().SetLocalRotation(glm::angleAxis(glm::radians(angle_), turn.axis));
    if (time >= settings.openDuration) break;
  }
}

// A piece whose centre is above the floor rolls, towards the nearer end of the car. Others go on in the
// direction in which they were pulled.
Steps CarModelSubpart::DoRollAway() {
  constexpr float duration = 0.8f, acceleration = 13;
  const Vector3 from = transform().LocalPosition();
  const Quaternion turn = transform().LocalRotation();
  const float radius = localPositionAtStart.y, side = localPositionAtStart.z < 0 ? -1 : 1;
  for (float time = 0; time < duration; time += co_await NextFrame{}) {
    const float distance = acceleration * time * time / 2;
    transform().SetLocalPosition(from + (radius > 0 ? Vector3(0, 0, side) : wayOut()) * distance);
    if (radius > 0)
      transform().SetLocalRotation(glm::angleAxis(side * distance / radius, Vector3(1, 0, 0)) * turn);
  }
  Hide();
  SetOffsetPosition(0);
  transform().SetLocalRotation(turn);
}
