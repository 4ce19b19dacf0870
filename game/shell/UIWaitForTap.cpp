#include "game/shell/UIWaitForTap.h"

#include "game/core/QvUtil.h"

Steps UIWaitForTap::DoWaitForTap() {
  OnTap({});
  while (tapState.isWaitingForTap && !tapState.isTapped) co_await NextFrame{};
}

void UIWaitForTap::OnTap(Callback<> callback) {
  tapState = {.isWaitingForTap = true, .onTap = std::move(callback)};
  QvUtil::Show(this);  // the last tap has hidden it
  QvUtil::Show(tapContainer);
}

void UIWaitForTap::Hide() {
  tapState = {};
  QvUtil::Hide(tapContainer);
}

void UIWaitForTap::ButtonCallback_OnTap() {
  if (!tapState.isWaitingForTap || tapState.isTapped) return;
  QvUtil::Hide(this);
  tapState.isTapped = true;
  tapState.CallOnTap();
}
