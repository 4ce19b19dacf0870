// Holds a sequence that its owner can replace, stop and query.
//
//   Runner animation{*this};  // in a component: the engine advances it each frame, after OnFrame
//   animation.Start(Pop());   // replaces the previous sequence; the first step runs in this call
//   if (animation) ...        // the sequence has not ended
//   animation.Stop();
//
// While the component is inactive, its sequence is paused. A sequence that is never replaced, stopped or
// queried needs no Runner: use Component::Run, which ends it when the object becomes inactive.
//
// Without a component, the owner of the Runner calls Advance. This suits the game rules, which don't depend
// on the engine, and code that has its own clock or pause, or must run at a certain point in the frame.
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

  // A step may release the Runner's owner: when a stage ends, for example, the listener discards the stage.
  // The caller must therefore keep the owner alive during this call. (A reference inside the sequence would
  // keep the owner alive for ever.) Components need no such care: their memory outlives the frame's work.
  void Advance(float time) {
    Steps running = steps_;
    if (!running.Advance(time) && steps_ == running) steps_ = nullptr;
  }

 private:
  friend class World;

  Steps steps_;
  Runner* next_ = nullptr;  // the next Runner of the same component
};

}  // namespace engine
