#include "game/core/shell/Shell.h"

#include "game/core/ConfigBase.h"
#include "game/core/InputHandler.h"
#include "game/core/behaviours/DestroyParticleSystemAfterFinish.h"
#include "game/core/behaviours/FPSDisplay.h"
#include "game/core/behaviours/QvSetSortingLayer.h"
#include "game/core/behaviours/ResizeSpriteToFitScreen.h"
#include "game/core/behaviours/RocketDemo.h"
#include "game/core/behaviours/Rotating.h"
#include "game/core/behaviours/SpriteGroup.h"
#include "game/core/behaviours/TriggerAnimationEvery.h"
#include "game/core/shell/Dialog.h"
#include "game/core/shell/FadesAway.h"
#include "game/core/shell/HomeScreen.h"
#include "game/core/shell/MessageDialog.h"
#include "game/core/shell/NavigationButton.h"
#include "game/core/shell/PlayButton.h"
#include "game/core/shell/ScreenMessage.h"
#include "game/core/shell/SoundPlayer.h"
#include "game/core/shell/SplashScreen.h"
#include "game/core/shell/TermsOfServiceDialog.h"
#include "game/core/shell/TextDialog.h"
#include "game/core/shell/ToggleSoundsButton.h"
#include "game/core/shell/UILayer.h"
#include "game/core/widgets/BubbleImage.h"
#include "game/core/widgets/DistortedImage.h"
#include "game/core/widgets/DistortedSprite.h"
#include "game/core/widgets/GeometryConnector.h"

void RegisterCore() {
  Register<BubbleImage>();
  Register<ConfigBase>();
  Register<DestroyParticleSystemAfterFinish>();
  Register<Dialog>();
  Register<DistortedImage>();
  Register<DistortedSprite>();
  Register<FPSDisplay>();
  Register<FadesAway>();
  Register<FadingLook>();
  Register<GeometryConnector>();
  Register<GeometryConnectorSettings>();
  Register<HomeScreen>();
  Register<InputHandler>();
  Register<LoadingPanel>();
  Register<MessageDialog>();
  Register<NavigationButton>();
  Register<PlayButton>();
  Register<PlaySoundOnEnable>();
  Register<QvMatch3::NavigationManager>();
  Register<QvSetSortingLayer>();
  Register<QvSoundSystem>();
  Register<RandomRotateOnEnable>();
  Register<ResizeSpriteToFitScreen>();
  Register<RocketDemo>();
  Register<RotateY>();
  Register<ScreenMessage>();
  Register<ScreenMessagePanel>();
  Register<SoundPlayer>();
  Register<SplashScreen>();
  Register<SpriteGroup>();
  Register<TermsOfServiceDialog>();
  Register<TextDialog>();
  Register<ToggleSoundsButton>();
  Register<TriggerAnimationEvery>();
  Register<UILayer>();
}
