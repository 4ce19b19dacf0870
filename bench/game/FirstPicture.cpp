// The time from the start of the program to its first picture: at most 0.14 s. Without graphics hardware, a
// part of it is the start of the driver. The empty window shows how much: at most 0.02 s.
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
BENCHMARK(FirstPicture)->Iterations(10)->Unit(benchmark::kMillisecond);

void EmptyWindow(benchmark::State& state) {
  for (auto unused : state) {
    std::optional<App> app(std::in_place,
                           App::Settings{.title = "Empty", .scene = "", .screen = App::Screen::Offscreen});
    World::Clear();  // cancels the loading of the first scene
    app->Frame();
    state.PauseTiming();
    app.reset();
    Statics::Reset();
    state.ResumeTiming();
  }
}
BENCHMARK(EmptyWindow)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
