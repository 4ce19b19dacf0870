// The engine's log: lines for people at info, warning and error level, on the standard error stream. Info is
// for developers, and only printed where DOMIVO_LOG is set. A test reads back what was logged since the last
// reset. Any thread may log.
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

  // As long as one lives, what its thread says at info level goes nowhere: for who plays a thousand games.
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
  static void Forget();                    // drops the kept lines, and keeps on keeping
};

}  // namespace engine
