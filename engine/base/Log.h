// The engine's log: info, warning and error lines on the standard error stream. Info is for developers, and
// only printed if DOMIVO_LOG is set. Tests can keep the lines and read them back. Any thread may log.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Text.h"

namespace engine {

class Log {
 public:
  enum class Level { Info, Warning, Error };

  struct Line {
    Level level;
    std::string text;

    bool operator==(const Line&) const = default;
  };

  template <class... Parts>
  static void Info(const Parts&... parts) {
    Write(Level::Info, Concat(parts...));
  }
  template <class... Parts>
  static void Warning(const Parts&... parts) {
    Write(Level::Warning, Concat(parts...));
  }
  template <class... Parts>
  static void Error(const Parts&... parts) {
    Write(Level::Error, Concat(parts...));
  }

  static void Write(Level level, std::string text);
  static bool IsForDevelopers();

  // While a Silence lives, info lines of its thread are dropped: for programs that play thousands of games.
  class Silence {
   public:
    Silence();
    Silence(const Silence&) = delete;
    ~Silence();
  };

  // From here on lines are kept instead of printed, until the statics are reset.
  static void Keep();
  static const std::vector<Line>& Lines();
  static int Count(Level level);
  static bool Has(std::string_view part);  // whether a kept line contains this
  static void Forget();                    // drops the kept lines; new ones are still kept
};

}  // namespace engine
