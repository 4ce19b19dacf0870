#include "game/Game.h"

#include "engine/audio/Audio.h"
#include "engine/draw/Draw.h"
#include "engine/scene/World.h"
#include "engine/ui/Ui.h"
#include "game/analytics/ExperimentDefinitionAssetStore.h"
#include "game/analytics/QvTest.h"
#include "game/analytics/TestObjectActivator.h"
#include "game/economy/Economy.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/rendering/Match3Particles.h"
#include "game/match3/rendering/Rendering.h"
#include "game/match3/screens/DifficultyChanger.h"
#include "game/match3/screens/LevelScene.h"
#include "game/match3/screens/WellDoneScreen.h"
#include "game/match3/stages/Stages.h"
#include "game/sdk/Sdk.h"
#include "game/shell/Shell.h"

void RegisterGame() {
  RegisterScene();
  RegisterDraw();
  RegisterUi();
  RegisterAudio();
  RegisterCore();
  Orvane::Utils::RegisterSdk();
  RegisterEconomy();
  QvMatch3::RegisterBoardAssets();
  QvMatch3::RegisterStages();
  QvMatch3::RegisterRendering();
  Register<QvMatch3::DifficultyChanger>();
  Register<QvMatch3::LevelScene>();
  Register<QvMatch3::ShuffleContainer>();
  Register<QvMatch3::WellDoneContainer>();
  Register<QvMatch3::WellDoneScreen>();
  Register<ExperimentDefinitionAssetStore>();
  Register<TestObjectActivator>();
  QvTest::ChooseAssets();
  QvMatch3::Match3Particles::LetChooseVariant(QvTest::match3ParticlesVariant);
}
