// Runs several step sequences side by side by the game's clock, each after a delay of its own. Their owner
// calls Update once in each of its own steps, for as long as it answers true. Without delays, and by any
// time, Together does the same.
#pragma once

#include "engine/base/Callback.h"
#include "engine/steps/Steps.h"
#include "game/Engine.h"

class EnumeratorsList {
 public:
  struct EnumeratorDesc {
    Steps enumerator;
    float delay = 0;  // seconds of game time, whatever useScaledTime says
    Callback<> onStart;
    Callback<> interuptionHandler;  // kept for the owner; never called here
    bool started = false;
    bool useScaledTime = false;
  };

  EnumeratorsList& Add(Steps e, float delay = 0, Callback<> onStart = {}, Callback<> interuptionHandler = {},
                       bool useScaledTime = false);
  EnumeratorsList& Clear();

  // One step of each. True while any of them waits or goes on. Finished ones stay until Clear.
  bool Update();

 private:
  std::vector<EnumeratorDesc> list;
};
