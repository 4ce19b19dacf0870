// Swatches for choosing the colour of a group of pieces. A choice is saved, and seen on the car, at once. The
// car can be turned meanwhile. A tap beside the swatches, or on their button, closes the panel.
#pragma once

#include "engine/ui/Image.h"
#include "game/cars/model/CarModel.h"
#include "game/core/InputHandler.h"
#include "game/economy/dialogs/ThanksHeldBack.h"

class CarVariationPanel;

class CarVariationButton : public Component {
 public:
  Ref<Image> image;
  Ref<Object> chosen;  // marks the player's choice
  int variationIndex = 0;

  void Init(CarVariationPanel& owner, int index);
  void ShowChosen();
  void OnClick();

  HANDLERS(OnClick)
  FIELDS(image, chosen)

 private:
  Ref<CarVariationPanel> variationPanel_;
};

class CarVariationPanel : public Component {
 public:
  ComponentPool buttonPool;    // of CarVariationButton
  float buttonPadding = 0;     // between two buttons
  float introDuration = 0.5f;  // seconds in which taps don't close it
  Ref<InputHandler> inputHandler;

  void Show(CarModel& shown, const std::string& groupName, Callback<> onClosed);
  CarModelInfo::VariantGroup& variantGroup() const { return *car_->modelInfo.GetVariantGroup(group_); }

  void ButtonCallback_OnChange(int index);  // called by a swatch
  void OnBackgroundClick();

  void OnEnabled() override;
  void OnFrame() override;
  void OnDisabled() override;

  HANDLERS(OnBackgroundClick)
  FIELDS(buttonPool, buttonPadding, introDuration, inputHandler)

 private:
  Ref<CarModel> car_;
  std::string group_;
  Callback<> onClosed_;
  std::vector<Ref<CarVariationButton>> buttons_;
  float time_ = 0;                        // since it was shown
  std::optional<ThanksHeldBack> thanks_;  // while it is open: they would close it

  void OnInputHandlerClick(Vector2) { OnBackgroundClick(); }
};
