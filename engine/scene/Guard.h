// What escapes from one component's call is logged, and must not stop the others'.
#pragma once

#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

// Within a handler: logs what was caught, whatever it is, with whose it was.
void LogCaught(std::string_view whose);

template <class Call>
void Guard(Component& component, Call call) {
  try {
    call();
  } catch (...) {
    LogCaught(Concat(component.type().name, " on ", component.object().Path()));
  }
}

}  // namespace engine
