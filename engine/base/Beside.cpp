#include "engine/base/Beside.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

namespace {

struct Workers {
  struct Job {
    std::weak_ptr<void> wanted;
    std::function<void()> work;
  };

  std::mutex door;
  std::deque<Job> waiting;
  unsigned threads = 0;
  std::condition_variable rest;  // notified when the last thread ends

  // Runs in each thread, until no jobs are left.
  void Work() {
    std::unique_lock lock(door);
    while (!waiting.empty()) {
      Job job = std::move(waiting.front());
      waiting.pop_front();
      auto held = job.wanted.lock();
      if (!held) continue;
      lock.unlock();
      job.work();
      held.reset();
      lock.lock();
    }
    if (--threads == 0) rest.notify_all();
  }
};

Workers& workers = *new Workers;  // never destroyed: a thread may outlive the main one by a moment

}  // namespace

void Beside::Start(std::weak_ptr<void> wanted, std::function<void()> work) {
  std::lock_guard lock(workers.door);
  workers.waiting.push_back({std::move(wanted), std::move(work)});
  if (workers.threads < std::max(1u, std::thread::hardware_concurrency() / 2)) {
    std::thread([] { workers.Work(); }).detach();
    ++workers.threads;
  }
}

void Beside::WaitForAll() {
  std::unique_lock lock(workers.door);
  workers.rest.wait(lock, [] { return workers.threads == 0; });
}

}  // namespace engine
