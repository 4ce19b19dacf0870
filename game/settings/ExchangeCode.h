// Gives the player the award of a publisher's exchange code, and shows a message about it.
#pragma once

#include "game/economy/Gift.h"
#include "game/sdk/SdkProxyController.h"

class ExchangeCode {
 public:
  // Reads an award such as {"code": "HOME", "Coin": 100, "Goods1": 1}. Amounts may be numbers or texts, and
  // are limited to what the game can store.
  static GiftsDefinition ReadAward(const Json& award);

  // Called for the publisher's answer. The award is given at once, and saved together with a note that the
  // code was used. If the program is killed before that save, the code can be used again; afterwards it
  // can't.
  static void OnSuccess(const Json& award);
  static void OnFailure(const Orvane::Utils::FailedEventArgs& failure);
};
