// The first screen that players see: a bar that fills while the main scene loads in the background, and then
// a button that opens that scene.
#pragma once

#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/shell/FadesAway.h"

class SplashScreen : public Component {
 public:
  std::string sceneName = "MainUI";
  bool showTermsOfServiceDialog = false;  // has no effect
  Ref<Image> progressBarSprite;           // never read
  Ref<Slider> progressBarSlider;
  Ref<Object> playBtn;
  Ref<FadingLook> valley;  // the background, which changes into the home
  std::string home;        // an object in the next scene, which plays "ComingHome"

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
