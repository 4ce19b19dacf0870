// Plays an object's animation. Whenever the object is activated it is in the first state, at time 0, at once.
#pragma once

#include "engine/scene/Animation.h"
#include "engine/scene/Component.h"

namespace engine {

class Animator : public Component {
 public:
  Ref<Animation> animation;
  bool unscaledTime = false;  // goes on while the game's time stands still
  float delay = 0;            // seconds that an activated object stands at the beginning

  // From its beginning, also when it is the current one. A name that there is not changes nothing.
  void Play(const std::string& state);
  void Fire(const std::string& trigger);
  void Stop();  // where it is, until something is played: nothing is written meanwhile

  const std::string& state() const;
  float normalizedTime() const;  // 1 or more once a clip has ended

  void OnEnabled() override;
  void OnAnimate() override;

  HANDLERS(Play, Fire, Stop)
  FIELDS(animation, unscaledTime, delay)

 private:
  struct Bound {  // one number that some clip animates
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
  bool fresh_ = false;  // entered since the last frame: what is seen first is its beginning
  bool stopped_ = false;
  std::vector<Bound> bound_;

  void Bind();
  void Enter(const Animation::State* state);
  void Write();
  void CallEvents(double from, double to);
};

}  // namespace engine
