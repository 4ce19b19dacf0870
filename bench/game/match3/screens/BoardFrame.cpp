// A frame of a 9 x 9 board in play with its panels, from the fingers to the picture, without the driver's
// draw calls: the main thread needs 0.3 ms at most.
#include <benchmark/benchmark.h>

#include "bench/support/Drawing.h"
#include "bench/support/ThreadTime.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/Game.h"
#include "tests/game/LevelInWindow.h"

namespace QvMatch3 {
namespace {

void BoardFrame(benchmark::State& state) {
  Statics::Reset();
  Files::KeepInMemory();
  RegisterGame();
  LevelInWindow level(LevelInWindow::Endless("bone"), 1080, 1920);
  level.AddPanels();
  level.person.Wait(5);  // pictures and letters are loaded

  Drawing::isLeftOut = true;
  std::vector<double> times;
  for (auto unused : state) {
    const double start = ThreadTime();
    level.person.Frame();
    times.push_back(ThreadTime() - start);
  }
  Drawing::isLeftOut = false;
  std::ranges::sort(times);
  state.counters["median"] = times[times.size() / 2];
  state.counters["99%"] = times[times.size() * 99 / 100];
  state.counters["most"] = times.back();
}
BENCHMARK(BoardFrame)->Iterations(1500)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace QvMatch3
