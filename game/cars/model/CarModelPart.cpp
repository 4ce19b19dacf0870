#include "game/cars/model/CarModelPart.h"

#include "game/cars/model/CarModel.h"
#include "game/core/QvUtil.h"

// Ownership.

bool CarModelPart::isOwned() const {
  return partInfo.isDefault || model->roomBackend()->IsOwned(object().name);
}

void CarModelPart::SetIsOwned(bool owned) {
  const auto record = model->roomBackend()->GetVisualObject(object().name);
  record->visualObject->isOwned = owned;
  record->visualObject->selectedVariationIndex = 0;
  record->Save();
}

bool CarModelPart::isUnlocked() const {
  return partInfo.groupIndex <= 0 || model->IsAllElementsPickedUpInGroup(partInfo.groupIndex - 1);
}

bool CarModelPart::shouldShow() const {
  return isOwned() && std::ranges::none_of(partInfo.hideWhenAnyActive,
                                           [](CarModelPart* other) { return other && other->isOwned(); });
}

std::string CarModelPart::displayName() const {
  return QvUtil::HasText(partInfo.displayName) ? partInfo.displayName : object().name;
}

Sprite* CarModelPart::picture() const {
  return Assets::Load<Sprite>(Concat("cars/", model->object().name, "/", object().name));
}

// What is seen of it.

void CarModelPart::SetActiveIfOwned() {
  QvUtil::SetActive(this, shouldShow());
  for (CarModelSubpart* piece : subparts) piece->Show();
}

void CarModelPart::HideSubparts() {
  for (CarModelSubpart* piece : subparts) piece->Hide();
}

void CarModelPart::ShowSubpartsIfRemoving() {
  for (CarModelSubpart* piece : subparts) {
    if (piece->subpartInfo.removing) piece->Show(true);
  }
}

Vector3 CarModelPart::buttonHandlePosition() const {
  return (buttonHandleTransform ? *buttonHandleTransform : transform()).Position();
}

Vector3 CarModelPart::directionHandlePosition() const {
  return buttonHandlePosition() + (subparts.empty() ? Vector3(0) : subparts.front()->subpartInfo.offset);
}

std::vector<CarModelSubpart*> CarModelPart::subpartsWithInteraction() const {
  std::vector<CarModelSubpart*> opening;
  for (CarModelSubpart* piece : subparts) {
    if (piece->subpartInfo.rotateSettings.enabled) opening.push_back(piece);
  }
  return opening;
}

CarModelInfo::VariantGroup* CarModelPart::firstVariantGroup() const {
  for (CarModelSubpart* piece : subparts) {
    if (auto* group = piece->firstVariantGroup()) return group;
  }
  return nullptr;
}
