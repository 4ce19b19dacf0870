// Random input, as from a wild child: taps, drags, keys and fingers anywhere and at any moment, in a window
// that is resized, minimised or loses the focus, with frames of any length. Each seed always gives the same
// input. Some seeds start with an advanced player. Afterwards the game must still work for a calm player.
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/app/Application.h"
#include "engine/audio/AudioSource.h"
#include "engine/base/Random.h"
#include "engine/ui/Button.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/server/sync/Account.h"
#include "game/shell/FadesAway.h"
#include "tests/game/LaterPlayer.h"
#include "tests/game/WholeGame.h"
#include "tests/game/server/Elsewhere.h"
#include "tests/support/Person.h"

namespace {

constexpr int tantrums = 6;  // each followed by a calm moment
constexpr int newPlayers = 4, children = 7;
constexpr int withTwoDevices = 6;  // this child's parents play on another device meanwhile

class Child {
 public:
  std::function<void()> onReturn;  // called before the window gets the focus

  explicit Child(uint64_t seed) : random_(seed), person_(seed % 4 ? "Splash" : "MainUI") {}

  Person& person() { return person_; }

  void Rage() {
    for (int deeds = random_.Range(20, 120); deeds > 0 && !Application::quitting(); --deeds) {
      DoSomething();
      if (random_.Range(0, 3) > 0) Frame();
    }
  }

  // Lets go of everything and gives the game a moment.
  void CalmDown() {
    for (int finger = 0; finger < fingers; ++finger) Touch(SDL_FINGERUP, finger);
    Mouse(SDL_MOUSEBUTTONUP);
    TellWindow(SDL_WINDOWEVENT_RESTORED);
    TellWindow(SDL_WINDOWEVENT_FOCUS_GAINED);
    SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 108, 192);  // small, so that it is drawn quickly
    person_.Wait(1);
  }

  void Tap(const char* path) {
    place_ = PlaceOf(*World::Find(path));
    Mouse(SDL_MOUSEBUTTONDOWN);
    person_.Frame();
    Mouse(SDL_MOUSEBUTTONUP);
    person_.Frame();
  }

 private:
  static constexpr int fingers = 3;

  engine::Random random_;
  Person person_;
  Vector2 place_{0};  // in the window, each part from 0 to 1, sometimes beyond

  void Frame() {
    constexpr float longest[] = {0, 0.02f, 0.02f, 0.02f, 0.02f, 0.3f, 10};
    person_.clock.seconds += random_.Range(0.0f, longest[random_.Range(0, std::size(longest))]);
    person_.app().Frame();
  }

  void DoSomething() {
    if (random_.Range(0, 2) == 0) place_ = SomewhereToPress();
    switch (random_.Range(0, 14)) {
      case 0:
      case 1:
      case 2:
        Mouse(SDL_MOUSEBUTTONDOWN);
        if (random_.Range(0, 2)) Frame();
        return Mouse(SDL_MOUSEBUTTONUP);
      case 3:
        return Mouse(SDL_MOUSEBUTTONDOWN);
      case 4:
        return Mouse(SDL_MOUSEMOTION);
      case 5:
        return Mouse(SDL_MOUSEBUTTONUP);
      case 6:
        return Touch(SDL_FINGERDOWN, random_.Range(0, fingers));
      case 7:
        return Touch(SDL_FINGERMOTION, random_.Range(0, fingers));
      case 8:
        return Touch(SDL_FINGERUP, random_.Range(0, fingers));
      case 9:
      case 10:
        return PressKey();
      case 11:
        return person_.Type("Mia \xE7\x8C\xAB");
      case 12: {
        constexpr Uint8 changes[] = {SDL_WINDOWEVENT_MINIMIZED, SDL_WINDOWEVENT_RESTORED,
                                     SDL_WINDOWEVENT_FOCUS_LOST, SDL_WINDOWEVENT_FOCUS_GAINED};
        return TellWindow(changes[random_.Range(0, std::size(changes))]);
      }
      case 13: {
        constexpr int sizes[] = {1, 2, 7, 108, 192, 500};
        int width = sizes[random_.Range(0, std::size(sizes))],
            height = sizes[random_.Range(0, std::size(sizes))];
        return SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
      }
    }
  }

  // Children like buttons. The button that leaves the game is left out, or the test would end too soon.
  Vector2 SomewhereToPress() {
    std::vector<Vector2> places{{random_.Range(-0.2f, 1.2f), random_.Range(-0.2f, 1.2f)}};
    for (Scene* scene : World::Scenes()) {
      for (Object* top : scene->objects()) {
        for (auto* button : top->GetAllBelow<Button>()) {
          const Object& object = button->object();
          if (object.active() && object.Path() != "Dialogs/Dialog/Look/Panel/Yes")
            places.push_back(PlaceOf(object));
        }
      }
    }
    return places[static_cast<size_t>(random_.Range(0, static_cast<int>(places.size())))];
  }

  static Vector2 PlaceOf(const Object& object) { return Person::InWindow(Person::PlaceOf(object)); }

  void Mouse(Uint32 type) {
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
    int x = static_cast<int>(place_.x * static_cast<float>(width));
    int y = static_cast<int>(place_.y * static_cast<float>(height));
    SDL_Event event{.type = type};
    if (type == SDL_MOUSEMOTION) {
      event.motion.state = SDL_BUTTON_LMASK;
      event.motion.x = x;
      event.motion.y = y;
    } else {
      event.button.button = SDL_BUTTON_LEFT;
      event.button.x = x;
      event.button.y = y;
    }
    SDL_PushEvent(&event);
  }

  void Touch(Uint32 type, int finger) {
    SDL_Event event{.type = type};
    event.tfinger.fingerId = 1000 + finger;
    event.tfinger.x = place_.x;
    event.tfinger.y = place_.y;
    SDL_PushEvent(&event);
  }

  void PressKey() {
    constexpr SDL_Keycode keys[] = {SDLK_ESCAPE, SDLK_ESCAPE,    SDLK_ESCAPE,
                                    SDLK_RETURN, SDLK_BACKSPACE, SDLK_F5};
    SDL_Event event{.type = SDL_KEYDOWN};
    event.key.keysym.sym = keys[random_.Range(0, std::size(keys))];
    event.key.repeat = random_.Range(0, 4) == 0;
    SDL_PushEvent(&event);
  }

  void TellWindow(Uint8 change) {
    if (change == SDL_WINDOWEVENT_FOCUS_GAINED && onReturn) onReturn();
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = change;
    SDL_PushEvent(&event);
  }
};

class Monkey : public WholeGame, public testing::WithParamInterface<int> {
 protected:
  std::unique_ptr<TestServer> server;
  int thingsElsewhere = 0;

  void SetUp() override {
    setenv("PATH", "", 1);  // no browser opens at the links
    WholeGame::SetUp();
    if (GetParam() < newPlayers) return;
    MoveOn(2, 1);
    auto& stages = *QvMatch3::Match3StagesDB::instance();
    stages.SetPassedStages(static_cast<int>(stages.stages.size()) / 2);
    if (GetParam() != withTwoDevices) return;
    server = std::make_unique<TestServer>();
    server->wayBack = 0.3;
    Account{LoginProvider::FacebookLogin, "mia"}.SignInto(*QvPlayerSettings::instance()->Model());
    QvPlayerSettings::instance()->SetCanCloudSync(true);
  }
  void TearDown() override {
    server.reset();
    WholeGame::TearDown();
  }

  void PlayElsewhere() {
    if (!server->accounts.empty()) Elsewhere::Furnish(*server, Concat("thing ", ++thingsElsewhere));
  }

  // From wherever the child left the game.
  static bool CanGoHome(Child& child) {
    Person& person = child.person();
    if (!World::Find("Screens")) {
      if (!person.WaitUntil([] { return Shows("Splash/Play"); })) return false;
      person.Wait(0.2);
      child.Tap("Splash/Play");
      person.Wait(1);
    }
    if (TopScreen() == "TermsOfServiceDialog") {
      child.Tap("Dialogs/TermsOfServiceDialog/Look/Panel/Accept");
    }
    const char* leave = "Dialogs/ExitGameConfirmDialog/Look/Panel/Leave";
    const std::string home = "Screens/DecorateRoomScreen";
    auto isHome = [&] {
      return TopScreen() == "DecorateRoomScreen" && !Shows("Dialogs/WinScreen") &&
             !Shows(home + "/Purchase") && !Shows(home + "/Looks");
    };
    for (int tries = 0; tries < 60 && !isHome(); ++tries) {
      Shows(leave) ? child.Tap(leave) : person.Key(SDLK_ESCAPE);
      person.Wait(1);
    }
    const bool canPlay = person.WaitUntil([] { return Shows("Screens/DecorateRoomScreen/Play"); }, 3);
    person.Wait(0.5);  // until the button has risen
    return canPlay && isHome();
  }
};

TEST_P(Monkey, LeavesAGameThatStillWorks) {
  Child child(static_cast<uint64_t>(GetParam()));
  if (server) child.onReturn = [this] { PlayElsewhere(); };
  for (int i = 0; i < tantrums && !Application::quitting(); ++i) {
    SCOPED_TRACE(i);
    child.Rage();
    if (Application::quitting()) break;
    child.CalmDown();
    if (server) child.person().Wait(2);  // until the last progress from elsewhere is there
    if (i % 2 == 0) continue;
    ASSERT_TRUE(CanGoHome(child)) << TopScreen();
    EXPECT_TRUE(World::Find("Sound/MenuMusic")->Get<AudioSource>()->isPlaying());
    for (const Object* dialog : World::Find("Dialogs")->children()) {
      EXPECT_FALSE(dialog->Get<FadingLook>()) << "the picture of a closed dialog is still there";
    }
    EXPECT_LT(World::Find("Sound")->children().size(), 15u) << "effects pile up";
    child.Tap("Screens/DecorateRoomScreen/Play");
    ASSERT_EQ(TopScreen(), "PreGameDialog");
  }
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

INSTANTIATE_TEST_SUITE_P(Seeds, Monkey, testing::Range(0, children));

}  // namespace
