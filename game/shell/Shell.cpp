#include "game/shell/Shell.h"

#include "game/core/ConfigBase.h"
#include "game/core/InputHandler.h"
#include "game/core/Localization.h"
#include "game/core/Spare.h"
#include "game/shell/BubbleImage.h"
#include "game/shell/CurrencyPrefabAnimation.h"
#include "game/shell/DestroyParticleSystemAfterFinish.h"
#include "game/shell/Dialog.h"
#include "game/shell/DistortedImage.h"
#include "game/shell/DistortedSprite.h"
#include "game/shell/Entrance.h"
#include "game/shell/FPSDisplay.h"
#include "game/shell/FadesAway.h"
#include "game/shell/FolderNotice.h"
#include "game/shell/GeometryConnector.h"
#include "game/shell/MessageDialog.h"
#include "game/shell/NavigationButton.h"
#include "game/shell/PlayButton.h"
#include "game/shell/QvSetSortingLayer.h"
#include "game/shell/ResizeSpriteToFitScreen.h"
#include "game/shell/RocketDemo.h"
#include "game/shell/Rotating.h"
#include "game/shell/ScreenMessage.h"
#include "game/shell/SoundPlayer.h"
#include "game/shell/SplashScreen.h"
#include "game/shell/SpriteGroup.h"
#include "game/shell/TermsOfServiceDialog.h"
#include "game/shell/TextDialog.h"
#include "game/shell/Toast.h"
#include "game/shell/ToggleSoundsButton.h"
#include "game/shell/TriggerAnimationEvery.h"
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

  RegisterSpare<BubbleImage>();
  RegisterSpare<DistortedImage>();
  RegisterSpare<DistortedSprite>();
  RegisterSpare<FPSDisplay>();
  RegisterSpare<GeometryConnector>();
  RegisterSpare<GeometryConnectorSettings>();
  RegisterSpare<LoadingPanel>();
  RegisterSpare<MessageDialog>();
  RegisterSpare<PlayButton>();
  RegisterSpare<QvSetSortingLayer>();
  RegisterSpare<RandomRotateOnEnable>();
  RegisterSpare<ResizeSpriteToFitScreen>();
  RegisterSpare<RocketDemo>();
  RegisterSpare<RotateY>();
  RegisterSpare<ScreenMessage>();
  RegisterSpare<ScreenMessagePanel>();
  RegisterSpare<SoundPlayer>();
  RegisterSpare<SpriteGroup>();
  RegisterSpare<TriggerAnimationEvery>();
}
