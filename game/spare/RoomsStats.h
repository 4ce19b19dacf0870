// A tool for setting prices: loads each room in turn, and logs how many stars its things cost.
#pragma once

#include "engine/base/Calls.h"
#include "engine/scene/Component.h"
#include "game/Engine.h"

class RoomsStats : public Component {
 public:
  void CheckStats();

  HANDLERS(CheckStats)

 private:
  Runner action{*this};

  Steps DoCheckStats();
};
