// What is seen, where no graphics hardware draws it: the processor time of all threads, with pictures of
// 1080 x 1920 pixels that are waited for. The home at rest takes 0.3 s for each second at most, a cascade 100
// ms for each picture; a board at rest takes nothing that could be noticed.
#include <benchmark/benchmark.h>

#include <ctime>

#include "bench/support/Drawing.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/Game.h"
#include "game/shell/NavigationManager.h"
#include "tests/game/LevelInWindow.h"
#include "tests/game/SettledPlayer.h"

namespace QvMatch3 {
namespace {

double ProcessorTime() {
  timespec time;
  clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

// Frames of the program, and what those cost in which there was a new picture.
struct Watch {
  Person& person;
  int frames = 0, pictures = 0;
  double all = 0, inPictures = 0, most = 0;

  explicit Watch(Person& person) : person(person) { Drawing::Finish(); }

  void Frame() {
    const double start = ProcessorTime();
    person.Frame();
    Drawing::Finish();
    const double taken = ProcessorTime() - start;
    ++frames;
    all += taken;
    if (!person.app().renderer().counts().drawCalls) return;
    ++pictures;
    inPictures += taken;
    most = std::max(most, taken);
  }
  void Tell(benchmark::State& state) const {
    state.counters["cores"] = all / (frames * Person::frameTime);  // at 60 frames a second
    state.counters["pictures"] = pictures;
    state.counters["ms/picture"] = pictures ? 1000 * inPictures / pictures : 0;
    state.counters["most"] = 1000 * most;
  }
};

void Begin() {
  Statics::Reset();
  Files::KeepInMemory();
  RegisterGame();
}

void HomeAtRest(benchmark::State& state) {
  Begin();
  SettleIn();
  Person person("MainUI", 1080, 1920);
  auto top = [] {
    auto* screens = NavigationManager::instance();
    return screens && screens->CurrentScreen() ? screens->CurrentScreen()->object->name : "";
  };
  person.WaitUntil([&] { return !top().empty(); });
  person.Wait(1);
  if (top() == "TermsOfServiceDialog")
    person.Tap(*World::Find("Dialogs/TermsOfServiceDialog/Look/Panel/Accept"));
  person.Wait(3);
  if (top() != "DecorateRoomScreen") return state.SkipWithError("it is not the home that is seen");
  Watch watch(person);
  for (auto unused : state) watch.Frame();
  watch.Tell(state);
}
BENCHMARK(HomeAtRest)->Iterations(120)->Unit(benchmark::kMillisecond);

void BoardAtRest(benchmark::State& state) {
  Begin();
  LevelInWindow level({.level = "bone", .randomSeed = 7}, 1080, 1920);
  level.person.Wait(0.5);
  Watch watch(level.person);
  for (auto unused : state) watch.Frame();
  watch.Tell(state);
}
BENCHMARK(BoardAtRest)->Iterations(60)->Unit(benchmark::kMillisecond);

// Only frames in which pieces fall.
void Cascade(benchmark::State& state) {
  Begin();
  LevelInWindow level(LevelInWindow::Endless("bone"), 1080, 1920);
  Watch watch(level.person);
  for (auto unused : state) {
    while (!level.board().isAnySlotMoving()) level.person.Frame();
    Drawing::Finish();
    watch.Frame();
  }
  watch.Tell(state);
}
BENCHMARK(Cascade)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace QvMatch3
