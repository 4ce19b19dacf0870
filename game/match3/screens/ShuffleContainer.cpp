#include "game/match3/screens/ShuffleContainer.h"

#include "engine/scene/Object.h"
#include "game/shell/PlayToEnd.h"

namespace QvMatch3 {

void ShuffleContainer::Reset() {
  if (object().active()) animator->Play("InitialState");
}

Steps ShuffleContainer::DoShow() {
  object().SetActive(true);
  co_await PlayToEnd(animator, "InAnimation");
}

Steps ShuffleContainer::DoHide() {
  co_await PlayToEnd(animator, "OutAnimation");
  const bool isShownAgain = animator->state() == "InAnimation";
  if (!isShownAgain) object().SetActive(false);
}

}  // namespace QvMatch3
