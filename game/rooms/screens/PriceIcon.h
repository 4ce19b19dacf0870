// Shows the currency of a price on an image: the star or the coin.
#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/Image.h"
#include "game/Engine.h"
#include "game/core/CurrencyType.h"

class PriceIcon : public Component {
 public:
  Ref<Sprite> star, coin;

  void Show(CurrencyType currency) {
    object().Get<Image>()->SetSprite(currency == CurrencyType::diamonds ? star : coin);
  }

  FIELDS(star, coin)
};
