#include "game/match3/screens/MovesContainer.h"

#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"
#include "game/shell/PlayToEnd.h"

namespace QvMatch3 {

void MovesContainer::Show(const std::string& text) {
  QvUtil::ChangeText(label, text);
  QvUtil::Show(this);
  animation_ = DoShow();
  Steps::AdvanceField(animation_, 0);
}

void MovesContainer::Reset() {
  animator->Play("InitialState");
}

void MovesContainer::OnFrame() {
  Steps::AdvanceField(animation_, Clock::FrameTime());
}

Steps MovesContainer::DoShow() {
  co_await PlayToEnd(animator, "InAnimation");
  co_await Seconds{showTime};
  co_await PlayToEnd(animator, "OutAnimation");
  QvUtil::Hide(this);
}

}  // namespace QvMatch3
