// What the publisher's side reports: listeners that hear who raised it, and its record where it has one.
#pragma once

#include "engine/base/Callback.h"
#include "game/Engine.h"

namespace Orvane::Api {

template <class Sender, class... Args>
using Event = Listeners<Sender&, const Args&...>;

// Whatever one raises, the other raises as the new sender's own.
template <class From, class To, class... Args>
void PassOn(Event<From, Args...>& from, Event<To, Args...>& to, To& sender) {
  from.Add([&to, &sender](From&, const Args&... args) { to.Call(sender, args...); });
}

}  // namespace Orvane::Api
