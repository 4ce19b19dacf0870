// The first thing that players see: a bar that fills while the main scene loads in the background, then a
// button that lets it in.
#pragma once

#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/shell/FadesAway.h"

class SplashScreen : public Component {
 public:
  std::string sceneName = "MainUI";
  bool showTermsOfServiceDialog = false;  // has no effect
  Ref<Image> progressBarSprite;           // not read
  Ref<Slider> progressBarSlider;
  Ref<Object> playBtn;
  Ref<FadingLook> valley;  // what lies behind all this; it turns into the home
  std::string home;        // in the next scene; its animation "ComingHome" plays meanwhile

  void OnPlayBtnClick() { allowSceneActivation = true; }

  void OnEnabled() override;

  HANDLERS(OnPlayBtnClick)
  FIELDS(sceneName, showTermsOfServiceDialog, progressBarSprite, progressBarSlider, playBtn, valley, home)

 private:
  Runner animationEnumerator{*this};
  bool allowSceneActivation = false;

  Steps Start();
  void SetProgress(float progress);
};
