// Content of an Animator: named states, each a clip of curves for fields of the animated object and of the
// objects below it.
#pragma once

#include "engine/base/Assets.h"

namespace engine {

class Animation : public Asset {
 public:
  // A number that follows a curve: "Panel/RectTransform.offset.y", "Image.tint.a", "RectTransform.scale"
  // (which sets all three).
  struct Track {
    std::string field;
    Curve curve;
    bool relative = false;  // added to the authored value instead of replacing it

    FIELDS(field, curve, relative)
  };

  // Calls an operation of a component on the animated object.
  struct Event {
    float time = 0;
    std::string call;
    std::string argument;

    FIELDS(time, call, argument)
  };

  struct State {
    std::string name;
    float duration = 0;  // 0: as long as its longest curve
    bool loop = false;
    float rate = 0;    // updates per second, for slow continuous motion; 0: every frame
    std::string next;  // the state that follows automatically
    std::vector<Track> tracks;
    std::vector<Event> events;

    FIELDS(name, duration, loop, rate, next, tracks, events)
  };

  struct Trigger {
    std::string name, state;

    FIELDS(name, state)
  };

  std::vector<State> states;  // an activated object starts in the first one
  std::vector<Trigger> triggers;

  const State* Find(std::string_view state) const;
  void OnLoaded() override;

  FIELDS(states, triggers)
};

}  // namespace engine
