// The step sequences that the engine runs for components, each with what it waits for.
#pragma once

#include <memory>
#include <vector>

#include "engine/steps/Steps.h"

namespace engine {

class Component;

class RunningSteps {
 public:
  void Start(Component& component, Steps steps);  // the first step runs now
  void Stop(const Component& component);          // all of its sequences, after the step in progress

  // One step of those that are due: either those that wait for the frame's end, or all others.
  void Advance(bool atEndOfFrame);

 private:
  struct Entry;

  std::vector<std::shared_ptr<Entry>> entries_;
};

}  // namespace engine
