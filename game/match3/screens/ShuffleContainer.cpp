#include "game/match3/screens/ShuffleContainer.h"

#include "engine/scene/Object.h"

namespace QvMatch3 {

void ShuffleContainer::Reset() {
  if (object().active()) animator->Play("InitialState");
}

Steps ShuffleContainer::DoShow() {
  object().SetActive(true);
  animator->Play("InAnimation");
  co_await End("InAnimation");
}

Steps ShuffleContainer::DoHide() {
  animator->Play("OutAnimation");
  co_await End("OutAnimation");
  const bool isShownAgain = animator->state() == "InAnimation";
  if (!isShownAgain) object().SetActive(false);
}

Steps ShuffleContainer::End(std::string state) {
  do {
    co_await NextFrame{};
  } while (animator->state() == state && animator->normalizedTime() < 1);
}

}  // namespace QvMatch3
