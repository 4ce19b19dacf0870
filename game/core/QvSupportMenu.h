// What the platform does for the game: the page where players rate it, which "Config" names once there is
// one, and whether there is a network.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

class QvSupportMenu : public Singleton<QvSupportMenu> {
 public:
  bool canRateApp() const;  // whoever can't is not asked to
  void showRateApp(Callback<bool> hasOpened = {}) const;

  bool isNetworkConnected() const;  // that anybody can be reached through it is not said
};
