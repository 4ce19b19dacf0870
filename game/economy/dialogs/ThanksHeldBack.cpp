#include "game/economy/dialogs/ThanksHeldBack.h"

#include "engine/app/Application.h"
#include "engine/base/Static.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"

namespace {

Static<int> holdingBack;

void Resume() {
  auto* screen = *holdingBack == 0 ? Registered<InAppPurchaseConfirmScreen>() : nullptr;
  if (screen) screen->ResumeShow();
}

}  // namespace

ThanksHeldBack::ThanksHeldBack() {
  ++*holdingBack;
  if (auto* screen = Registered<InAppPurchaseConfirmScreen>()) screen->SuspendShow();
}

ThanksHeldBack::~ThanksHeldBack() {
  if (--*holdingBack == 0) Application::CallLater(Resume);
}
