#include "game/cars/screens/Workbench.h"

#include "engine/steps/Answer.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Match3Settings.h"

void Workbench::ForgetFingers() {
  isTurning_ = false;
  inputHandler->Clear();
}

void Workbench::PutAway() {
  talkingDialog->Hide();
  tutorialHand->Hide();
  QvUtil::Hide(confirmPurchase);
  QvUtil::Hide(variationPanel);
  QvUtil::Hide(sprayTool);
}

void Workbench::GoOn() {
  if (talkingDialog->isWaiting()) return talkingDialog->GoOn();
  if (sprayTool->object().active()) return sprayTool->ButtonCallback_OnFinish();
  if (confirmPurchase->object().active()) return confirmPurchase->OnBackgroundClicked();
  isTurning_ = true;
}

void Workbench::ShowTutorialHand(Vector3 place) {
  if (tutorialHand->object().active() && pointedAt_ == place) return;
  pointedAt_ = place;
  PlaceHand();
  tutorialHand->Show(
      {.repeat = true, .settings = QvMatch3::Match3Settings::instance()->tutorialTouchSettings});
}

void Workbench::PlaceHand() {
  tutorialHand->transform().SetPosition(camera->PlaceOf(pointedAt_));
}

void Workbench::OnLateFrame() {
  if (tutorialHand->object().active()) PlaceHand();
}

Steps Workbench::ChooseVariation(CarModelInfo::VariantGroup& group) {
  Answer<> chosen;
  variationPanel->Show(*camera->car(), group.name, chosen);
  co_await chosen;
  camera->car()->ShowChange(group);
}
