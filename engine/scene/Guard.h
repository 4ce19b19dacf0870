// What escapes from one component's call is logged, and must not stop the others'.
#pragma once

#include <exception>

#include "engine/base/Log.h"
#include "engine/scene/Object.h"

namespace engine {

template <class Call>
void Guard(Component& component, Call call) {
  try {
    call();
  } catch (const std::exception& error) {
    Log::Error(component.type().name, " on ", component.object().Path(), ": ", error.what());
  }
}

}  // namespace engine
