#include "game/persistence/SavedTogether.h"

#include <map>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "game/Engine.h"

namespace {

struct State {
  int open = 0;                              // how many exist, nested
  std::map<std::string, std::string> files;  // contents by name, written at the end
};

Static<State> state;

}  // namespace

SavedTogether::SavedTogether() {
  if (state->open++ == 0) Preferences::Hold();
}

SavedTogether::~SavedTogether() {
  if (--state->open > 0) return;
  bool saved = Preferences::Release();
  for (auto& [name, file] : std::exchange(state->files, {})) {
    if (!saved || !Files::Write(name, file, Files::Flush::Behind)) Log::Error("could not save ", name);
  }
}

bool SavedTogether::Takes(const std::string& name, const std::string& file) {
  if (state->open == 0) return false;
  state->files[name] = file;
  return true;
}
