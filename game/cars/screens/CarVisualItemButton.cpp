#include "game/cars/screens/CarVisualItemButton.h"

#include "game/shell/QvSoundSystem.h"

void CarVisualItemButton::Init(CarCamera& eye, CarModelPart& sold, Callback<Ref<CarModelPart>> onBuy) {
  part_ = &sold;
  onBuy_ = std::move(onBuy);
  HangOn(eye);
}

std::optional<Vector3> CarVisualItemButton::Anchor(const CarCamera&) const {
  if (!part_ || part_->isOwned() || !part_->isUnlocked()) return std::nullopt;
  return part_->buttonHandlePosition();
}

void CarVisualItemButton::ButtonCallback_OnBuyButton() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  onBuy_(part_);
}
