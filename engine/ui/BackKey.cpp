#include "engine/ui/BackKey.h"

#include <cstdint>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

struct Moment {
  int64_t came = -1;  // the frame in which the key event arrived, until the first call of Ask
  int64_t seen = -1;  // the frame for which the event counts

  bool Ask() {
    int64_t frame = Clock::Frame();
    bool fresh = came >= 0 && frame - came <= 1;  // an older one was meant for something that is gone by now
    if (fresh) seen = frame;
    came = -1;
    return seen == frame;
  }
};

struct State {
  Moment down, up;
  bool isHeld = false;   // since a press that was not withheld by KeepFor
  Ref<Component> front;  // the only component that receives the key
};

Static<State> state;

}  // namespace

bool BackKey::IsKept() {
  return state->front && state->front->enabled();
}

void BackKey::Press() {
  state->down.came = Clock::Frame();
  state->isHeld = !IsKept();
}

void BackKey::Release() {
  if (std::exchange(state->isHeld, false)) state->up.came = Clock::Frame();
}

bool BackKey::WentDown() {
  return !IsKept() && state->down.Ask();
}

bool BackKey::WentUp() {
  return !IsKept() && state->up.Ask();
}

void BackKey::KeepFor(Component& front) {
  state->front = &front;
}

bool BackKey::WentDownFor(const Component& front) {
  if (!IsKept() || state->front != &front || !state->down.Ask()) return false;
  state->down.seen = -1;  // the next component in front must not receive the same press
  return true;
}

}  // namespace engine
