#include "game/shell/Shell.h"

#include "game/core/ConfigBase.h"
#include "game/core/InputHandler.h"
#include "game/core/Localization.h"
#include "game/shell/CurrencyPrefabAnimation.h"
#include "game/shell/DestroyParticleSystemAfterFinish.h"
#include "game/shell/Dialog.h"
#include "game/shell/Entrance.h"
#include "game/shell/FadesAway.h"
#include "game/shell/FolderNotice.h"
#include "game/shell/NavigationButton.h"
#include "game/shell/PlaySoundOnEnable.h"
#include "game/shell/SplashScreen.h"
#include "game/shell/TermsOfServiceDialog.h"
#include "game/shell/TextDialog.h"
#include "game/shell/Toast.h"
#include "game/shell/ToggleSoundsButton.h"
#include "game/shell/TutorialHandController.h"
#include "game/shell/UILayer.h"
#include "game/shell/UIWaitForTap.h"

void RegisterCore() {
  AuthoredText::TranslateWith(Orvane::Utils::Localization::Authored);
  Register<ConfigBase>();
  Register<CurrencyPrefabAnimation>();
  Register<DestroyParticleSystemAfterFinish>();
  Register<Dialog>();
  Register<Entrance>();
  Register<FadesAway>();
  Register<FadingLook>();
  Register<FolderNotice>();
  Register<InputHandler>();
  Register<NavigationButton>();
  Register<Orvane::Utils::Toast>();
  Register<PlaySoundOnEnable>();
  Register<QvMatch3::NavigationManager>();
  Register<QvSoundSystem>();
  Register<SplashScreen>();
  Register<TermsOfServiceDialog>();
  Register<TextDialog>();
  Register<ToggleSoundsButton>();
  Register<TutorialHandController>();
  Register<UILayer>();
  Register<UIWaitForTap>();
}
