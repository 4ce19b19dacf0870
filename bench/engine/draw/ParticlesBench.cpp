// A frame with 2,000 flying particles in 40 effects: the work of the main thread, without the driver's calls.
#include <benchmark/benchmark.h>

#include "bench/support/Drawing.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "tests/support/OffscreenContext.h"

namespace engine {
namespace {

void Show(int effects, int particles) {
  for (int i = 0; i < effects; ++i) {
    auto* source = World::Create("Source")->Add<ParticleSystem>();
    source->transform().SetLocalPosition({5000, 0, 0});  // outside of the screen: no pixels to fill
    source->transform().SetLocalScale(Vector3(110));
    source->rate = 0;
    source->bursts = {{0, static_cast<float>(particles)}};
    source->lifetime = 1e6f;
    source->speed = {1, 3};
    source->gravity = 0.01f;
    source->drag = 3;
    source->spin = 100;
    source->sprite = LoadAsset<Sprite>("effects/splinters");
    source->variants = 4;
    source->sizeOverLife.keys = {{0, 1}, {1, 0}};
    source->colorOverLife.keys = {{0, {}}, {1, {1, 1, 1, 0}}};
  }
}

void TwoThousandParticles(benchmark::State& state, Renderer::Output output) {
  SteppedClock clock;
  Clock::Use(&clock);
  OffscreenContext context(108, 192);
  Renderer renderer(output);
  Show(40, 50);
  for (auto unused : state) {
    clock.seconds += 0.016;
    Clock::BeginFrame();
    World::RunFrame();
    renderer.Draw(108, 192);
    if (output == Renderer::Output::Nothing) continue;
    context.Show();
    Drawing::Finish();
  }
  state.counters["vertices"] = renderer.counts().vertices;
  state.counters["draws"] = renderer.counts().drawCalls;
  Statics::Reset();
}
BENCHMARK_CAPTURE(TwoThousandParticles, Flying, Renderer::Output::Nothing)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(TwoThousandParticles, Drawn, Renderer::Output::Window)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
