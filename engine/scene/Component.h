// What gives a scene object its behaviour. The engine calls a component in this order:
//
//   created (once, when its object is first active) -> enabled -> started (once, before its first frame)
//   -> frame, animate, late frame, settled ... -> disabled -> destroyed
//
// In each call they come in the order in which they were enabled; among those that are enabled together, the
// ones that animate come first. Who follows others does so in a later call.
//
// A component may switch off or destroy its own object in any of these calls.
#pragma once

#include "engine/base/Types.h"
#include "engine/steps/Runner.h"

namespace engine {

class Object;
class Transform;

class Component : public Referable {
 public:
  Object& object() const { return *object_; }
  Transform& transform() const;

  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStarted() {}
  virtual void OnFrame() {}
  virtual void OnAnimate() {}  // after all frame calls: for what writes into others' fields by the clock
  virtual void OnLateFrame() {}
  virtual void OnSettled() {}  // everything stands as it will be drawn: for what follows others
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}

  virtual void OnFieldsWritten() {}                 // content or an animation has written into its fields
  virtual void OnAnimated() { OnFieldsWritten(); }  // an animation has
  virtual void OnAppPaused(bool) {}                 // the application went to the background, or came back
  virtual void OnAppFocused(bool) {}
  virtual void OnScreenChanged() {}  // it shows more of the world than before, or less (Screen.h)

  bool enabled() const { return enabled_; }

  // The engine advances the sequence each frame from now on. Its first step runs in this call; it ends when
  // the object becomes inactive or is destroyed. On an inactive object nothing runs. One that is to be
  // replaced, stopped or asked about has a field: Runner.h.
  void Run(Steps steps);
  void StopRunning();

  FIELDS()

  // Which of the frame calls a class has at all: the others cost nothing.
  enum FrameCalls { HasStarted = 1, HasFrame = 2, HasAnimate = 4, HasLateFrame = 8, HasSettled = 64 };

  template <class T>
  static int TraitsOf() {
    int calls = 0;
    if (!std::is_same_v<decltype(&T::OnStarted), void (Component::*)()>) calls |= HasStarted;
    if (!std::is_same_v<decltype(&T::OnFrame), void (Component::*)()>) calls |= HasFrame;
    if (!std::is_same_v<decltype(&T::OnAnimate), void (Component::*)()>) calls |= HasAnimate;
    if (!std::is_same_v<decltype(&T::OnLateFrame), void (Component::*)()>) calls |= HasLateFrame;
    if (!std::is_same_v<decltype(&T::OnSettled), void (Component::*)()>) calls |= HasSettled;
    return calls;
  }

 private:
  friend class Object;
  friend class Runner;
  friend class World;
  friend struct FrameList;

  Object* object_ = nullptr;
  bool creating_ = false, created_ = false, enabled_ = false, started_ = false;
  bool runs_ = false;                         // the engine has had a sequence of this component
  int framePlace_ = -1, animatedPlace_ = -1;  // in the world's lists
  int lateFramePlace_ = -1, settledPlace_ = -1;
  Runner* runners_ = nullptr;  // its fields of that kind
};

inline Runner::Runner(Component& component) : next_(std::exchange(component.runners_, this)) {}

}  // namespace engine
