// Shows the player's balance of one currency. Rewards fly to its symbol, which shines when they arrive.
#pragma once

#include "engine/ui/Label.h"
#include "game/core/CurrencyType.h"
#include "game/shell/UIQvParticleCreator.h"

class CurrencyDisplay : public Component {
 public:
  Ref<Label> countLabel;
  Ref<Transform> currencySymbol;
  CurrencyType currencyType = CurrencyType::coins;
  UIQvParticleCreator particleCreator;  // its effect "Shine"

  void Init(int64_t count);  // also removes old shine effects
  void DisplayCount(int64_t count);
  void ShowShineParticle();

  FIELDS(countLabel, currencySymbol, currencyType, particleCreator)
};
