// One card in the list of rooms or cars: its picture and name, and whether it is locked, open or complete.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/RectTransform.h"
#include "engine/steps/Steps.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"

class HomeCard : public Component {
 public:
  struct Content {
    std::string title, description;  // keys of the texts
    std::string titleBefore;         // title of the one that must be finished first
    Ref<Sprite> picture;
    bool isOpen = false, isPassed = false;
  };

  Ref<Label> titleLabel, descriptionLabel;
  Ref<Image> mainImage;
  Color lockedColor;                              // of the picture while the card is locked
  std::vector<Ref<RectTransform>> widgetsToHide;  // all looks; at most one is shown
  Ref<RectTransform> lockedStyle, completeStyle, unlockAnimation, passAnimation;
  float unlockAnimationDuration = 0, passAnimationDuration = 0;

  void Init(const Content& content, Callback<> onClick);
  void ShowLocked();
  void ShowOpenNotPassed();
  Steps PassedAnimation();
  Steps UnlockAnimation();

  void Callback_OnClick() { onClick_(); }

  HANDLERS(Callback_OnClick)
  FIELDS(titleLabel, descriptionLabel, mainImage, lockedColor, widgetsToHide, lockedStyle, completeStyle,
         unlockAnimation, passAnimation, unlockAnimationDuration, passAnimationDuration)

 private:
  Content content_;
  Callback<> onClick_;

  void ShowOnly(RectTransform* look);
};
