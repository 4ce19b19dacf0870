#include "engine/ui/BackKey.h"

#include <cstdint>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

struct Moment {
  int64_t came = -1;  // in which frame, until somebody asks
  int64_t seen = -1;  // the frame that it counts for

  bool Ask() {
    int64_t frame = Clock::Frame();
    bool fresh = came >= 0 && frame - came <= 1;  // an older one was meant for what is gone
    if (fresh) seen = frame;
    came = -1;
    return seen == frame;
  }
};

struct State {
  Moment down, up;
  bool isHeld = false;   // by a press that was meant for everyone
  Ref<Component> front;  // who alone hears of it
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
  state->down.seen = -1;  // whoever comes forward now must not hear of the same press
  return true;
}

}  // namespace engine
