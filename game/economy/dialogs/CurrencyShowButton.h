// A home's button for more coins. They are offered above the home, which stays in sight.
#pragma once

#include "game/economy/dialogs/OfferCoins.h"
#include "game/shell/QvSoundSystem.h"

class CurrencyShowButton : public Component {
 public:
  void ButtonCallback_OnPressed() {
    OfferCoins(true);
    QvSoundSystem::Play(SFXType::ButtonPress);
  }

  HANDLERS(ButtonCallback_OnPressed)
};
