// A reward to pick up: bundles of stars and coins appear side by side, wait for a tap, and fly to the
// counters.
#pragma once

#include "engine/base/Callback.h"
#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"

// One bundle: as many symbols as its amount, and the amount as a number.
class MoneyPickupAnimationMoney : public Component {
 public:
  enum class Style : int32_t { Coin, Star };

  struct StylePool {
    Style style = Style::Coin;
    ComponentPool pool;  // of symbols

    FIELDS(style, pool)
  };

  Ref<RectTransform> starStyle, coinStyle;
  std::vector<StylePool> stylePools;
  Ref<Label> bottomLabel;

  int index = 0;
  Style style = Style::Coin;
  Vector3 startLocalPosition{0}, startTravelScale{1};

  void Init(int place, Vector3 position, Style look, int count);

  FIELDS(starStyle, coinStyle, stylePools, bottomLabel)
};

class MoneyPickupAnimation : public Component {
 public:
  struct ShowParams {
    int numberOfCoins = 0, numberOfStars = 0;
    Ref<Transform> starDestinationTransform, coinDestinationTransform;
    Callback<> onComplete;
  };

  ComponentPool coinPool;  // of bundles
  float elementWith = 200;

  void Show(ShowParams params);
  void Callback_OnClick();  // has an effect once all bundles have appeared
  void TravelToAnimation();

  HANDLERS(Callback_OnClick)
  FIELDS(coinPool, elementWith)

 private:
  ShowParams showParams;
  std::vector<Ref<MoneyPickupAnimationMoney>> moneyElements;
  bool isInAnimationComplete = false, isInTranslateAnimation = false;
  Runner animationEnumerator{*this};

  Steps DoInAnimation();
  Steps DoTravel();
};
