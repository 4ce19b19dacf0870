#include "engine/base/Content.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// The folder that DOMIVO_CONTENT names, else the next "content" at or above the program.
fs::path FindFolder() {
  if (const char* named = std::getenv("DOMIVO_CONTENT")) return named;
  std::error_code none;
  for (fs::path place = fs::read_symlink("/proc/self/exe", none); place != place.parent_path();) {
    place = place.parent_path();
    if (fs::is_directory(place / "content", none)) return place / "content";
  }
  return "content";
}

struct Folders {
  std::vector<fs::path> paths{FindFolder()};
  std::map<std::string, std::string, std::less<>> inMemory;

  void NextProgram() {}
};

Static<Folders> folders;

}  // namespace

std::string Content::PathOf(std::string_view name) {
  auto& paths = folders->paths;
  for (size_t i = paths.size(); i-- > 0;) {
    fs::path path = paths[i] / name;
    std::error_code none;
    if (fs::is_regular_file(path, none)) return path.string();
  }
  return {};
}

std::optional<std::string> Content::Read(std::string_view name) {
  auto kept = folders->inMemory.find(name);
  if (kept != folders->inMemory.end()) return kept->second;
  return ReadPath(PathOf(name));
}

std::optional<std::string> Content::ReadPath(const std::string& path) {
  if (path.empty()) return {};
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  std::string bytes(static_cast<size_t>(std::max<std::streamoff>(file.tellg(), 0)), '\0');
  file.seekg(0);
  if (!file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) return {};
  return bytes;
}

std::vector<std::string> Content::List(std::string_view folder, std::string_view ending) {
  std::vector<std::string> names;
  for (auto& [name, text] : folders->inMemory) {
    if (name.starts_with(Concat(folder, "/")) && name.ends_with(ending)) names.push_back(name);
  }
  for (auto& path : folders->paths) {
    std::error_code none;
    for (auto& entry : fs::recursive_directory_iterator(path / folder, none)) {
      std::string name = entry.path().lexically_relative(path).generic_string();
      if (entry.is_regular_file() && name.ends_with(ending)) names.push_back(name);
    }
  }
  std::ranges::sort(names);
  names.erase(std::unique(names.begin(), names.end()), names.end());
  return names;
}

bool Content::Write(const std::string& name, std::string_view text) {
  if (auto kept = folders->inMemory.find(name); kept != folders->inMemory.end()) {
    kept->second = text;
    return true;
  }
  std::error_code failed;
  const fs::path there = folders->paths.back() / name;
  const fs::path place = fs::is_symlink(there, failed) ? fs::canonical(there, failed) : there;
  const fs::path beside = place.string() + ".new";
  std::ofstream file(beside, std::ios::binary);
  file << text;
  file.close();
  if (file) fs::rename(beside, place, failed);
  if (file && !failed) return true;
  Log::Error("could not write ", place.string(), failed ? ": " + failed.message() : "");
  fs::remove(beside, failed);
  return false;
}

void Content::AddFolder(std::string path) {
  folders->paths.push_back(std::move(path));
}

void Content::AddFile(std::string name, std::string text) {
  folders->inMemory[std::move(name)] = std::move(text);
}

}  // namespace engine
