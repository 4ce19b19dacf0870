#include "engine/store/PreferencesFile.h"

#include <algorithm>
#include <charconv>
#include <cstring>
#include <optional>

#include "engine/base/Text.h"

namespace engine {
namespace {

constexpr std::string_view firstLine = "preferences 2\n";
constexpr std::string_view kinds = "ift";  // int, float, text: by the variant's index
constexpr char removed = 'x';

// Detects damaged groups. Takes eight bytes at a time, since every start of the program checks all groups.
uint64_t Checksum(std::string_view bytes) {
  uint64_t sum = bytes.size();
  while (!bytes.empty()) {
    uint64_t next = 0;
    size_t taken = std::min(bytes.size(), sizeof next);
    std::memcpy(&next, bytes.data(), taken);
    sum = (sum ^ next) * 0x9e3779b97f4a7c15;
    sum ^= sum >> 32;
    bytes.remove_prefix(taken);
  }
  return sum;
}

std::string Entry(char kind, const std::string& key, std::string_view value) {
  return Concat(kind, ' ', key.size(), ' ', value.size(), '\n', key, value, '\n');
}

std::string Entry(const std::string& key, const PreferencesFile::Value& value) {
  return Entry(kinds[value.index()], key, std::visit([](auto& v) { return std::string(ToText(v)); }, value));
}

std::string WithHead(std::string_view group) {
  return Concat(group.size(), ' ', Checksum(group), '\n', group);
}

template <class Number>
std::optional<Number> Parse(std::string_view text) {
  Number number{};
  auto end = std::from_chars(text.data(), text.data() + text.size(), number);
  return end.ec == std::errc{} && end.ptr == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// Reads a line of two numbers, and removes it from the text.
template <class First, class Second>
bool TakeNumbers(std::string_view& text, First& first, Second& second) {
  size_t space = text.find(' '), line = text.find('\n');
  if (line == text.npos || space > line) return false;
  auto a = Parse<First>(text.substr(0, space));
  auto b = Parse<Second>(text.substr(space + 1, line - space - 1));
  if (!a || !b) return false;
  first = *a;
  second = *b;
  text.remove_prefix(line + 1);
  return true;
}

// Reads all entries up to the first damaged one. False if there is one.
bool ReadEntries(std::string_view text, PreferencesFile& read) {
  PreferencesFile::Entries& entries = read.entries;
  while (!text.empty()) {
    char kind = text[0];
    size_t keyLength = 0, valueLength = 0;
    if (!text.substr(1).starts_with(' ')) return false;
    text.remove_prefix(2);
    if (!TakeNumbers(text, keyLength, valueLength)) return false;
    if (keyLength > text.size() || valueLength >= text.size() - keyLength) return false;

    std::string key(text.substr(0, keyLength));
    std::string_view value = text.substr(keyLength, valueLength);
    auto whole = Parse<int>(value);
    auto real = Parse<float>(value);
    if (kind == 't') {
      entries[key] = std::string(value);
    } else if (kind == 'i' && whole) {
      entries[key] = *whole;
    } else if (kind == 'f' && real) {
      entries[key] = *real;
    } else if (kind == removed) {
      entries.erase(key);
    } else {
      return false;
    }
    read.doubtful.erase(key);
    text.remove_prefix(keyLength + valueLength + 1);
  }
  return true;
}

struct Part {
  std::string_view head;     // differs from group to group
  std::string_view entries;  // maybe not all of them
  size_t end = 0;            // its place in the file
  bool isWhole = false;
};

Part GroupAt(std::string_view file, size_t place) {
  const std::string_view all = file.substr(std::min(place, file.size()));
  std::string_view rest = all;
  size_t length = 0;
  uint64_t checksum = 0;
  const bool hasHead = TakeNumbers(rest, length, checksum);
  Part group{.head = all.substr(0, all.size() - rest.size()), .entries = rest.substr(0, length)};
  group.isWhole = hasHead && rest.size() >= length && Checksum(group.entries) == checksum;
  group.end = file.size() - rest.size() + group.entries.size();
  return group;
}

// The start of the next whole group after a damaged one; npos if there is none. A group begins after a line's
// end, unless exactly that byte is damaged.
size_t FindGroup(std::string_view file, size_t place) {
  const size_t end = GroupAt(file, place).end;
  do {
    place = file.find('\n', place);
    if (place == file.npos) break;
  } while (!GroupAt(file, ++place).isWhole);
  return GroupAt(file, end).isWhole ? std::min(end, place) : place;
}

}  // namespace

PreferencesFile PreferencesFile::Read(std::string_view file, std::string_view copy) {
  PreferencesFile read;
  read.damaged = !file.starts_with(firstLine);
  size_t place = firstLine.size();
  Part first = GroupAt(file, place), firstOfCopy = GroupAt(copy, place);
  if (!first.isWhole && firstOfCopy.isWhole) {
    std::swap(file, copy);
    std::swap(first, firstOfCopy);
    read.damaged = true;
  }
  // After a power cut, a new file may still have the copy of the one before, which may be longer.
  if (first.isWhole && firstOfCopy.head != first.head) copy = {};

  for (bool isFirst = true;; isFirst = false) {
    Part group = GroupAt(file, place);
    if (!group.isWhole) {
      const Part same = GroupAt(copy, place);
      if (same.isWhole) group = same;
      read.damaged |= same.isWhole;
    }
    if (group.isWhole || isFirst) ReadEntries(group.entries, read);
    if (!group.isWhole) {
      const size_t next = std::min(FindGroup(file, place), FindGroup(copy, place));
      if (next == file.npos && !isFirst) break;  // a save that was never finished, whatever is left of it
      read.damaged = read.lost = true;
      for (auto& [key, value] : read.entries) read.doubtful.insert(key);
      group.end = std::min(next, std::max(file.size(), copy.size()));
    }
    place = read.end = group.end;
    if (isFirst) read.endOfFirstGroup = read.end;
  }
  return read;
}

std::string PreferencesFile::All(const Entries& entries) {
  std::string all;
  for (auto& [key, value] : entries) all += Entry(key, value);
  return Concat(firstLine, WithHead(all));
}

std::string PreferencesFile::Group(const Entries& entries, const std::set<std::string>& changed) {
  std::string group;
  for (auto& key : changed) {
    auto entry = entries.find(key);
    group += entry == entries.end() ? Entry(removed, key, "") : Entry(key, entry->second);
  }
  return WithHead(group);
}

}  // namespace engine
