#include "game/core/QvSupportMenu.h"

#include "engine/app/Application.h"
#include "engine/net/WebRequest.h"
#include "game/core/QvDebug.h"

bool QvSupportMenu::canRateApp() const {
  return !ConfigBase::instance()->ratePageAddress.empty();
}

bool QvSupportMenu::showRateApp() const {
  QvDebug::Log("show rate");
  return canRateApp() && Application::OpenPage(ConfigBase::instance()->ratePageAddress);
}

bool QvSupportMenu::isNetworkConnected() const {
  return WebRequest::HasNetwork();
}
