#include "engine/base/Log.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <mutex>

#include "engine/base/Static.h"

namespace engine {
namespace {

struct Kept {
  bool on = false;
  std::vector<Log::Line> lines;

  void NextProgram() {}
};

Static<Kept> kept;
std::mutex door;  // sound devices and Java report from threads of their own
thread_local int silences = 0;

constexpr size_t mostKept = 100000;  // a test that logs endlessly should fail, not use up the memory

}  // namespace

Log::Silence::Silence() {
  ++silences;
}
Log::Silence::~Silence() {
  --silences;
}

void Log::Write(Level level, std::string text) {
  if (silences > 0 && level == Level::Info) return;
  std::lock_guard lock(door);
  if (kept->on) {
    if (kept->lines.size() < mostKept) kept->lines.push_back({level, std::move(text)});
    return;
  }
  if (level == Level::Info && !IsForDevelopers()) return;
  static constexpr const char* marks[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%s\n", marks[static_cast<int>(level)], text.c_str());
}

bool Log::IsForDevelopers() {
  static const bool isAsked = std::getenv("DOMIVO_LOG");
  return isAsked;
}

void Log::Keep() {
  kept->on = true;
}

const std::vector<Log::Line>& Log::Lines() {
  return kept->lines;
}

int Log::Count(Level level) {
  return static_cast<int>(std::ranges::count(kept->lines, level, &Line::level));
}

bool Log::Has(std::string_view part) {
  return std::ranges::any_of(kept->lines,
                             [&](const Line& l) { return l.text.find(part) != std::string::npos; });
}

void Log::Forget() {
  kept->lines.clear();
}

}  // namespace engine
