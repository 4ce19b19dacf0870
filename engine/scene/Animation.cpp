#include "engine/scene/Animation.h"

#include <algorithm>

namespace engine {

const Animation::State* Animation::Find(std::string_view state) const {
  auto found = std::ranges::find(states, state, &State::name);
  return found == states.end() ? nullptr : &*found;
}

void Animation::OnLoaded() {
  for (State& state : states) {
    if (state.duration > 0) continue;
    for (const Track& track : state.tracks) state.duration = std::max(state.duration, track.curve.Duration());
  }
}

}  // namespace engine
