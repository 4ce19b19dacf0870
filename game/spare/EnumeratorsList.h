// Runs several step sequences in parallel, in game time, each after its own delay. The owner calls Update
// once in each of its own steps, until it returns false. Without delays, Together does the same, and with any
// clock.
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
    Callback<> interuptionHandler;  // stored for the owner; never called here
    bool started = false;
    bool useScaledTime = false;
  };

  EnumeratorsList& Add(Steps e, float delay = 0, Callback<> onStart = {}, Callback<> interuptionHandler = {},
                       bool useScaledTime = false);
  EnumeratorsList& Clear();

  // Advances each sequence by one step. Returns true while any is waiting or running. Finished sequences stay
  // in the list until Clear.
  bool Update();

 private:
  std::vector<EnumeratorDesc> list;
};
