// A button for more coins.
#pragma once

#include "game/economy/dialogs/OfferCoins.h"
#include "game/shell/QvSoundSystem.h"

class CurrencyShowButton : public Component {
 public:
  void ButtonCallback_OnPressed() {
    OfferCoins();
    QvSoundSystem::Play(SFXType::ButtonPress);
  }

  HANDLERS(ButtonCallback_OnPressed)
};
