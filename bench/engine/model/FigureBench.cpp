// A figure as large as in a room, without graphics hardware: walking, when each frame has a new picture, and
// resting, when 20 of 60 frames a second have one. The time is the sum over all processors.
#include <benchmark/benchmark.h>

#include "bench/support/Drawing.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Renderer.h"
#include "engine/model/ModelPicture.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "tests/support/OffscreenContext.h"

namespace engine {
namespace {

void AFigure(benchmark::State& state, const char* move, float rate) {
  OffscreenContext context(1080, 1920);
  Renderer renderer(Renderer::Output::Window);
  renderer.TryWindow(1080, 1920, [&] { context.Show(); });
  SteppedClock clock;
  Clock::Use(&clock);
  auto* figure = World::Create("Figure")->Add<Figure>();
  figure->Show(LoadAsset<Model>("mia"));
  figure->Play(move);
  Object* eye = World::Create("Eye");
  eye->transform().SetLocalPosition({0, 0.8f, 21});
  eye->transform().SetLocalEuler({0, 180, 0});
  auto* picture = World::Create("Picture")->Add<ModelPicture>();
  picture->eye = &eye->transform();
  picture->fieldOfView = 23;  // 225 pixels a metre
  picture->rate = rate;
  picture->figures = {figure};

  const auto draw = [&] {
    clock.seconds += 1 / 60.0;
    Clock::BeginFrame();
    World::BeginFrame();
    World::RunFrame();
    if (renderer.Draw(1080, 1920)) context.Show();
    Drawing::Finish();
  };
  for (int i = 0; i < 60; ++i) draw();  // the driver compiles its programs
  for (auto unused : state) draw();
  Statics::Reset();
}
BENCHMARK_CAPTURE(AFigure, Walking, "Walk", 0)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(AFigure, Resting, "Idle", 20)->MeasureProcessCPUTime()->Unit(benchmark::kMillisecond);

void ReadAModel(benchmark::State& state) {
  for (auto unused : state) benchmark::DoNotOptimize(Model::FromFile("mia"));
}
BENCHMARK(ReadAModel)->Unit(benchmark::kMillisecond);

void PoseAFigure(benchmark::State& state) {
  const auto model = Model::FromFile("mia");
  float seconds = 0;
  for (auto unused : state) {
    Model::Pose pose = model->Rest();
    Model::Lay(*model->FindMove("Cheer"), seconds = std::fmod(seconds + 0.1f, 1.4f), 1, pose);
    benchmark::DoNotOptimize(pose);
  }
}
BENCHMARK(PoseAFigure)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
