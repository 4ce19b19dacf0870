#include "game/Game.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/scene/World.h"
#include "engine/ui/Ui.h"
#include "game/analytics/ExperimentDefinitionAssetStore.h"
#include "game/analytics/QvTest.h"
#include "game/analytics/TestObjectActivator.h"
#include "game/core/shell/Shell.h"
#include "game/match3/board/LevelDB.h"
#include "game/match3/board/Match3Settings.h"
#include "game/match3/stages/Match3StagesDB.h"

void RegisterGame() {
  RegisterScene();
  RegisterDraw();
  RegisterUi();
  RegisterAudio();
  RegisterCore();
  Register<ExperimentDefinitionAssetStore>();
  Register<QvMatch3::LevelDB>();
  Register<QvMatch3::Match3Settings>();
  Register<QvMatch3::Match3StagesDB>();
  Register<TestObjectActivator>();
  QvTest::ChooseAssets();
}
