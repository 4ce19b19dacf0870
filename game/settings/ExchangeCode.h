// What an exchange code of the publisher is worth, and what the player hears of it.
#pragma once

#include "game/economy/Gift.h"
#include "game/sdk/SdkProxyController.h"

class ExchangeCode {
 public:
  // {"code": "HOME", "Coin": 100, "Goods1": 1}. Amounts may be numbers or texts; none is more than the game
  // can keep.
  static GiftsDefinition ReadAward(const Json& award);

  // For the publisher's answer. What the code is worth is the player's at once, in one save with the note
  // that it was used: whoever is killed before can use it again, and nobody can after.
  static void OnSuccess(const Json& award);
  static void OnFailure(const Orvane::Utils::FailedEventArgs& failure);
};
