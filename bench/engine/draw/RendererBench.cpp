// What a frame costs beyond the game's own work: with the renderer that draws nothing, and with one that draws.
#include <benchmark/benchmark.h>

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

const char* const pictures[] = {"ui/round_red", "ui/round_green", "ui/round_plum", "ui/round_teal", "ui/badge_red"};

SpriteRenderer* Show(int i, Object* parent = nullptr) {
  Object* object = World::Create("Sprite", parent, true);
  Random& random = Random::Looks();
  object->transform().SetLocalPosition({random.Range(-490.0f, 490.0f), random.Range(-900.0f, 900.0f), 0});
  auto* shown = object->Add<SpriteRenderer>();
  shown->sprite = LoadAsset<Sprite>(pictures[i % 5]);
  float scale = 100 / shown->sprite->bounds().width;
  object->transform().SetLocalScale({scale, scale, 1});
  return shown;
}

class Frame : public benchmark::Fixture {
 public:
  void TearDown(benchmark::State&) override { Statics::Reset(); }

  // 13,000 objects in panels of 26, of which 1,000 objects are active.
  static void FillInterface() {
    for (int panel = 0; panel < 500; ++panel) {
      Object* top = World::Create("Panel", nullptr, true);
      for (int i = 0; i < 25; ++i) Show(i, top);
      top->SetActive(panel % 13 == 0);
    }
  }
};

BENCHMARK_F(Frame, InterfaceAtRestDrawingNothing)(benchmark::State& state) {
  FillInterface();
  Renderer renderer(Renderer::Output::Nothing);
  for (auto _ : state) {
    World::RunFrame();
    renderer.Draw(1080, 1920);
  }
  state.counters["shown"] = renderer.counts().drawables;
}

BENCHMARK_F(Frame, InterfaceAtRest)(benchmark::State& state) {
  OffscreenContext context(1080, 1920);
  FillInterface();
  Renderer renderer(Renderer::Output::Window);
  for (auto _ : state) {
    World::RunFrame();
    renderer.Draw(1080, 1920);
    context.Show();
  }
  state.counters["draws"] = renderer.counts().drawCalls;
}

// Everything moves, so that everything is collected anew.
BENCHMARK_F(Frame, ThousandMovingSprites)(benchmark::State& state) {
  OffscreenContext context(1080, 1920);
  Object* top = World::Create("Top", nullptr, true);
  for (int i = 0; i < 1000; ++i) Show(i, top);
  Renderer renderer(Renderer::Output::Window);
  for (auto _ : state) {
    top->transform().Rotate({0, 0, 0.1f});
    renderer.Draw(1080, 1920);
    context.Show();
  }
  state.counters["draws"] = renderer.counts().drawCalls;
}

// The same without the pixels, which a phone's own hardware fills: what the program itself has to do.
BENCHMARK_F(Frame, ThousandMovingSpritesOffScreen)(benchmark::State& state) {
  OffscreenContext context(1080, 1920);
  Object* top = World::Create("Top", nullptr, true);
  for (int i = 0; i < 1000; ++i) Show(i, top);
  top->transform().SetLocalPosition({5000, 0, 0});
  Renderer renderer(Renderer::Output::Window);
  for (auto _ : state) {
    top->transform().Rotate({0, 0, 0.1f});
    renderer.Draw(1080, 1920);
    context.Show();
  }
}

void LayOutText(benchmark::State& state) {
  TextStyle style{.font = LoadAsset<Font>("Quicksand-Bold"), .size = 38};
  for (auto _ : state) {
    TextLayout layout("Match three houses to find the way home, and mind the gap.", style, {{0, 0, 600, 200}});
    benchmark::DoNotOptimize(layout);
  }
  Statics::Reset();
}
BENCHMARK(LayOutText);

}  // namespace
}  // namespace engine
