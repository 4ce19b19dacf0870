// A home's button for getting more coins. The shop opens above the home, which stays visible.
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
