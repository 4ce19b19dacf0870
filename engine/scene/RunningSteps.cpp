#include "engine/scene/RunningSteps.h"

#include "engine/base/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Guard.h"

namespace engine {

struct RunningSteps::Entry {
  Component* component;  // nullptr once the sequence has ended
  Steps steps;
  int64_t frame = Clock::Frame();       // of its last step
  double realTime = Clock::RealTime();  // after it

  void Advance() {
    float time = frame == Clock::Frame() ? 0 : Clock::FrameTime();
    if (steps.waitingFor().kind == Wait::RealTime) time = static_cast<float>(Clock::RealTime() - realTime);
    bool more = false;
    Guard(*component, [&] { more = steps.Advance(time); });
    frame = Clock::Frame();
    realTime = Clock::RealTime();
    if (more) return;
    component = nullptr;
    steps = nullptr;
  }

  bool IsDue(bool atEndOfFrame) const {
    if (!component || (steps.waitingFor().kind == Wait::EndOfFrame) != atEndOfFrame) return false;
    return atEndOfFrame || frame != Clock::Frame();
  }
};

void RunningSteps::Start(Component& component, Steps steps) {
  auto entry = std::make_shared<Entry>(&component, std::move(steps));
  entries_.push_back(entry);
  entry->Advance();
}

void RunningSteps::Stop(const Component& component) {
  std::vector<Steps> ended;  // destroyed after the loop, since their destructors may run any code
  for (auto& entry : entries_) {
    if (entry->component != &component) continue;
    entry->component = nullptr;
    ended.push_back(std::exchange(entry->steps, nullptr));
  }
}

void RunningSteps::Advance(bool atEndOfFrame) {
  size_t count = entries_.size();  // sequences started meanwhile have already run their first step
  for (size_t i = 0; i < count; ++i) {
    auto entry = entries_[i];
    if (entry->IsDue(atEndOfFrame)) entry->Advance();
  }
  std::erase_if(entries_, [](auto& entry) { return !entry->component; });
}

}  // namespace engine
