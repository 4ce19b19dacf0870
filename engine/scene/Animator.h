// Plays an object's animation. Activating the object puts it into the first state, at time 0, at once.
#pragma once

#include "engine/scene/Animation.h"
#include "engine/scene/Component.h"

namespace engine {

class Animator : public Component {
 public:
  Ref<Animation> animation;
  bool unscaledTime = false;  // keeps playing while game time is stopped
  float delay = 0;            // seconds from activation until the first state starts to play

  // Plays a state from its beginning, even if it is the current one. An unknown name changes nothing.
  void Play(const std::string& state);
  void Fire(const std::string& trigger);
  void Stop();  // freezes the current state until the next Play; no fields are written meanwhile

  const std::string& state() const;
  float normalizedTime() const;  // 1 or more once a clip has ended

  void OnEnabled() override;
  void OnAnimate() override;

  HANDLERS(Play, Fire, Stop)
  FIELDS(animation, unscaledTime, delay)

 private:
  struct Bound {  // an animated field, or one number of it
    std::string field;
    Ref<Component> component;
    float* first;
    int count;
    float authored[4];
    bool changed = false;
  };

  const Animation::State* state_ = nullptr;
  double time_ = 0;
  float wait_ = 0;
  bool fresh_ = false;  // the state was just entered: the next frame shows its beginning
  bool stopped_ = false;
  std::vector<Bound> bound_;

  void Bind();
  void Enter(const Animation::State* state);
  void Write();
  void CallEvents(double from, double to);
};

}  // namespace engine
