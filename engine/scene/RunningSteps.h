// The step sequences that the engine runs for components, and what each is waiting for.
#pragma once

#include <memory>
#include <vector>

#include "engine/steps/Steps.h"

namespace engine {

class Component;

class RunningSteps {
 public:
  void Start(Component& component, Steps steps);  // the first step runs now
  void Stop(const Component& component);          // all of its sequences; a step in progress still finishes

  // Runs one step of each sequence that is due: only those that wait for the frame's end if atEndOfFrame is
  // true, otherwise only the others.
  void Advance(bool atEndOfFrame);

 private:
  struct Entry;

  std::vector<std::shared_ptr<Entry>> entries_;
};

}  // namespace engine
