// What drawing costs without graphics hardware: the processor time of all threads, for pictures of 1080 x
// 1920 pixels. Each picture is waited for. The home at rest takes at most 0.35 s for each second, the garage
// 0.07 s, and a cascade 100 ms for each picture. A board at rest takes nothing noticeable. In real time, a
// car that turns has at least 30 pictures a second, and no frame takes longer than 16 ms while the garage
// opens.
#include <benchmark/benchmark.h>

#include <chrono>
#include <ctime>

#include "bench/support/Drawing.h"
#include "engine/base/Beside.h"
#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/Game.h"
#include "game/cars/screens/AssembleCarScreen.h"
#include "game/profile/QvPlayerSettings.h"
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

double WallTime() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// Measures the frames of the program, and separately those that had a new picture.
struct Watch {
  Person& person;
  int frames = 0, pictures = 0;
  double all = 0, inPictures = 0, most = 0, longest = 0;  // the longest frame, in real time

  explicit Watch(Person& person) : person(person) { Drawing::Finish(); }

  void Frame() {
    Beside::WaitForAll();  // a player's frames don't wait
    const double start = ProcessorTime(), began = WallTime();
    person.Frame();
    Drawing::Finish();
    const double taken = ProcessorTime() - start;
    longest = std::max(longest, WallTime() - began);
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
    state.counters["longest"] = 1000 * longest;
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
  person.Wait(52);  // Mia has finished speaking, and sits
  if (top() != "DecorateRoomScreen") return state.SkipWithError("the home isn't in front");
  Watch watch(person);
  for (auto unused : state) watch.Frame();
  watch.Tell(state);
}
BENCHMARK(HomeAtRest)->Iterations(840)->Unit(benchmark::kMillisecond);

bool Shows(const std::string& path) {
  Object* object = World::Find(path);
  return object && object->active();
}

void BeginWithGarage() {
  Begin();
  SettleIn();
  QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
}

void GoToGarage(Person& person) {
  const std::string way = "Screens/DecorateRoomScreen/Garage/Open";
  person.WaitUntil([&] { return Shows(way); });
  person.Wait(1);
  person.Tap(*World::Find(way));
}

// The garage opens: from the house to the fine picture that is drawn once everything is at rest. The program
// starts with the splash, because that prepares the garage.
void GarageOpens(benchmark::State& state) {
  BeginWithGarage();
  Person person("Splash", 1080, 1920);
  person.WaitUntil([] { return Shows("Splash/Play"); });
  person.Wait(1);  // until the button has risen
  person.Tap(*World::Find("Splash/Play"));
  GoToGarage(person);
  Watch watch(person);
  for (auto unused : state) watch.Frame();
  if (!Shows("Screens/AssembleCarScreen/Play")) state.SkipWithError("the garage doesn't open");
  watch.Tell(state);
}
BENCHMARK(GarageOpens)->Iterations(150)->UseRealTime()->Unit(benchmark::kMillisecond);

// Opens the garage with a finished car in it.
void OpenGarage(Person& person) {
  GoToGarage(person);
  person.WaitUntil([&] { return Shows("Screens/AssembleCarScreen/Play"); });
  auto* garage = FindScreen<AssembleCarScreen>();
  CarModel& car = *garage->scene()->carModel;
  for (CarModelPart* part : car.parts) {
    if (!part->partInfo.isDefault) part->SetIsOwned(true);
  }
  car.SetIsPassed(true);
  garage->Enter();
  person.Wait(3);
}

void Garage(benchmark::State& state, float step) {
  BeginWithGarage();
  Person person("MainUI", 1080, 1920);
  OpenGarage(person);
  Vector2 finger{200, 700};
  if (step > 0) person.Press(finger);
  Watch watch(person);
  for (auto unused : state) {
    if (step > 0) person.MoveTo(finger += Vector2(step, 0));
    watch.Frame();
  }
  watch.Tell(state);
}
BENCHMARK_CAPTURE(Garage, AtRest, 0)->Iterations(120)->UseRealTime()->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Garage, Turning, 8)->Iterations(60)->UseRealTime()->Unit(benchmark::kMillisecond);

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
