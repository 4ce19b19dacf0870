// The longest frames on the way from the splash into a stage and back, and in the garage up to the second
// car. They may take 16 ms at most, on the main thread and without the driver's draw calls. Players would see
// a longer one as a stutter. The program's very first frames are left out. With a driver that clears its
// memory slowly, two frames take up to 23 ms: the list of rooms, which also has new letters, and the next
// room's floor. Measure with the GLIBC_TUNABLES of ./play.
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "bench/support/Drawing.h"
#include "bench/support/ThreadTime.h"
#include "engine/base/Static.h"
#include "engine/draw/PicturesAhead.h"
#include "engine/store/Files.h"
#include "game/Game.h"
#include "game/cars/screens/AssembleCarScreen.h"
#include "game/cars/screens/ScrollableSelectCarScreen.h"
#include "game/match3/screens/GameScreen.h"
#include "game/rooms/screens/DecorateRoomScreen.h"
#include "game/rooms/screens/ScrollableSelectRoomScreen.h"
#include "game/shell/NavigationManager.h"
#include "tests/game/SettledPlayer.h"
#include "tests/support/Person.h"

namespace QvMatch3 {
namespace {

double WallTime() {  // ms
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch())
      .count();
}

class Way {
 public:
  explicit Way(benchmark::State& state) : state_(state) { person_.Wait(0.1); }

  // Runs frames until the condition holds, and then for the given seconds. Reports the longest frame by name.
  template <class Condition>
  void Go(const char* name, double seconds, Condition holds) {
    double longest = 0, end = person_.clock.seconds + 20;
    bool isThere = false;
    while (person_.clock.seconds < end) {
      if (!isThere && holds()) {
        isThere = true;
        end = person_.clock.seconds + seconds;
      }
      const double start = ThreadTime();
      person_.Frame();
      const double taken = ThreadTime() - start;
      longest = std::max(longest, taken);
    }
    state_.counters[name] = longest;
    if (!isThere) state_.SkipWithError(name);
  }

  void Press(const std::string& path) {
    Object* button = World::Find(path);
    if (!button || !button->active()) return state_.SkipWithError((path + " is not there").c_str());
    person_.Press(Person::PlaceOf(*button));
    person_.Release(Person::PlaceOf(*button));
  }

 private:
  benchmark::State& state_;
  Person person_{"Splash", 1080, 1920};
};

bool Shows(const std::string& path) {
  Object* object = World::Find(path);
  return object && object->active();
}

void LongestFrames(benchmark::State& state) {
  Statics::Reset();
  Files::KeepInMemory();
  RegisterGame();
  SettleIn();
  Drawing::isLeftOut = true;
  for (auto unused : state) {
    Way way(state);
    way.Go("splash", 0.5, [] {  // leaves time to decode pictures, as for players
      std::this_thread::sleep_for(std::chrono::milliseconds(15));
      return Shows("Splash/Play") && PicturesAhead::done();
    });
    way.Press("Splash/Play");
    way.Go("home", 1, [] { return Shows("Screens/DecorateRoomScreen/Play"); });
    way.Press("Screens/DecorateRoomScreen/Play");
    way.Go("dialog", 1, [] { return Shows("Dialogs/PreGameDialog"); });
    way.Press("Dialogs/PreGameDialog/Look/Panel/Play");
    way.Go("stage", 3,
           [] { return NavigationManager::instance()->GetObject<GameScreen>()->stage() != nullptr; });
    way.Press("Screens/GameScreen/Menu/Gear");
    way.Go("menu", 1, [] { return Shows("Screens/GameScreen/Menu/Drawer/Exit"); });
    way.Press("Screens/GameScreen/Menu/Drawer/Exit");
    way.Go("home again", 2, [] { return Shows("Screens/DecorateRoomScreen/Play"); });
    RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
    way.Press("Screens/DecorateRoomScreen/Rooms");
    way.Go("rooms", 1, [] { return Shows("Screens/ScrollableSelectRoomScreen"); });
    const double chosen = WallTime();
    FindScreen<ScrollableSelectRoomScreen>()
        ->roomsPool.parent->object()
        .children()[2]
        ->Get<HomeCard>()
        ->Callback_OnClick();
    way.Go("next room", 0, [] { return DecorateRoomScreen::instance()->scene() != nullptr; });
    state.counters["until the next room"] = WallTime() - chosen;
    way.Go("in the next room", 2, [] { return Shows("Screens/DecorateRoomScreen/Play"); });
    way.Press("Screens/DecorateRoomScreen/Garage/Open");
    way.Go("garage", 2, [] { return Shows("Screens/AssembleCarScreen/Play"); });
    RoomsBackend::instance()->GetRoom("roadster")->SetIsPassed(true);
    way.Press("Screens/AssembleCarScreen/Cars");
    way.Go("cars", 1, [] { return Shows("Screens/ScrollableSelectCarScreen"); });
    const double chosenCar = WallTime();
    FindScreen<ScrollableSelectCarScreen>()
        ->roomsPool.parent->object()
        .children()[2]
        ->Get<HomeCard>()
        ->Callback_OnClick();
    way.Go("next car", 0, [] { return FindScreen<AssembleCarScreen>()->scene() != nullptr; });
    state.counters["until the next car"] = WallTime() - chosenCar;
    way.Go("at the next car", 2, [] { return Shows("Screens/AssembleCarScreen/Play"); });
  }
  Drawing::isLeftOut = false;
}
BENCHMARK(LongestFrames)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace QvMatch3
