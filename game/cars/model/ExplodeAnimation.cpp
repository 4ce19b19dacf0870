#include "game/cars/model/ExplodeAnimation.h"

#include "game/cars/model/CarModel.h"
#include "game/cars/model/CarsDB.h"

void ExplodeAnimation::Init(const CarModel& model) {
  partDefinitions.clear();
  staying_.clear();
  for (CarModelPart* part : model.parts) {
    if (!part->shouldShow()) continue;
    if (part->partInfo.suspendExploding) {
      staying_.push_back(part);
      continue;
    }
    const int group = part->partInfo.explodeGroupIndex;
    auto place = std::ranges::find(partDefinitions, group, &PartDefinition::sortingGroupIndex);
    if (place == partDefinitions.end()) place = partDefinitions.insert(place, {group, {}});
    place->parts.push_back(part);
  }
  std::ranges::sort(partDefinitions, std::greater(), &PartDefinition::sortingGroupIndex);
  SetTimeTo(0);
}

void ExplodeAnimation::SetTimeTo(float time) {
  const auto count = static_cast<float>(partDefinitions.size());
  for (float before = 0; const PartDefinition& group : partDefinitions) {
    for (CarModelPart* part : group.parts) {
      for (CarModelSubpart* piece : part->subparts) piece->SetExplodeOffset(Clamp01(time * count - before));
    }
    ++before;
  }
  for (CarModelPart* part : staying_) {
    for (CarModelSubpart* piece : part->subparts) piece->SetTogether(1 - Clamp01(time * count));
  }
}

float ExplodeAnimation::ClosestFullTime(float time, float changeDirection) const {
  if (!hasParts()) return 0;
  const auto count = static_cast<float>(partDefinitions.size());
  const float least = CarsDB::instance()->explosionSettings.minValueWhenSwitch;
  const float whole = std::floor(time * count), share = time * count - whole;
  const bool goesOn = share > (changeDirection < 0 ? 1 - least : least);
  return Clamp01((goesOn ? whole + 1 : whole) / count);
}
