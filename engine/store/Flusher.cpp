#include "engine/store/Flusher.h"

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/Log.h"

namespace engine {
namespace {

// Many writes have to wait while the disk is being flushed. So the thread first waits this long, to let all
// files of one save be written.
constexpr std::chrono::milliseconds moment(30);

struct State {
  std::mutex door;
  std::condition_variable changed;
  std::deque<std::pair<std::string, OpenFile>> waiting;
  bool working = false;
  int awaited = 0;  // number of threads in Wait
};

State& state = *new State;  // never destroyed: the thread may outlive the main one by a moment

// Runs in the thread, until no files are left.
void Work() {
  std::unique_lock lock(state.door);
  state.changed.wait_for(lock, moment, [] { return state.awaited > 0; });
  while (!state.waiting.empty()) {
    auto [path, file] = std::move(state.waiting.front());
    state.waiting.pop_front();
    lock.unlock();
    if (fdatasync(*file) != 0) Log::Error("can't write ", path, " to the disk: ", std::strerror(errno));
    file = {};
    lock.lock();
  }
  state.working = false;
  state.changed.notify_all();
}

}  // namespace

void Flusher::Add(const std::string& path, OpenFile file) {
  std::lock_guard lock(state.door);
  auto older = std::ranges::find(state.waiting, path, [](auto& entry) { return entry.first; });
  if (older != state.waiting.end()) {
    older->second = std::move(file);
  } else {
    state.waiting.emplace_back(path, std::move(file));
  }
  if (state.working) return;
  std::thread(Work).detach();
  state.working = true;
}

void Flusher::Wait() {
  std::unique_lock lock(state.door);
  ++state.awaited;
  state.changed.notify_all();
  state.changed.wait(lock, [] { return !state.working; });
  --state.awaited;
}

}  // namespace engine
