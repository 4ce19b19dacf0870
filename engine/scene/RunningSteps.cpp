#include "engine/scene/RunningSteps.h"

#include "engine/base/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Guard.h"

namespace engine {

struct RunningSteps::Entry {
  Component* component;  // none once it has ended
  Steps steps;
  Wait wait{};
  int64_t frame = 0;  // in which it began to wait
  double until = 0;   // on the clock that it waits by

  void Advance() {
    bool more = false;
    Guard(*component, [&] { more = steps.Advance(); });
    if (!more) {
      component = nullptr;
      steps = nullptr;
    }
    wait = steps.waitingFor();
    frame = Clock::Frame();
    if (wait.kind == Wait::GameTime) until = Clock::Time() + wait.seconds;
    if (wait.kind == Wait::RealTime) until = Clock::RealTime() + wait.seconds;
  }

  bool IsDue(bool atEndOfFrame) const {
    if (!component || (wait.kind == Wait::EndOfFrame) != atEndOfFrame) return false;
    if (atEndOfFrame) return true;
    if (frame == Clock::Frame()) return false;
    if (wait.kind == Wait::GameTime) return Clock::Time() >= until;
    if (wait.kind == Wait::RealTime) return Clock::RealTime() >= until;
    return true;
  }
};

void RunningSteps::Start(Component& component, Steps steps) {
  auto entry = std::make_shared<Entry>(&component, std::move(steps));
  entries_.push_back(entry);
  entry->Advance();
}

void RunningSteps::Stop(const Component& component) {
  std::vector<Steps> ended;  // they go when the list is no longer walked: what they hold may do anything then
  for (auto& entry : entries_) {
    if (entry->component != &component) continue;
    entry->component = nullptr;
    ended.push_back(std::exchange(entry->steps, nullptr));
  }
}

void RunningSteps::Advance(bool atEndOfFrame) {
  size_t count = entries_.size();  // those that join meanwhile have had their step
  for (size_t i = 0; i < count; ++i) {
    auto entry = entries_[i];
    if (entry->IsDue(atEndOfFrame)) entry->Advance();
  }
  std::erase_if(entries_, [](auto& entry) { return !entry->component; });
}

}  // namespace engine
