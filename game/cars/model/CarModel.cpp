#include "game/cars/model/CarModel.h"

#include "game/cars/model/CarsDB.h"
#include "game/match3/tuning/Eased.h"
#include "game/persistence/SavedTogether.h"

using QvMatch3::Eased;

PartCollider PartCollider::Of(const Shape& shape) {
  return {shape.object().GetAbove<CarModelPart>(), shape.object().GetAbove<CarModelSubpart>()};
}

CarModelInfo::VariantGroup* PartCollider::variantGroup() const {
  if (auto* group = subpart ? subpart->firstVariantGroup() : nullptr) return group;
  return part ? part->firstVariantGroup() : nullptr;
}

void CarModel::InitForRuntime() {
  const SavedTogether records;  // the first visit creates some
  RefreshVisibilityOnParts();
  for (CarModelPart* part : parts) {
    for (CarModelSubpart* piece : part->subparts) piece->Rest();
  }
  nuts.Clear();
  explodeAnimation.Init(*this);
}

// What is owned.

ProgressState CarModel::GetProgressState() const {
  ProgressState state;
  for (CarModelPart* part : parts) {
    if (part->partInfo.isDefault) continue;
    ++state.total;
    state.completed += part->isOwned();
  }
  return state;
}

std::vector<CarModelPart*> CarModel::AvailablePartsAsTasks() const {
  std::vector<CarModelPart*> available;
  for (CarModelPart* part : parts) {
    if (!part->isOwned() && part->isUnlocked()) available.push_back(part);
  }
  return available;
}

bool CarModel::IsAllElementsPickedUpInGroup(int index) const {
  return std::ranges::all_of(
      parts, [&](CarModelPart* part) { return part->partInfo.groupIndex != index || part->isOwned(); });
}

CarModelPart* CarModel::GetPart(const std::string& name) const {
  for (CarModelPart* part : parts) {
    if (part->object().name == name) return part;
  }
  return nullptr;
}

std::vector<CarModelSubpart*> CarModel::AllOwnedSubpartsInVariantGroup(
    const CarModelInfo::VariantGroup& group) const {
  std::vector<CarModelSubpart*> changing;
  for (CarModelPart* part : parts) {
    if (!part->isOwned()) continue;
    const auto& groups = part->partInfo.animateChangeWithVariations;
    const bool isAll = std::ranges::find(groups, group.name) != groups.end();
    for (CarModelSubpart* piece : part->subparts) {
      if (isAll || piece->HasVariantForGroup(group)) changing.push_back(piece);
    }
  }
  return changing;
}

// What is seen.

void CarModel::RefreshVisibilityOnParts() {
  for (CarModelPart* part : parts) part->SetActiveIfOwned();
}

void CarModel::ShowChange() {
  animation.Start(DoShowChange());
}

void CarModel::ShowChange(const CarModelInfo::VariantGroup& group, float scale) {
  for (CarModelSubpart* piece : AllOwnedSubpartsInVariantGroup(group)) piece->ShowChange(scale);
}

void CarModel::Give(Vector3 way) {
  giving_.Start(DoGive(way));
}

Steps CarModel::DoShowChange() {
  const auto& settings = CarsDB::instance()->subpartBlinkSettings;
  for (float time = 0;; time += co_await NextFrame{}) {
    const float share = Eased(settings.moveCurve, InverseLerp(0, settings.inDuration, time));
    transform().SetLocalScale(Vector3(LerpUnclamped(settings.changeScale, 1.0f, share)));
    if (time >= settings.inDuration) break;
  }
  transform().SetLocalScale(Vector3(1));
}

Steps CarModel::DoGive(Vector3 way) {
  const auto& settings = CarsDB::instance()->giveSettings;
  for (float time = 0; time < settings.duration; time += co_await NextFrame{})
    transform().SetLocalPosition(way * settings.distance * settings.curve.Evaluate(time / settings.duration));
  transform().SetLocalPosition(Vector3(0));
}
