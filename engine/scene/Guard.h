// Logs what a component's call throws, so that the calls of other components still run.
#pragma once

#include <string_view>

#include "engine/scene/Object.h"

namespace engine {

// For use in a catch block: logs the current exception, of whatever type, after the name of its source.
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
