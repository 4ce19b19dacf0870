#include "engine/ui/BackKey.h"

#include <cstdint>

#include "engine/base/Clock.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

struct State {
  int64_t pressed = -1;  // the frame in which it came, until somebody asks
  int64_t seen = -1;     // the frame that it counts for
};

Static<State> state;

}  // namespace

void BackKey::Press() {
  state->pressed = Clock::Frame();
}

bool BackKey::WentDown() {
  int64_t frame = Clock::Frame();
  bool fresh = state->pressed >= 0 && frame - state->pressed <= 1;  // an older one was meant for what is gone
  if (fresh) state->seen = frame;
  state->pressed = -1;
  return state->seen == frame;
}

}  // namespace engine
