#include "engine/store/Files.h"

#include <sys/file.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <map>
#include <mutex>
#include <thread>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/base/Text.h"
#include "engine/store/Flusher.h"
#include "engine/store/NameAside.h"

namespace engine {
namespace {

namespace fs = std::filesystem;

std::string UsualFolder() {
  auto named = [](const char* variable) {
    const char* value = std::getenv(variable);
    return std::string(value ? value : "");  // an empty variable counts as missing
  };
  if (auto own = named("DOMIVO_DATA"); !own.empty()) return own;
  if (auto data = named("XDG_DATA_HOME"); !data.empty()) return data + "/domivo";
  auto home = named("HOME");
  return Concat(home.empty() ? "." : home, "/.local/share/domivo");
}

struct State {
  std::string folder = UsualFolder();
  OpenFile lock;  // the locked folder; the system unlocks it when the program ends
  bool inMemory = false, toldWhy = false;
  bool hasUnread = false;  // there may be progress that this run could not read, and must not overwrite
  std::map<std::string, std::string> files;  // when in memory
  Files::IsOwn* isOwn = [](std::string_view) { return false; };

  void NextProgram() {}
};

Static<State> state;
std::mutex door;

// Logs why the last system call failed. Only once, since later calls mostly fail for the same reason.
bool Fail(const std::string& path, const char* why = std::strerror(errno)) {
  if (!std::exchange(state->toldWhy, true)) Log::Warning("can't write ", path, ": ", why);
  return false;
}

bool IsOurs(std::string_view name) {
  const std::string_view start = name.substr(0, name.rfind('.')), end = name.substr(start.size());
  const bool isBeside = end == ".new" || end == ".before" || end.starts_with(".unreadable");
  return state->isOwn(isBeside ? start : name);
}

std::vector<std::string> OwnFiles() {
  std::vector<std::string> paths;
  std::error_code none;
  for (auto& entry : fs::directory_iterator(state->folder, none)) {
    if (IsOurs(entry.path().filename().string()) && entry.is_regular_file(none))
      paths.push_back(entry.path());
  }
  return paths;
}

// Removes the access of other users. Files may come from elsewhere, such as a backup, and their contents are
// private. The targets of links are left alone: they aren't the game's own.
void KeepFromOthers() {
  std::error_code ignored;
  for (const std::string& path : OwnFiles()) {
    if (!fs::is_symlink(path, ignored))
      fs::permissions(path, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, ignored);
  }
}

// Whether this program now has the folder; otherwise another program has it.
bool Lock(const OpenFile& folder, double patience) {
  constexpr double apart = 0.02;
  for (; flock(*folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK; patience -= apart) {
    if (patience <= 0) return false;
    std::this_thread::sleep_for(std::chrono::duration<double>(apart));
  }
  return true;
}

// Whether there is a file that this user may not read: another user's progress.
bool HasForeignFiles() {
  return std::ranges::any_of(OwnFiles(),
                             [](auto& path) { return !OpenFile(path, O_RDONLY) && errno == EACCES; });
}

Files::Folder Take(double patience = 0) {
  using Folder = Files::Folder;
  if (state->inMemory || state->lock) return Folder::Ours;
  std::error_code failed;
  fs::create_directories(state->folder, failed);
  OpenFile folder(state->folder, O_RDONLY | O_DIRECTORY);
  if (folder && !Lock(folder, patience)) {
    Fail(state->folder, "another game has it open");
    return Folder::OfAnother;
  }
  state->hasUnread |= folder ? HasForeignFiles() : errno == EACCES;
  std::string trial = state->folder + "/.trial";
  // On a full disk the reserved space may still be available.
  if (!folder || state->hasUnread || (!OpenFile(trial, O_WRONLY | O_CREAT).Write("x") && errno != ENOSPC)) {
    Fail(state->folder);
    return Folder::CantBeWritten;
  }
  fs::remove(trial, failed);
  KeepFromOthers();
  state->lock = std::move(folder);
  return Folder::Ours;
}

// Opens a file whose whole contents will be replaced. If it came back from a backup, it may be read-only or
// belong to another user: then a new file replaces it.
OpenFile OpenToReplace(const std::string& path) {
  OpenFile file(path, O_WRONLY | O_CREAT);
  if (!file && errno == EACCES && unlink(path.c_str()) == 0) file = OpenFile(path, O_WRONLY | O_CREAT);
  return file;
}

bool WriteFlushed(const std::string& path, std::string_view bytes) {
  std::string beside = path + ".new";
  OpenFile file(beside, O_WRONLY | O_CREAT | O_TRUNC);
  if (file.Write(bytes) && fdatasync(*file) == 0 && std::rename(beside.c_str(), path.c_str()) == 0) {
    fsync(*state->lock);  // flushes the folder, so that this name stays with the new file
    return true;
  }
  Fail(path);
  unlink(beside.c_str());  // half a file would only fill the disk
  return false;
}

// On a busy disk it takes milliseconds to remove a file, or to rename one over another. So the two files
// exchange their names. The older version stays, and the next write overwrites it.
bool WriteAndFlushBehind(const std::string& path, std::string_view bytes) {
  std::string before = path + ".before";
  OpenFile file = OpenToReplace(before);
  if (!file.Write(bytes) || ftruncate(*file, static_cast<off_t>(bytes.size())) != 0) return Fail(path);
  bool isThere = renameat2(AT_FDCWD, before.c_str(), AT_FDCWD, path.c_str(), RENAME_EXCHANGE) == 0;
  if (!isThere && std::rename(before.c_str(), path.c_str()) != 0) return Fail(path);  // there was no file
  Flusher::Add(path, std::move(file));
  return true;
}

}  // namespace

std::string Files::PathOf(const std::string& name) {
  return state->inMemory ? "" : Concat(state->folder, "/", name);
}

Files::Folder Files::TakeFolder(double patience) {
  std::lock_guard lock(door);
  return Take(patience);
}

bool Files::Write(const std::string& name, std::string_view bytes, Flush flush) {
  std::lock_guard lock(door);
  if (state->inMemory) {
    state->files[name] = bytes;
    return true;
  }
  if (Take() != Folder::Ours) return false;
  return flush == Flush::First ? WriteFlushed(PathOf(name), bytes) : WriteAndFlushBehind(PathOf(name), bytes);
}

bool Files::Extend(const std::string& name, size_t bytesToKeep, std::string_view bytes) {
  std::lock_guard lock(door);
  if (state->inMemory) {
    auto found = bytesToKeep == 0 ? state->files.try_emplace(name).first : state->files.find(name);
    if (found == state->files.end() || found->second.size() < bytesToKeep) return false;
    found->second.replace(bytesToKeep, std::string::npos, bytes);
    return true;
  }
  if (Take() != Folder::Ours) return false;
  std::string path = PathOf(name);
  OpenFile file = bytesToKeep == 0 ? OpenToReplace(path) : OpenFile(path, O_WRONLY);
  auto end = static_cast<off_t>(bytesToKeep), size = file ? lseek(*file, 0, SEEK_END) : -1;
  if (size < end) return false;
  if (size > end && ftruncate(*file, end) != 0) return Fail(path);
  if (lseek(*file, end, SEEK_SET) != end || !file.Write(bytes)) return Fail(path);
  Flusher::Add(path, std::move(file));
  return true;
}

bool Files::KeepRoom(const std::string& name, size_t bytes) {
  std::lock_guard lock(door);
  if (state->inMemory) return true;
  if (Take() != Folder::Ours) return false;
  OpenFile file(PathOf(name), O_WRONLY);
  off_t end = file ? lseek(*file, 0, SEEK_END) : -1;
  if (end < 0) return false;
  if (fallocate(*file, FALLOC_FL_KEEP_SIZE, end, static_cast<off_t>(bytes)) == 0) return true;
  if (errno != EOPNOTSUPP) return false;
  std::error_code failed;  // space can't be reserved here, so check that there is enough now
  return fs::space(state->folder, failed).available >= bytes && !failed;
}

std::optional<std::string> Files::Read(const std::string& name) {
  std::lock_guard lock(door);
  if (state->inMemory) {
    auto found = state->files.find(name);
    return found == state->files.end() ? std::nullopt : std::optional(found->second);
  }
  return OpenFile(PathOf(name), O_RDONLY).Read();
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
  if (Take() != Folder::Ours) return false;
  std::error_code failed;
  return fs::remove(PathOf(name), failed);
}

std::vector<std::string> Files::List(std::string_view start) {
  std::lock_guard lock(door);
  std::vector<std::string> names;
  auto add = [&](std::string name) {
    if (name.starts_with(start) && IsOurs(name)) names.push_back(std::move(name));
  };
  if (state->inMemory) {
    for (auto& [name, bytes] : state->files) add(name);
    return names;
  }
  std::error_code none;
  for (auto& entry : fs::directory_iterator(state->folder, none)) add(entry.path().filename().string());
  return names;
}

std::string Files::MoveAside(const std::string& name) {
  std::string aside = NameAside(name, Exists);
  std::lock_guard lock(door);
  if (state->inMemory) {
    auto file = state->files.extract(name);
    if (file) state->files[aside] = std::move(file.mapped());
    return file ? aside : "";
  }
  if (Take() != Folder::Ours) return "";
  if (std::rename(PathOf(name).c_str(), PathOf(aside).c_str()) == 0) return aside;
  Fail(PathOf(aside));
  return "";
}

void Files::WaitForDisk() {
  Flusher::Wait();
}

void Files::LetRecognise(IsOwn* isOwn) {
  std::lock_guard lock(door);
  state->isOwn = isOwn;
}

void Files::UseFolder(std::string path) {
  std::lock_guard lock(door);
  state->folder = std::move(path);
  state->lock = {};
  state->hasUnread = false;
  state->inMemory = false;
}

void Files::KeepInMemory() {
  std::lock_guard lock(door);
  state->inMemory = true;
}

}  // namespace engine
