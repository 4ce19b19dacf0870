// How the preferences stand in their file. It grows with each save by a group of what has changed, and a
// group counts as a whole or not at all:
//
//   preferences 2
//   25 14097894508562428072          its length, and its checksum
//   i 5 2                            kind, length of the key, length of the value
//   coins10                          key and value, which may hold anything
//   x 3 0
//   old                              this one is there no more
//
// The first group has all entries, and is on the disk before the file gets its name. A copy of the file has
// the same bytes: what is damaged in one is read from the other, at the same place. What is no whole group at
// the end of both was never saved to its end: a power cut may leave some of it, or zeros.
#pragma once

#include <map>
#include <set>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

struct PreferencesFile {
  using Value = std::variant<int, float, std::string>;
  using Entries = std::map<std::string, Value>;

  Entries entries;
  size_t end = 0;  // of the last whole group: the next one belongs there. 0: none can follow
  size_t endOfFirstGroup = 0;
  bool damaged = false;            // whether or not the copy had what was missing
  bool lost = false;               // it had not: the entries are what can still be read
  std::set<std::string> doubtful;  // keys that what is lost may have changed

  static PreferencesFile Read(std::string_view file, std::string_view copy = {});

  static std::string All(const Entries& entries);  // the whole file
  static std::string Group(const Entries& entries, const std::set<std::string>& changed);
};

}  // namespace engine
