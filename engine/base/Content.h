// The files that come with the game: everything in content/. The game only reads them; tools write them, too.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Content {
 public:
  // Names are relative: "scenes/MainUI.json". A file that is missing gives none.
  static std::optional<std::string> Read(std::string_view name);

  // For libraries that open files themselves; "" for a missing one. What was added is no file: only ReadPath
  // finds it there.
  static std::string PathOf(std::string_view name);

  // What a file holds, or how it begins, by the path that PathOf told. Any thread may ask.
  static std::optional<std::string> ReadPath(const std::string& path, size_t mostBytes = std::string::npos);

  // The names of a folder's files with that ending, sorted; those in its subfolders too.
  static std::vector<std::string> List(std::string_view folder, std::string_view ending);

  // Files that came later, by name. They are there as long as somebody holds them, and hide none of the
  // game's own.
  using Pack = std::map<std::string, std::string, std::less<>>;
  static std::shared_ptr<const Pack> Add(Pack files);

  // For tools: a file that is there, or a new one. It is written beside its place and then renamed, so that
  // whoever reads it meanwhile finds the old one or the new one. False, with a line in the log, when it can't
  // be.
  static bool Write(const std::string& name, std::string_view text);

  // For tests, until the statics are reset: a folder whose files are found first, and a file in memory.
  static void AddFolder(std::string path);
  static void AddFile(std::string name, std::string text);
};

}  // namespace engine
