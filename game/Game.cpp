#include "game/Game.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/scene/World.h"
#include "engine/ui/Ui.h"
#include "game/analytics/ExperimentDefinitionAssetStore.h"
#include "game/analytics/QvTest.h"
#include "game/analytics/TestObjectActivator.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/stages/Stages.h"
#include "game/shell/Shell.h"

void RegisterGame() {
  RegisterScene();
  RegisterDraw();
  RegisterUi();
  RegisterAudio();
  RegisterCore();
  QvMatch3::RegisterBoardAssets();
  QvMatch3::RegisterStages();
  Register<ExperimentDefinitionAssetStore>();
  Register<TestObjectActivator>();
  QvTest::ChooseAssets();
}
