#include "game/server/sync/SocialProviders.h"

#include "game/server/QvServerConstants.h"
#include "game/server/sync/TrialSignIn.h"

void QvFacebook::Init() {
#ifndef __ANDROID__
  if (QvServerConstants::instance()->hasServer()) return Use(std::make_unique<TrialProvider>());
#endif
  Use(std::make_unique<FacebookAndroidPlugin>());
}
