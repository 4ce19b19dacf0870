#include "engine/base/Content.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

// The folder named by DOMIVO_CONTENT, or else the nearest folder "content" beside or above the program.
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
  Content::Pack inMemory;

  void NextProgram() {}
};

Static<Folders> folders;

// Locked and never destroyed: other threads read pictures, and may outlive the main one by a moment.
class Packs {
 public:
  void Add(const std::shared_ptr<const Content::Pack>& pack) {
    std::lock_guard lock(door_);
    std::erase_if(all_, [](auto& known) { return known.expired(); });
    all_.push_back(pack);
  }

  std::vector<std::shared_ptr<const Content::Pack>> All() {
    std::lock_guard lock(door_);
    std::vector<std::shared_ptr<const Content::Pack>> living;
    for (auto& known : all_) {
      if (auto pack = known.lock()) living.push_back(std::move(pack));
    }
    return living;
  }

 private:
  std::mutex door_;
  std::vector<std::weak_ptr<const Content::Pack>> all_;
};

Packs& packs = *new Packs;
constexpr std::string_view inPack = "pack:";  // how the path of a packed file begins

}  // namespace

std::string Content::PathOf(std::string_view name) {
  auto& paths = folders->paths;
  for (size_t i = paths.size(); i-- > 0;) {
    fs::path path = paths[i] / name;
    std::error_code none;
    if (fs::is_regular_file(path, none)) return path.string();
  }
  for (auto& pack : packs.All()) {
    if (pack->contains(name)) return Concat(inPack, name);
  }
  return {};
}

std::optional<std::string> Content::Read(std::string_view name) {
  auto kept = folders->inMemory.find(name);
  if (kept != folders->inMemory.end()) return kept->second;
  return ReadPath(PathOf(name));
}

std::optional<std::string> Content::ReadPath(const std::string& path, size_t mostBytes) {
  if (path.empty()) return {};
  if (path.starts_with(inPack)) {
    for (auto& pack : packs.All()) {
      auto file = pack->find(std::string_view(path).substr(inPack.size()));
      if (file != pack->end()) return file->second.substr(0, mostBytes);
    }
    return {};
  }
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  const auto size = static_cast<size_t>(std::max<std::streamoff>(file.tellg(), 0));
  std::string bytes(std::min(size, mostBytes), '\0');
  file.seekg(0);
  if (!file.read(bytes.data(), static_cast<std::streamsize>(bytes.size()))) return {};
  return bytes;
}

std::vector<std::string> Content::List(std::string_view folder, std::string_view ending) {
  std::vector<std::string> names;
  auto add = [&](const Pack& files) {
    for (auto& [name, text] : files) {
      if (name.starts_with(Concat(folder, "/")) && name.ends_with(ending)) names.push_back(name);
    }
  };
  add(folders->inMemory);
  for (auto& pack : packs.All()) add(*pack);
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

std::shared_ptr<const Content::Pack> Content::Add(Pack files) {
  auto pack = std::make_shared<const Pack>(std::move(files));
  packs.Add(pack);
  return pack;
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
