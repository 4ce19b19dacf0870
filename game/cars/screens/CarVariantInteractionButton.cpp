#include "game/cars/screens/CarVariantInteractionButton.h"

#include "game/core/QvUtil.h"
#include "game/shell/QvSoundSystem.h"

void CarVariantInteractionButton::Init(CarCamera& eye, CarModelSubpart& opening) {
  camera_ = &eye;
  subpart_ = &opening;
  SetPositionOfBuyButton();
}

void CarVariantInteractionButton::SetPositionOfBuyButton() {
  if (!camera_ || !subpart_) return;
  const bool isSeen = camera_->IsFacing(subpart_->forwardDirection);
  QvUtil::SetActive(buyButtonContanier.get(), isSeen);
  if (isSeen) buyButtonContanier->SetPosition(camera_->PlaceOf(subpart_->middle()));
}

void CarVariantInteractionButton::ButtonCallback_OnClick() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  subpart_->ChangeRotation();
}
