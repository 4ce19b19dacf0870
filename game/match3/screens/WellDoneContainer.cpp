#include "game/match3/screens/WellDoneContainer.h"

#include "game/core/QvUtil.h"
#include "game/shell/PlayToEnd.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {

void WellDoneContainer::Show(InitArguments arguments) {
  initArguments = std::move(arguments);
  QvUtil::Show(this);
  switch (animationType) {
    case AnimationType::InAndOout:
      runningAnimation.Start(DoShowAnimation());
      break;
    case AnimationType::Director:
      runningAnimation.Start(DoShowAnimatioDirector());
      break;
    default:
      runningAnimation.Start(DoShowSingleAnimation());
  }
  QvSoundSystem::Play(SFXType::YouWinAnimation);
}

void WellDoneContainer::Hide() {
  QvUtil::Hide(this);
  runningAnimation.Stop();
}

Steps WellDoneContainer::DoShowAnimation() {
  co_await PlayToEnd(animator, inStateName);
  if (centerDuration > 0) co_await Seconds{centerDuration};
  co_await PlayToEnd(animator, outStateName);
  End();
}

Steps WellDoneContainer::DoShowSingleAnimation() {
  co_await PlayToEnd(animator, inStateName);
  End();
}

Steps WellDoneContainer::DoShowAnimatioDirector() {
  co_await PlayToEnd(director, director->state());  // it has only one
  End();
}

void WellDoneContainer::End() {
  Hide();
  initArguments.CallOnComplete();
}

}  // namespace QvMatch3
