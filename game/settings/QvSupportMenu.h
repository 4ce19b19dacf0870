// The way to the page where players rate the game. "Config" says where it is, once there is one.
#pragma once

#include "game/core/Singletons.h"

class QvSupportMenu : public Singleton<QvSupportMenu> {
 public:
  bool canRateApp() const;   // whoever can't is not asked to
  bool showRateApp() const;  // whether the page did open
};
