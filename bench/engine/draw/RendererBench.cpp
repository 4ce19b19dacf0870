// Drawing 1,000 sprites of 100 units in a real context: at rest, when they are only checked for changes;
// moving; and moving outside of the screen, which leaves only the program's own work. Without graphics
// hardware, filling the pixels takes the most time.
#include <benchmark/benchmark.h>

#include "bench/support/Drawing.h"
#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "tests/support/OffscreenContext.h"

namespace engine {
namespace {

void ThousandSprites(benchmark::State& state, float turn, float place) {
  OffscreenContext context(1080, 1920);
  Renderer renderer(Renderer::Output::Window);
  const char* pictures[] = {"ui/round_red", "ui/round_disabled", "ui/round_plum", "ui/badge_green",
                            "ui/badge_red"};
  Object* top = World::Create("Top");
  Random random(1);
  for (int i = 0; i < 1000; ++i) {
    auto* shown = World::Create("Sprite", top)->Add<SpriteRenderer>();
    shown->sprite = LoadAsset<Sprite>(pictures[i % 5]);
    shown->transform().SetLocalPosition({random.Range(-490.0f, 490.0f), random.Range(-900.0f, 900.0f), 0});
    shown->transform().SetLocalScale(Vector3(100 / shown->bounds().width));
  }
  top->transform().SetLocalPosition({place, 0, 0});

  for (auto unused : state) {
    if (turn) top->transform().Rotate({0, 0, turn});
    renderer.Draw(1080, 1920);
    context.Show();
    Drawing::Finish();
  }
  state.counters["draws"] = renderer.counts().drawCalls;
  Statics::Reset();
}
BENCHMARK_CAPTURE(ThousandSprites, AtRest, 0, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ThousandSprites, Moving, 0.1f, 0)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ThousandSprites, MovingOutside, 0.1f, 5000)->Unit(benchmark::kMillisecond);

void SetASentence(benchmark::State& state) {
  TextStyle style{.font = LoadAsset<Font>("Quicksand-Bold"), .size = 38};
  for (auto unused : state) {
    TextLayout layout("Match three houses to find the way home, and mind the gap.", style,
                      {{0, 0, 600, 200}});
    benchmark::DoNotOptimize(layout);
  }
  Statics::Reset();
}
BENCHMARK(SetASentence)->Unit(benchmark::kMicrosecond);

// The time that a letter takes when it is drawn for the first time.
void DrawALetter(benchmark::State& state) {
  OffscreenContext context(64, 64);
  Renderer renderer(Renderer::Output::Window);
  auto* font = LoadAsset<Font>("Quicksand-Bold");
  uint32_t index = 30;
  for (auto unused : state) Glyphs::Get(*font, index++);
  Statics::Reset();
}
BENCHMARK(DrawALetter)->Iterations(300)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
