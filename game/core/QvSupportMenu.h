// Services of the platform: the page where players rate the game, if "Config" names one, and whether there is
// a network.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

class QvSupportMenu : public Singleton<QvSupportMenu> {
 public:
  bool canRateApp() const;  // if false, players aren't asked for a rating
  void showRateApp(Callback<bool> hasOpened = {}) const;

  bool isNetworkConnected() const;  // doesn't promise that any server can be reached
};
