#include "engine/store/Files.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

std::string UsualFolder() {
  if (const char* named = std::getenv("DOMIVO_DATA")) return named;
  if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return Concat(data, "/domivo");
  const char* home = std::getenv("HOME");
  return Concat(home ? home : ".", "/.local/share/domivo");
}

struct State {
  std::string folder = UsualFolder();
  bool inMemory = false, toldWhy = false;
  std::map<std::string, std::string> files;  // when in memory
};

Static<State> state;
std::mutex door;

// Held while a file is written: a second game that runs at the same time would write into the same one.
class FolderLock {
 public:
  explicit FolderLock(const fs::path& folder) : folder_(open(folder.c_str(), O_RDONLY | O_CLOEXEC)) {
    if (folder_ >= 0) flock(folder_, LOCK_EX);
  }
  FolderLock(const FolderLock&) = delete;
  ~FolderLock() {
    if (folder_ >= 0) close(folder_);
  }

 private:
  int folder_;
};

}  // namespace

std::string Files::PathOf(const std::string& name) {
  return Concat(state->folder, "/", name);
}

bool Files::Write(const std::string& name, std::string_view bytes) {
  std::lock_guard lock(door);
  if (state->inMemory) {
    state->files[name] = bytes;
    return true;
  }
  std::string path = PathOf(name), beside = path + ".new";
  std::error_code failed;
  fs::path folder = fs::path(path).parent_path();
  fs::create_directories(folder, failed);

  FolderLock lockedForOthers(folder);
  std::FILE* file = std::fopen(beside.c_str(), "wb");
  bool written = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
  if (file) written = std::fclose(file) == 0 && written;
  if (written) {
    fs::rename(beside, path, failed);
    written = !failed;
  }
  if (written) return true;
  if (!std::exchange(state->toldWhy, true)) {  // mostly the same for every later one
    Log::Warning("can't write ", path, ": ", failed ? failed.message() : std::strerror(errno));
  }
  fs::remove(beside, failed);  // half a file would only fill the disk
  return false;
}

std::optional<std::string> Files::Read(const std::string& name) {
  std::lock_guard lock(door);
  if (state->inMemory) {
    auto found = state->files.find(name);
    return found == state->files.end() ? std::nullopt : std::optional(found->second);
  }
  std::error_code none;
  if (!fs::is_regular_file(PathOf(name), none)) return {};
  std::ifstream file(PathOf(name), std::ios::binary);
  std::ostringstream bytes;
  if (file.peek() != std::ifstream::traits_type::eof()) bytes << file.rdbuf();
  if (file.bad() || !file.is_open()) return {};
  return std::move(bytes).str();
}

bool Files::Exists(const std::string& name) {
  std::lock_guard lock(door);
  if (state->inMemory) return state->files.contains(name);
  std::error_code none;
  return fs::is_regular_file(PathOf(name), none);
}

bool Files::Delete(const std::string& name) {
  std::lock_guard lock(door);
  if (state->inMemory) return state->files.erase(name) > 0;
  std::error_code failed;
  return fs::remove(PathOf(name), failed);
}

void Files::UseFolder(std::string path) {
  std::lock_guard lock(door);
  state->folder = std::move(path);
  state->inMemory = false;
}

void Files::KeepInMemory() {
  std::lock_guard lock(door);
  state->inMemory = true;
}

}  // namespace engine
