// How something on a page of the shop comes in, and makes room.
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
  Steps DoAnimateOut(float delay) {  // for whoever advances it
    if (animationIn) animationIn->Stop();
    return animationOut ? animationOut->DoPlay(delay, {}) : nullptr;
  }
};
