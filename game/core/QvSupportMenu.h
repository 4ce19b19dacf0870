// What the platform does for the game: the page where players rate it, which "Config" names once there is
// one, and whether there is a network.
#pragma once

#include "game/core/Singletons.h"

class QvSupportMenu : public Singleton<QvSupportMenu> {
 public:
  bool canRateApp() const;   // whoever can't is not asked to
  bool showRateApp() const;  // whether the page did open

  bool isNetworkConnected() const;  // that anybody can be reached through it is not said
};
