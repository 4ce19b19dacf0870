#include "engine/store/Preferences.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "engine/store/NameAside.h"
#include "engine/store/PreferencesFile.h"

namespace engine {
namespace {

using Value = PreferencesFile::Value;
using Entries = PreferencesFile::Entries;

const std::string fileName = "preferences";
const std::string copyName = "preferences.copy";  // the same bytes, in case the file is damaged

constexpr size_t roomForNextSaves = 64 << 10;  // far more than a stage or a payment saves

// How many bytes the file may grow by before it is rewritten. Rewriting waits for the disk, so with these
// limits it happens at the start, and hardly ever in play.
constexpr size_t mostAtStart = 256 << 10, mostInPlay = 16 << 20;

struct State {
  PreferencesFile file;           // its contents, including unsaved changes
  std::set<std::string> unsaved;  // keys
  std::string uncopied;           // the end of the file, as long as the copy lacks it
  bool loaded = false;
  bool changed = false;  // since the last attempt to save
  bool isHeld = false;   // changes that belong together are not complete yet
};

Static<State> state;
std::mutex door;

bool HasGrown(size_t most) {
  return state->file.end > 2 * state->file.endOfFirstGroup + most;
}

// Appends the same bytes to the copy. On a full disk the copy is incomplete until there is room again.
void Copy(std::string_view added) {
  std::string& bytes = state->uncopied;
  bytes += added;
  if (Files::Extend(copyName, state->file.end - bytes.size(), bytes)) bytes.clear();
}

// The caller holds the lock.
bool WriteAnew() {
  std::string all = PreferencesFile::All(state->file.entries);
  // The old copy does not match the new file. On a full disk, deleting it makes enough room for the new file,
  // as soon as the flusher has closed it.
  if (state->file.end > 0) Files::Delete(copyName);
  if (!Files::Write(fileName, all)) {
    Files::WaitForDisk();
    if (!Files::Write(fileName, all)) {
      state->uncopied = Files::Read(fileName).value_or("").substr(0, state->file.end);
      return false;
    }
  }
  state->file.end = state->file.endOfFirstGroup = all.size();
  state->uncopied.clear();
  Copy(all);
  state->unsaved.clear();
  return true;
}

// The entries, loaded at the first use. The caller holds the lock.
Entries& Loaded() {
  PreferencesFile& file = state->file;
  if (std::exchange(state->loaded, true)) return file.entries;
  const auto text = Files::Read(fileName), copy = Files::Read(copyName);
  if (!text && !copy && !Files::Exists(fileName)) return file.entries;  // a new player
  file = PreferencesFile::Read(text.value_or(""), copy.value_or(""));
  if (!file.damaged) {
    if (HasGrown(mostAtStart)) {
      WriteAnew();
    } else if (text != copy) {
      const size_t same = copy && text->starts_with(*copy) ? std::min(copy->size(), file.end) : 0;
      Copy(text->substr(same, file.end - same));
    }
    return file.entries;
  }

  file.end = 0;
  if (!file.lost) {
    Log::Warning("the preferences were damaged, and were repaired from their copy");
  } else {
    std::string aside = Files::MoveAside(fileName);
    if (aside.empty()) return file.entries;
    Log::Warning("the preferences are damaged; the old file is kept as ", aside);
    // The newest state of these documents is in their own files.
    for (auto& key : file.doubtful) {
      if (Files::Exists(key)) file.entries.erase(key);
    }
  }
  WriteAnew();
  return file.entries;
}

// Whether everything is written. The caller holds the lock.
bool Write() {
  auto& entries = Loaded();
  size_t& end = state->file.end;
  if (end == 0 || HasGrown(mostInPlay)) return WriteAnew();
  if (state->unsaved.empty()) return true;
  std::string group = PreferencesFile::Group(entries, state->unsaved);
  if (!Files::Extend(fileName, end, group)) return WriteAnew();
  end += group.size();
  Copy(group);
  state->unsaved.clear();
  return true;
}

template <class T>
T Get(const std::string& key, const T& otherwise) {
  std::lock_guard lock(door);
  auto& entries = Loaded();
  auto found = entries.find(key);
  auto* value = found == entries.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

void Changed(const std::string& key) {
  state->unsaved.insert(key);
  state->changed = true;
}

void Set(const std::string& key, Value value) {
  std::lock_guard lock(door);
  auto [entry, isNew] = Loaded().try_emplace(key);
  if (!isNew && entry->second == value) return;
  entry->second = std::move(value);
  Changed(key);
}

}  // namespace

bool Preferences::Has(const std::string& key) {
  std::lock_guard lock(door);
  return Loaded().contains(key);
}

int Preferences::GetInt(const std::string& key, int otherwise) {
  return Get(key, otherwise);
}
float Preferences::GetFloat(const std::string& key, float otherwise) {
  return Get(key, otherwise);
}
std::string Preferences::GetText(const std::string& key, const std::string& otherwise) {
  return Get(key, otherwise);
}

void Preferences::SetInt(const std::string& key, int value) {
  Set(key, value);
}
void Preferences::SetFloat(const std::string& key, float value) {
  Set(key, value);
}
void Preferences::SetText(const std::string& key, std::string value) {
  Set(key, std::move(value));
}

void Preferences::Delete(const std::string& key) {
  std::lock_guard lock(door);
  if (Loaded().erase(key)) Changed(key);
}

std::string Preferences::MoveAside(const std::string& key) {
  std::lock_guard lock(door);
  auto& entries = Loaded();
  auto entry = entries.extract(key);
  if (!entry) return "";
  std::string aside = NameAside(key, [&](auto& name) { return entries.contains(name); });
  entries[aside] = std::move(entry.mapped());
  Changed(key);
  Changed(aside);
  return aside;
}

bool Preferences::KeepRoom() {
  return Files::KeepRoom(fileName, roomForNextSaves);
}

bool Preferences::Save() {
  std::lock_guard lock(door);
  return state->isHeld || Write();  // Release will tell the caller whether it worked
}

void Preferences::SaveIfChanged() {
  {
    std::lock_guard lock(door);
    if (!std::exchange(state->changed, false)) return;  // the next change will try again after a failure
    if (state->isHeld) Log::Error("the preferences are still held back at the end of a frame");
  }
  if (!Save()) Log::Error("could not save the preferences");
}

void Preferences::Hold() {
  std::lock_guard lock(door);
  state->isHeld = true;
}

bool Preferences::Release() {
  std::lock_guard lock(door);
  state->isHeld = false;
  return state->unsaved.empty() || Write();
}

}  // namespace engine
