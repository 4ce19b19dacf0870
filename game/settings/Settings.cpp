#include "game/settings/Settings.h"

#include "game/settings/ExperimentsScreen.h"
#include "game/settings/InGameSettingsScreen.h"
#include "game/settings/RateCallerSettings.h"
#include "game/settings/RatingScreen.h"
#include "game/settings/SettingsScreen.h"

void RegisterSettings() {
  Register<ExperimentsScreen>();
  Register<InGameSettingsScreen>();
  Register<RateCallerSettings>();
  Register<RatingScreen>();
  Register<SettingsScreen>();
}
