// Gives a scene object its behaviour. The engine calls a component in this order:
//
//   created (once, when its object is first active) -> enabled -> started (once, before its first frame)
//   -> frame, animate, late frame, settled ... -> disabled -> destroyed
//
// Frame calls visit the components in the order in which they were enabled; of those enabled together, the
// ones that animate come first. A component that needs the places of others in this frame uses a later call.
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
  virtual void OnAnimate() {}  // after all OnFrame calls: for timed changes to fields of other components
  virtual void OnLateFrame() {}
  virtual void OnSettled() {}  // everything is placed as it will be drawn: for components that follow others
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}

  virtual void OnFieldsWritten() {}  // content or an animation has written the component's fields
  virtual void OnAnimated() { OnFieldsWritten(); }  // an animation has written them
  virtual void OnAppPaused(bool) {}                 // the application went to the background, or came back
  virtual void OnAppFocused(bool) {}
  virtual void OnScreenChanged() {}  // the screen shows more or less of the world than before (Screen.h)

  bool enabled() const { return enabled_; }

  // Runs a sequence (a coroutine, see Steps.h): its first step in this call, the others frame by frame. It
  // ends when the object becomes inactive or is destroyed; on an inactive object it doesn't start. To
  // replace, stop or query a sequence, keep it in a Runner (Runner.h).
  void Run(Steps steps);
  void StopRunning();

  FIELDS()

  // The frame calls that a class overrides. The engine makes only these. Drawable and DrawGroup add flags.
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
  bool runs_ = false;                         // the engine may be running sequences of this component
  int framePlace_ = -1, animatedPlace_ = -1;  // in the world's lists
  int lateFramePlace_ = -1, settledPlace_ = -1;
  Runner* runners_ = nullptr;  // its Runner fields, as a linked list
};

inline Runner::Runner(Component& component) : next_(std::exchange(component.runners_, this)) {}

}  // namespace engine
