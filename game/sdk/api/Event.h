// Events from the publisher's side. Listeners receive the sender, and the event's record if it has one.
#pragma once

#include "engine/base/Callback.h"
#include "game/Engine.h"

namespace Orvane::Api {

template <class Sender, class... Args>
using Event = Listeners<Sender&, const Args&...>;

// Forwards an event: whenever from is raised, to is raised with the new sender.
template <class From, class To, class... Args>
void PassOn(Event<From, Args...>& from, Event<To, Args...>& to, To& sender) {
  from.Add([&to, &sender](From&, const Args&... args) { to.Call(sender, args...); });
}

}  // namespace Orvane::Api
