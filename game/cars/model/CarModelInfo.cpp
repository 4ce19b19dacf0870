#include "game/cars/model/CarModelInfo.h"

#include <algorithm>

#include "game/home/progress/RoomsBackend.h"

using VariantGroup = CarModelInfo::VariantGroup;

int VariantGroup::selectedVariationIndex() const {
  const int saved =
      RoomsBackend::instance()->GetRoom(carName)->GetVariantGroup(name)->variantGroup->selectedVariationIndex;
  return saved >= 0 && saved < std::ssize(variations) ? saved : 0;
}

void VariantGroup::SetSelectedVariationIndex(int index) {
  const auto chosen = RoomsBackend::instance()->GetRoom(carName)->GetVariantGroup(name);
  chosen->variantGroup->selectedVariationIndex = index;
  chosen->Save();
}

VariantGroup* CarModelInfo::GetVariantGroup(const std::string& name) {
  const auto found = std::ranges::find(variantGroups, name, &VariantGroup::name);
  return found == variantGroups.end() ? nullptr : &*found;
}

int CarModelInfo::SelectedIndex(const std::string& groupName) {
  const VariantGroup* group = GetVariantGroup(groupName);
  return group ? group->selectedVariationIndex() : 0;
}
