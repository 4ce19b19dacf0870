#include "game/Game.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/model/Models.h"
#include "engine/net/ContentPack.h"
#include "engine/scene/World.h"
#include "engine/store/Files.h"
#include "engine/ui/Ui.h"
#include "game/analytics/Analytics.h"
#include "game/analytics/QvTest.h"
#include "game/cars/model/Cars.h"
#include "game/cars/paint/Paint.h"
#include "game/cars/screens/CarScreens.h"
#include "game/economy/Economy.h"
#include "game/economy/dialogs/EconomyDialogs.h"
#include "game/home/Homes.h"
#include "game/match3/editor/Editor.h"
#include "game/match3/levels/BoardAssets.h"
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
#include "game/spare/SpareParts.h"

namespace {

// The files that the game keeps in the player's folder. Add the name of each new one here. Otherwise other
// users could still read it after it came back from a backup.
bool IsOwnFile(std::string_view name) {
  constexpr std::string_view names[] = {"preferences",
                                        "preferences.copy",
                                        "player.bytes",
                                        "st.bytes",
                                        "r.bytes",
                                        "playerInventory.bytes",
                                        "inventory.bytes",
                                        "internalRB.byte",
                                        "ans.bytes",
                                        "snapshotSync.bytes",
                                        "cloudSyncInfo.bytes",
                                        "requestFileCache.bytes",
                                        "backendStorage.bytes",
                                        "qvuid.txt",
                                        "qvuid_private.txt",
                                        "publisher"};
  return std::ranges::count(names, name) > 0 || ContentPack::IsKeptAs(name);
}

}  // namespace

void RegisterGame() {
  Files::LetRecognise(IsOwnFile);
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
  RegisterSpareParts();
  QvTest::ChooseAssets();
  QvMatch3::Match3Particles::LetChooseVariant(QvTest::match3ParticlesVariant);
  QvMatch3::LetAdaptHints(QvTest::showAdaptiveShowMatch);
}
