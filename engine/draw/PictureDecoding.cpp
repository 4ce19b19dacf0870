#include "engine/draw/PictureDecoding.h"

#include <malloc.h>

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace engine {

struct PictureDecoders {
  std::mutex door;
  std::deque<std::weak_ptr<PictureDecoding>> waiting;
  unsigned threads = 0;
  std::condition_variable rest;  // of all threads

  // Ends when there is nothing left to do.
  void Work() {
    std::unique_lock lock(door);
    while (!waiting.empty()) {
      auto decoding = waiting.front().lock();
      waiting.pop_front();
      if (!decoding) continue;
      lock.unlock();
      decoding->pixels = DevicePicture::OfFile(decoding->path_, decoding->framed_);
      decoding->done_ = true;
      decoding.reset();
      lock.lock();
    }
    if (--threads == 0) rest.notify_all();
  }
};

namespace {

PictureDecoders& decoders = *new PictureDecoders;  // for good: a thread may outlive the main one by a moment

// What pixels took goes back to the system at once. Else each thread would keep it for later.
void KeepNoPixels() {
#ifdef M_MMAP_THRESHOLD
  constexpr int large = 1 << 20;
  [[maybe_unused]] static const int once = mallopt(M_MMAP_THRESHOLD, large);
#endif
}

}  // namespace

std::shared_ptr<PictureDecoding> PictureDecoding::Start(std::string path, bool framed) {
  KeepNoPixels();
  auto decoding = std::make_shared<PictureDecoding>();
  decoding->path_ = std::move(path);
  decoding->framed_ = framed;
  std::lock_guard lock(decoders.door);
  decoders.waiting.push_back(decoding);
  // The other half of the processors is for the game, and for a driver without graphics hardware.
  if (decoders.threads < std::max(1u, std::thread::hardware_concurrency() / 2)) {
    std::thread([] { decoders.Work(); }).detach();
    ++decoders.threads;
  }
  return decoding;
}

void PictureDecoding::WaitForAll() {
  std::unique_lock lock(decoders.door);
  decoders.rest.wait(lock, [] { return decoders.threads == 0; });
}

}  // namespace engine
