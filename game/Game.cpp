#include "game/Game.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/model/Models.h"
#include "engine/scene/World.h"
#include "engine/ui/Ui.h"
#include "game/analytics/Analytics.h"
#include "game/analytics/QvTest.h"
#include "game/cars/model/Cars.h"
#include "game/cars/paint/Paint.h"
#include "game/cars/screens/CarScreens.h"
#include "game/economy/Economy.h"
#include "game/economy/dialogs/EconomyDialogs.h"
#include "game/home/Homes.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/editor/Editor.h"
#include "game/match3/rendering/Match3Particles.h"
#include "game/match3/rendering/Rendering.h"
#include "game/match3/screens/AdaptiveHints.h"
#include "game/match3/screens/Screens.h"
#include "game/match3/stages/Stages.h"
#include "game/rooms/screens/Rooms.h"
#include "game/sdk/Sdk.h"
#include "game/sdk/desktop/DesktopPublisher.h"
#include "game/server/Server.h"
#include "game/server/sync/CloudSync.h"
#include "game/settings/Settings.h"
#include "game/shell/Shell.h"

void RegisterGame() {
  RegisterScene();
  RegisterDraw();
  RegisterModels();
  RegisterUi();
  RegisterAudio();
  RegisterCore();
  RegisterEconomy();
  RegisterEconomyDialogs();
  Orvane::Utils::RegisterSdk();
  Orvane::Desktop::RegisterDesktop();
  QvMatch3::RegisterBoardAssets();
  QvMatch3::RegisterStages();
  QvMatch3::RegisterRendering();
  QvMatch3::RegisterScreens();
  QvMatch3::RegisterEditor();
  RegisterHomes();
  RegisterRooms();
  RegisterCars();
  RegisterPaint();
  RegisterCarScreens();
  RegisterSettings();
  RegisterServer();
  RegisterAnalytics();
  RegisterCloudSync();
  QvTest::ChooseAssets();
  QvMatch3::Match3Particles::LetChooseVariant(QvTest::match3ParticlesVariant);
  QvMatch3::LetAdaptHints(QvTest::showAdaptiveShowMatch);
}
