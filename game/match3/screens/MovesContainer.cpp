#include "game/match3/screens/MovesContainer.h"

#include "game/core/QvUtil.h"
#include "game/shell/PlayToEnd.h"

namespace QvMatch3 {

void MovesContainer::Show(const std::string& text) {
  QvUtil::ChangeText(label, text);
  QvUtil::Show(this);
  animation_.Start(DoShow());
}

void MovesContainer::Reset() {
  animator->Play("InitialState");
}

Steps MovesContainer::DoShow() {
  co_await PlayToEnd(animator, "InAnimation");
  co_await Seconds{showTime};
  co_await PlayToEnd(animator, "OutAnimation");
  QvUtil::Hide(this);
}

}  // namespace QvMatch3
