#include "game/cars/screens/CarVariantInteractionButton.h"

#include "game/shell/QvSoundSystem.h"

void CarVariantInteractionButton::Init(CarCamera& eye, CarModelSubpart& opening) {
  subpart_ = &opening;
  HangOn(eye);
}

std::optional<Vector3> CarVariantInteractionButton::Anchor(const CarCamera& eye) const {
  if (!subpart_ || !eye.IsFacing(subpart_->forwardDirection)) return std::nullopt;
  return subpart_->middle();
}

void CarVariantInteractionButton::ButtonCallback_OnClick() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  subpart_->ChangeRotation();
}
