#include "game/core/QvSupportMenu.h"

#include "engine/app/Application.h"
#include "engine/net/WebRequest.h"
#include "game/core/QvDebug.h"

bool QvSupportMenu::canRateApp() const {
  return !ConfigBase::instance()->ratePageAddress.empty();
}

void QvSupportMenu::showRateApp(Callback<bool> hasOpened) const {
  QvDebug::Log("show rate");
  if (canRateApp()) Application::OpenPage(ConfigBase::instance()->ratePageAddress, std::move(hasOpened));
}

bool QvSupportMenu::isNetworkConnected() const {
  return WebRequest::HasNetwork();
}
