#include "game/shell/Entrance.h"

#include "game/core/QvUtil.h"

void Entrance::OnEnabled() {
  for (Object* child : object().children()) {
    if (child->activeSelf()) waiting_.push_back(child);
  }
  QvUtil::Hide(waiting_);
  Run(Enter());
}

void Entrance::LeaveOut(const Object& child) {
  std::erase_if(waiting_, [&](const Ref<Object>& waiting) { return waiting.get() == &child; });
}

// Nothing stays away because the screen was left too early.
void Entrance::OnDisabled() {
  QvUtil::SetActive(waiting_, true);
  waiting_.clear();
}

Steps Entrance::Enter() {
  do {
    co_await NextFrame{};
  } while (after && after->enabled() && after->normalizedTime() < 1);
  while (!waiting_.empty()) {
    QvUtil::Show(waiting_.front());
    waiting_.erase(waiting_.begin());
    co_await Seconds{apart};
  }
}
