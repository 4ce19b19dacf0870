// From the start of the program to its first picture: at most 0.3 s. The first round also loads the graphics
// driver, as every start of the program does; the others show what is the game's own.
#include <benchmark/benchmark.h>

#include <optional>

#include "engine/app/App.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "engine/store/Files.h"
#include "game/Engine.h"
#include "game/Game.h"

namespace {

void FirstPicture(benchmark::State& state) {
  for (auto unused : state) {
    RegisterGame();
    Files::KeepInMemory();
    std::optional<App> app(
        std::in_place, App::Settings{.title = "Domivo", .scene = "Splash", .screen = App::Screen::Offscreen});
    while (!World::Find("Splash")) app->Frame();
    state.PauseTiming();
    app.reset();
    Statics::Reset();
    state.ResumeTiming();
  }
}
BENCHMARK(FirstPicture)->Name("FirstPicture/WithTheDriver")->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(FirstPicture)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
