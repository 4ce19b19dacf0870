#include "game/match3/screens/WellDoneScreen.h"

#include "engine/base/Clock.h"
#include "engine/steps/Answer.h"
#include "game/core/QvUtil.h"
#include "game/shell/NavigationManager.h"

namespace QvMatch3 {

void WellDoneScreen::Show(InitArguments arguments) {
  initArguments = std::move(arguments);
  OpenModal(this);
}

void WellDoneScreen::Init() {
  QvUtil::ChangeText(mainTextLabel, initArguments.mainText);
  animation = DoAnimation();
  Steps::AdvanceField(animation, 0);
}

void WellDoneScreen::OnFrame() {
  Steps::AdvanceField(animation, Clock::FrameTime());
}

Steps WellDoneScreen::DoAnimation() {
  Answer<> isOver;
  container->Show({isOver});
  co_await isOver;
  initArguments.onComplete();
}

}  // namespace QvMatch3
