#include "engine/scene/Guard.h"

#include <exception>

#include "engine/base/Log.h"

namespace engine {

void LogCaught(std::string_view whose) {
  try {
    throw;
  } catch (const std::exception& error) {
    Log::Error(whose, ": ", error.what());
  } catch (...) {
    Log::Error(whose, ": an unknown error");
  }
}

}  // namespace engine
