// The format of the preferences file. Each save appends a group with the changes, and a group counts as a
// whole or not at all:
//
//   preferences 2
//   24 4411561612074724411           its length, and its checksum
//   i 5 2                            kind, length of the key, length of the value
//   coins10                          key and value, which may hold anything
//   x 3 0
//   old                              removed
//
// The first group has all entries, and is on the disk before the file gets its name. A copy of the file has
// the same bytes: damaged parts of one are read from the other, at the same place. An incomplete group at the
// end of both files belongs to a save that was never finished: a power cut may leave a part of it, or zeros.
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
  size_t end = 0;  // of the last whole group, where the next one is appended; 0: none can be appended
  size_t endOfFirstGroup = 0;
  bool damaged = false;            // even if the copy had the missing part
  bool lost = false;               // the copy lacked it, too: the entries are those that can still be read
  std::set<std::string> doubtful;  // keys that the lost part may have changed

  static PreferencesFile Read(std::string_view file, std::string_view copy = {});

  static std::string All(const Entries& entries);  // the whole file
  static std::string Group(const Entries& entries, const std::set<std::string>& changed);
};

}  // namespace engine
