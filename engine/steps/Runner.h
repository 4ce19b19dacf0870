// A field for a sequence that its owner can replace, stop and ask about.
//
//   Runner animation{*this};  // in a component: the engine advances it each frame, after OnFrame
//   animation.Start(Pop());   // in place of the one before; its first step runs in this call
//   if (animation) ...        // it has not ended
//   animation.Stop();
//
// While the component is inactive its sequence rests, and goes on later. What nobody asks about needs no
// field: Component::Run ends it when the object becomes inactive.
//
// Without a component, whoever has the field calls Advance: the rules, which know no engine, and what has a
// clock or a pause of its own, or must come before something else in its frame.
//
// A sequence that must not begin within the call that starts it begins with co_await NextFrame{}.
#pragma once

#include "engine/steps/Steps.h"

namespace engine {

class Component;

class Runner {
 public:
  Runner() = default;
  explicit Runner(Component& component);  // Component.h
  Runner(const Runner&) = delete;

  void Start(Steps steps) {
    steps_ = std::move(steps);
    Advance(0);
  }
  void Stop() { steps_ = nullptr; }  // the step in progress still ends
  explicit operator bool() const { return static_cast<bool>(steps_); }

  // A step may let go of the very thing that has this field: whoever hears that a stage is over clears it
  // away. So whoever advances it holds that thing meanwhile; its own sequence would hold it for good. A
  // component's memory outlives the frame's work.
  void Advance(float time) {
    Steps running = steps_;
    if (!running.Advance(time) && steps_ == running) steps_ = nullptr;
  }

 private:
  friend class World;

  Steps steps_;
  Runner* next_ = nullptr;  // of the same component
};

}  // namespace engine
