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
  // Names are relative: "scenes/MainUI.json". nullopt if the file is missing.
  static std::optional<std::string> Read(std::string_view name);

  // The path of a file, for libraries that open files themselves; "" if it is missing. Added files are not on
  // disk: only ReadPath understands their paths.
  static std::string PathOf(std::string_view name);

  // The contents of a file, or its first bytes, by a path from PathOf. Any thread may call this.
  static std::optional<std::string> ReadPath(const std::string& path, size_t mostBytes = std::string::npos);

  // The sorted names of all files with the given ending in a folder and its subfolders.
  static std::vector<std::string> List(std::string_view folder, std::string_view ending);

  // Adds files that arrived later, by name. They exist as long as the result is held, and never hide the
  // game's own files.
  using Pack = std::map<std::string, std::string, std::less<>>;
  static std::shared_ptr<const Pack> Add(Pack files);

  // For tools: writes an existing or a new file. The text goes into a temporary file, which is then renamed,
  // so that a reader finds either the old or the new text. On failure it returns false and logs an error.
  static bool Write(const std::string& name, std::string_view text);

  // For tests, until the statics are reset: a folder whose files are found first, and a file in memory.
  static void AddFolder(std::string path);
  static void AddFile(std::string name, std::string text);
};

}  // namespace engine
