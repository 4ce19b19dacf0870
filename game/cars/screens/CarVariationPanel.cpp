#include "game/cars/screens/CarVariationPanel.h"

#include "engine/base/Clock.h"
#include "game/core/LineUp.h"
#include "game/core/QvUtil.h"
#include "game/shell/FadingPicture.h"
#include "game/shell/QvSoundSystem.h"

void CarVariationButton::Init(CarVariationPanel& owner, int index) {
  variationPanel_ = &owner;
  variationIndex = index;
  QvUtil::SetColor(image, owner.variantGroup().variations[static_cast<size_t>(index)].uiSpriteColor);
  ShowChosen();
}

void CarVariationButton::ShowChosen() {
  QvUtil::SetActive(chosen, variationPanel_->variantGroup().selectedVariationIndex() == variationIndex);
}

void CarVariationButton::OnClick() {
  QvSoundSystem::Play(SFXType::Flip);
  variationPanel_->ButtonCallback_OnChange(variationIndex);
}

void CarVariationPanel::Show(CarModel& shown, const std::string& groupName, Callback<> onClosed) {
  car_ = &shown;
  group_ = groupName;
  onClosed_ = std::move(onClosed);
  time_ = 0;
  buttonPool.Clear();
  buttons_.clear();
  for (int i = 0; i < std::ssize(variantGroup().variations); ++i) {
    buttons_.push_back(buttonPool.Next<CarVariationButton>(true));
    buttons_.back()->Init(*this, i);
  }
  buttonPool.HideNotUsed();
  LineUp(buttons_, Line::Row, buttonPadding);
  QvUtil::Show(this);
}

// Also called when the screen that hid it has closed.
void CarVariationPanel::OnEnabled() {
  thanks_.emplace();
  if (inputHandler) inputHandler->onClick.Add({this, &CarVariationPanel::OnInputHandlerClick});
}

void CarVariationPanel::OnFrame() {
  time_ += Clock::FrameTime();
}

void CarVariationPanel::OnDisabled() {
  if (inputHandler) inputHandler->onClick.Remove({this, &CarVariationPanel::OnInputHandlerClick});
  thanks_.reset();
}

void CarVariationPanel::ButtonCallback_OnChange(int index) {
  variantGroup().SetSelectedVariationIndex(index);
  car_->RefreshVisibilityOnParts();
  car_->ShowChange(variantGroup());
  for (CarVariationButton* button : buttons_) button->ShowChosen();
}

void CarVariationPanel::OnBackgroundClick() {
  if (time_ < introDuration) return;  // the second of two quick taps on the thing that opened it
  FadingPicture::Leave(object());
  QvUtil::Hide(this);
  const Callback<> closed = std::exchange(onClosed_, {});
  closed();
}
