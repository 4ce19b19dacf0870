#include "engine/ui/BackKey.h"

#include <cstdint>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/scene/Component.h"

namespace engine {
namespace {

struct State {
  int64_t pressed = -1;  // the frame in which it came, until somebody asks
  int64_t seen = -1;     // the frame that it counts for
  Ref<Component> front;  // who alone hears of it
};

Static<State> state;

bool IsKept() {
  return state->front && state->front->enabled();
}

bool Ask() {
  int64_t frame = Clock::Frame();
  bool fresh = state->pressed >= 0 && frame - state->pressed <= 1;  // an older one was meant for what is gone
  if (fresh) state->seen = frame;
  state->pressed = -1;
  return state->seen == frame;
}

}  // namespace

void BackKey::Press() {
  state->pressed = Clock::Frame();
}

bool BackKey::WentDown() {
  return !IsKept() && Ask();
}

void BackKey::KeepFor(Component& front) {
  state->front = &front;
}

bool BackKey::WentDownFor(const Component& front) {
  if (!IsKept() || state->front != &front || !Ask()) return false;
  state->seen = -1;  // whoever comes forward now must not hear of the same press
  return true;
}

}  // namespace engine
