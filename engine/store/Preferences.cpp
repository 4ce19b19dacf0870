#include "engine/store/Preferences.h"

#include <charconv>
#include <map>
#include <mutex>
#include <optional>
#include <utility>
#include <variant>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"

namespace engine {
namespace {

using Value = std::variant<int, float, std::string>;

const std::string fileName = "preferences";
constexpr std::string_view firstLine = "preferences 1\n";
constexpr std::string_view kinds = "ift";  // int, float, text: by the variant's index

struct State {
  std::map<std::string, Value> entries;
  bool loaded = false, changed = false;
};

Static<State> state;
std::mutex door;

template <class Number>
std::optional<Number> Parse(std::string_view text) {
  Number number{};
  auto end = std::from_chars(text.data(), text.data() + text.size(), number);
  return end.ec == std::errc{} && end.ptr == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// An entry is a line "kind, length of the key, length of the value", then key and value, then a line end.
// The texts may hold anything.
std::string Write(const std::map<std::string, Value>& entries) {
  std::string file(firstLine);
  for (auto& [key, value] : entries) {
    std::string text = std::visit([](auto& v) { return std::string(ToText(v)); }, value);
    file += Concat(kinds[value.index()], ' ', key.size(), ' ', text.size(), '\n', key, text, '\n');
  }
  return file;
}

// Takes every entry up to the first that is damaged. False when there is one.
bool Read(std::string_view file, std::map<std::string, Value>& entries) {
  if (!file.starts_with(firstLine)) return false;
  file.remove_prefix(firstLine.size());
  while (!file.empty()) {
    size_t space = file.find(' ', 2), line = file.find('\n');
    if (line == file.npos || space == file.npos || space > line || file[1] != ' ') return false;
    auto keyLength = Parse<size_t>(file.substr(2, space - 2));
    auto valueLength = Parse<size_t>(file.substr(space + 1, line - space - 1));
    size_t rest = file.size() - line - 1;
    if (!keyLength || !valueLength || *keyLength > rest || *valueLength >= rest - *keyLength) return false;

    std::string key(file.substr(line + 1, *keyLength));
    std::string_view text = file.substr(line + 1 + *keyLength, *valueLength);
    auto whole = Parse<int>(text);
    auto real = Parse<float>(text);
    if (file[0] == 't') {
      entries[key] = std::string(text);
    } else if (file[0] == 'i' && whole) {
      entries[key] = *whole;
    } else if (file[0] == 'f' && real) {
      entries[key] = *real;
    } else {
      return false;
    }
    file.remove_prefix(line + 1 + *keyLength + *valueLength + 1);
  }
  return true;
}

// The entries, loaded at the first use. The caller holds the lock.
std::map<std::string, Value>& Entries() {
  if (std::exchange(state->loaded, true)) return state->entries;
  auto file = Files::Read(fileName);
  if (file && !Read(*file, state->entries)) {
    Log::Warning("the preferences are damaged; what could not be read is kept as ", fileName, ".damaged");
    Files::Write(fileName + ".damaged", *file);
  }
  return state->entries;
}

template <class T>
T Get(const std::string& key, const T& otherwise) {
  std::lock_guard lock(door);
  auto& entries = Entries();
  auto found = entries.find(key);
  auto* value = found == entries.end() ? nullptr : std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

void Set(const std::string& key, Value value) {
  std::lock_guard lock(door);
  auto [entry, isNew] = Entries().try_emplace(key);
  if (!isNew && entry->second == value) return;
  entry->second = std::move(value);
  state->changed = true;
}

}  // namespace

bool Preferences::Has(const std::string& key) {
  std::lock_guard lock(door);
  return Entries().contains(key);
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
  if (Entries().erase(key)) state->changed = true;
}

void Preferences::DeleteAll() {
  std::lock_guard lock(door);
  Entries().clear();
  state->changed = true;
}

bool Preferences::Save() {
  std::lock_guard lock(door);
  if (!Files::Write(fileName, Write(Entries()))) return false;
  state->changed = false;
  return true;
}

void Preferences::SaveIfChanged() {
  {
    std::lock_guard lock(door);
    if (!std::exchange(state->changed, false)) return;  // the next change will try again after a failure
  }
  if (!Save()) Log::Error("could not save the preferences");
}

}  // namespace engine
