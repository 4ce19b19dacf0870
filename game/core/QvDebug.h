// Log lines for developers, written only while the configuration's debug switch is on.
#pragma once

#include "engine/base/Log.h"
#include "game/core/ConfigBase.h"

namespace QvDebug {

inline void DebugLog(const std::string& message) {
  if (ConfigBase::instance()->debug()) engine::Log::Info(message);
}
inline void DebugLog(int number) {
  DebugLog(engine::Concat(number));
}
inline void Log(const std::string& message) {
  DebugLog(message);
}

}  // namespace QvDebug
