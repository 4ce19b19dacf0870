#include "game/shell/Entrance.h"

#include "engine/ui/Backdrop.h"
#include "game/core/QvUtil.h"
#include "game/shell/NavigationManager.h"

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

// If the screen is left too early, the remaining children are shown at once.
void Entrance::OnDisabled() {
  QvUtil::SetActive(waiting_, true);
  waiting_.clear();
}

bool Entrance::IsHidden() const {
  const auto* nav = QvMatch3::NavigationManager::instance();
  const Object* top = nav && nav->CurrentScreen() ? nav->CurrentScreen()->object.get() : nullptr;
  for (const Object* own = &object(); own; own = own->parent()) {
    if (own == top) return false;
  }
  const Backdrop* backdrop = top ? top->GetBelow<Backdrop>() : nullptr;
  return backdrop && backdrop->enabled();
}

Steps Entrance::Enter() {
  do {
    co_await NextFrame{};
  } while ((after && after->enabled() && after->normalizedTime() < 1) || IsHidden());
  while (!waiting_.empty()) {
    QvUtil::Show(waiting_.front());
    waiting_.erase(waiting_.begin());
    co_await Seconds{apart};
  }
}
