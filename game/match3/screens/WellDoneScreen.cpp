#include "game/match3/screens/WellDoneScreen.h"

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
  Run(DoAnimation());
}

Steps WellDoneScreen::DoAnimation() {
  Answer<> isOver;
  container->Show({isOver});
  co_await isOver;
  while (!IsTopScreen(this)) co_await NextFrame{};  // the thanks for a late payment may be in front
  initArguments.onComplete();
}

}  // namespace QvMatch3
