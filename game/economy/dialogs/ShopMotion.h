// The animations with which an element of the shop enters and leaves the page.
#pragma once

#include "game/shell/CurrencyPrefabAnimation.h"

class ShopMotion : public Component {
 public:
  Ref<CurrencyPrefabAnimation> animationIn, animationOut;

  void AnimateIn(float delay) {
    if (!animationIn) return;
    animationIn->Init();
    animationIn->Play(delay, {});
  }
  Steps DoAnimateOut(float delay) {  // run by the caller
    if (animationIn) animationIn->Stop();
    return animationOut ? animationOut->DoPlay(delay, {}) : nullptr;
  }
};
