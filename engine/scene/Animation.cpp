#include "engine/scene/Animation.h"

#include <algorithm>

#include "engine/base/Log.h"

namespace engine {

const Animation::State* Animation::Find(std::string_view state) const {
  auto found = std::ranges::find(states, state, &State::name);
  return found == states.end() ? nullptr : &*found;
}

void Animation::OnLoaded() {
  auto check = [&](const std::string& by, const std::string& state) {
    if (!Find(state))
      Log::Error("assets/", name(), ".json: ", by, " leads to the missing state \"", state, "\"");
  };
  for (const State& state : states) {
    if (!state.next.empty()) check(state.name, state.next);
  }
  for (const Trigger& trigger : triggers) check(trigger.name, trigger.state);
  for (State& state : states) {
    if (state.duration > 0) continue;
    for (const Track& track : state.tracks) state.duration = std::max(state.duration, track.curve.Duration());
  }
}

}  // namespace engine
