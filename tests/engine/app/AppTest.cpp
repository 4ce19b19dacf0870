// A small program in its window, as a person and the system use it.
#include <gtest/gtest.h>

#include <atomic>
#include <filesystem>
#include <fstream>
#include <optional>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/net/WebAddress.h"
#include "engine/net/WebRequest.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Tilt.h"
#include "engine/ui/Ui.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

// Replaces the system's function that waits for the disk with a slow one, and counts its calls.
static std::atomic<int> flushed = 0;
extern "C" int fdatasync(int) {
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  ++flushed;
  return 0;
}

namespace engine {
namespace {

// Records every event that reaches it.
class Pad : public Component,
            public PointerDownHandler,
            public PointerUpHandler,
            public PointerClickHandler,
            public DragHandler {
 public:
  std::string log;
  Vector2 last{0};

  void OnPointerDown(const PointerEvent& event) override { Write("down", event); }
  void OnPointerUp(const PointerEvent& event) override { Write("up", event); }
  void OnPointerClick(const PointerEvent& event) override { Write("click", event); }
  void OnDrag(const PointerEvent& event) override { Write("drag", event); }
  void OnAppPaused(bool paused) override { log += paused ? "paused " : "resumed "; }
  void OnScreenChanged() override { log += "screen "; }
  void OnFrame() override {
    if (BackKey::WentDown()) log += "back ";
  }

 private:
  void Write(std::string_view what, const PointerEvent& event) {
    log += Concat(what, event.pointer, " ");
    last = event.position;
  }
};

class Witness : public Component, public PointerDownHandler {
 public:
  std::string log;

  void OnPointerDown(const PointerEvent&) override { log += "pointer "; }
  void OnStarted() override { log += "started "; }
  void OnFrame() override { log += "frame "; }
  void OnAnimate() override { log += "animate "; }
  void OnLateFrame() override { log += "late "; }
};

class AppInUse : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
    RegisterScene();
    RegisterDraw();
    RegisterUi();
    Register<Pad>();
    Content::AddFile("scenes/Pad.json", R"({"objects": [
      {"name": "Pad", "rect": "fill", "Image": {}, "Pad": {}},
      {"name": "Name", "rect": {"offset": [0, 500], "size": [400, 100]}, "Image": {}, "TextField": {}}]})");
    person = std::make_unique<Person>("Pad");
    person->Frame();
    pad = World::Find<Pad>();
    ASSERT_TRUE(pad);
  }
  void TearDown() override {
    person = nullptr;
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    Statics::Reset();
  }

  std::string Told() { return std::exchange(pad->log, {}); }

  static void Push(Uint32 type) {
    SDL_Event event{};
    event.type = type;
    SDL_PushEvent(&event);
  }
  static void PushWindowEvent(Uint8 what) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = what;
    SDL_PushEvent(&event);
  }
  static void PushFinger(Uint32 type, SDL_FingerID finger, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.fingerId = finger;
    event.tfinger.x = x;
    event.tfinger.y = y;
    SDL_PushEvent(&event);
  }

  std::unique_ptr<Person> person;
  Pad* pad = nullptr;
};

TEST_F(AppInUse, EveryFingerIsAPointerOfItsOwn) {
  PushFinger(SDL_FINGERDOWN, -5000, 0.25f, 0.25f);
  PushFinger(SDL_FINGERDOWN, 4000, 0.75f, 0.5f);
  person->Frame();
  EXPECT_EQ(Told(), "down1 down2 ");
  EXPECT_EQ(pad->last, Vector2(810, 960));
  PushFinger(SDL_FINGERMOTION, -5000, 0.25f, 0.5f);
  PushFinger(SDL_FINGERUP, 4000, 0.75f, 0.5f);
  PushFinger(SDL_FINGERMOTION, 77, 0.1f, 0.1f);  // never came down
  PushFinger(SDL_FINGERDOWN, 6000, 0.5f, 0.5f);
  person->Frame();
  EXPECT_EQ(Told(), "drag1 up2 click2 down2 ") << "a new finger gets the lowest free number";
}

TEST_F(AppInUse, PlacesAreThoseOfTheUprightScreenWithinTheWindow) {
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 1600, 960);  // the screen is 720 wide in its middle
  auto press = [&](int x, int y) {
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = x;
    event.button.y = y;
    SDL_PushEvent(&event);
    person->Frame();
  };
  struct {
    int x, y;
    Vector2 place;
  } cases[] = {{800, 480, {721, 959}}, {440, 959, {1, 1}}, {1159, 0, {1439, 1919}}};
  for (auto& [x, y, place] : cases) {
    press(x, y);
    EXPECT_NEAR(glm::distance(pad->last, place), 0, 0.01f) << x << ' ' << y;
  }
  Told();
  press(439, 480);
  EXPECT_EQ(Told(), "up0 ") << "the press before it ends, and nothing lies beside the screen";
}

TEST_F(AppInUse, FramesBringWhatTheWebReplies) {
  std::optional<WebReply> reply;
  const WebRequest request({.address = AddressOfFile(std::filesystem::absolute("README.md").string())},
                           Callback<WebReply>([&](WebReply said) { reply = std::move(said); }));
  for (int i = 0; i < 10 && !reply; ++i) person->Frame();
  EXPECT_TRUE(reply && reply->worked());
}

TEST_F(AppInUse, WhatHangsOnAnEdgeFollowsTheWindow) {
  Object* hidden = World::Create("Hidden", nullptr, true);
  hidden->SetActive(false);
  hidden->rect()->SetAnchors({1, 1}, {1, 1});
  EXPECT_EQ(hidden->transform().Position(), Vector3(540, 960, 0));
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 270, 600);
  person->Frame();
  EXPECT_EQ(pad->object().rect()->rect(), Rect(-540, -1200, 1080, 2400));
  EXPECT_EQ(hidden->transform().Position(), Vector3(540, 1200, 0));
  EXPECT_EQ(Told(), "screen ");
  person->Press({1079, 2399});
  person->Frame();
  EXPECT_EQ(Told(), "down0 ");
}

TEST_F(AppInUse, APictureIsDrawnAgainOnlyWhenItChangedOrWasCovered) {
  auto draws = [&] {
    person->Frame();
    return person->app().renderer().counts().drawCalls;
  };
  draws();
  EXPECT_EQ(draws(), 0);
  pad->object().Get<Image>()->color = {1, 0, 0, 1};
  EXPECT_GT(draws(), 0);
  EXPECT_EQ(draws(), 0);
  PushWindowEvent(SDL_WINDOWEVENT_EXPOSED);
  EXPECT_GT(draws(), 0);
  EXPECT_EQ(draws(), 0);
}

TEST_F(AppInUse, InTheBackgroundAllTouchesEndAndEverythingIsSaved) {
  person->Press({540, 960});
  person->Frame();
  Preferences::SetInt("coins", 3);
  Told();
  Push(SDL_APP_WILLENTERBACKGROUND);
  PushWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
  Push(SDL_APP_DIDENTERFOREGROUND);
  person->Release({540, 960});
  person->Frame();
  EXPECT_EQ(Told(), "up0 paused resumed ") << "no click, and each change is reported once";
  EXPECT_TRUE(Files::Exists("preferences"));
}

TEST_F(AppInUse, WhatNobodySavedIsWrittenAtTheEndOfTheFrame) {
  Preferences::SetInt("coins", 3);
  EXPECT_FALSE(Files::Exists("preferences"));
  person->Frame();
  EXPECT_NE(Files::Read("preferences").value_or("").find("coins3"), std::string::npos);
}

// A power cut right after the end of the program must not lose anything.
TEST_F(AppInUse, EndsOnceAllIsOnTheDisk) {
  person = nullptr;
  TemporaryFolder folder;
  Files::UseFolder(folder.path);
  Preferences::SetInt("coins", 3);
  Preferences::Save();
  Files::WaitForDisk();
  const int before = flushed;
  {
    SteppedClock clock;
    Clock::Use(&clock);
    const App program({.scene = "Pad", .screen = App::Screen::None});
    Preferences::SetInt("coins", 4);
  }
  EXPECT_EQ(flushed, before + 2) << "the preferences and their copy";
}

TEST_F(AppInUse, AKeyboardIsThereWhileSomethingIsTyped) {
  EXPECT_FALSE(SDL_IsTextInputActive());
  person->Tap(*World::Find("Name"));
  EXPECT_TRUE(SDL_IsTextInputActive());
  person->Type("Ann");
  EXPECT_EQ(World::Find<TextField>()->text, "Ann");
  SDL_SetClipboardText(" & 李\n");
  person->Letter('v', true);
  person->Letter('v');  // the letter that it types comes as an event of its own
  person->Key(SDLK_INSERT, KMOD_RSHIFT);
  EXPECT_EQ(World::Find<TextField>()->text, "Ann & 李 & 李");
  person->Key(SDLK_ESCAPE);
  EXPECT_FALSE(SDL_IsTextInputActive());
  EXPECT_EQ(Told(), "") << "only the text field received the first press";
  person->Key(SDLK_ESCAPE);
  EXPECT_EQ(Told(), "back ");
}

TEST_F(AppInUse, OnlyAPhoneSaysHowItIsHeld) {
  EXPECT_FALSE(Tilt::Now());
  SDL_Event event{.type = SDL_SENSORUPDATE};
  const float hold[] = {-3, 8, 5};  // the force that holds the phone, which leans back and to the right
  std::copy_n(hold, 3, event.sensor.data);
  SDL_PushEvent(&event);
  person->Frame();
  ASSERT_TRUE(Tilt::Now());
  EXPECT_LT(glm::distance(*Tilt::Now() * SDL_STANDARD_GRAVITY, Vector3(3, -8, 5)), 1e-4f);
}

TEST_F(AppInUse, AFrameHasOneOrder) {
  auto* witness = pad->object().Add<Witness>();
  auto wait = [](std::string& log) -> Steps {
    co_await NextFrame{};
    log += "sequence ";
    co_await EndOfFrame{};
    log += "end ";
  };
  witness->Run(wait(witness->log));
  Application::CallLater([=] { witness->log += "call "; });
  person->Press({540, 960});
  person->Frame();
  EXPECT_EQ(witness->log, "pointer call started frame sequence animate late end ");
}

TEST_F(AppInUse, CallsFromOtherThreadsRunInTheNextFrame) {
  std::string log;
  std::thread([&] {
    Application::CallLater([] { throw std::runtime_error("it broke"); });
    Application::CallLater([&] { log += "called"; });
  }).join();
  EXPECT_EQ(log, "");
  person->Frame();
  EXPECT_EQ(log, "called");
  EXPECT_TRUE(Log::Has("it broke"));
  Log::Forget();
}

// In this test, the desktop's program that opens a browser is a small script.
TEST_F(AppInUse, OpensPagesAndHearsWhetherThatWorked) {
  TemporaryFolder folder;
  const std::string search = folder.path + "/xdg-open", heard = folder.path + "/heard",
                    path = std::getenv("PATH");
  setenv("PATH", folder.path.c_str(), 1);
  Content::AddFolder(folder.path);
  for (const char* name : {"/page.html", "/ü %.html"}) std::ofstream(folder.path + name) << "Hello";
  const std::string page = Concat("file://", folder.path, "/page.html"), web = "https://example.org/#zh";
  struct {
    std::string page, ending, address;
    bool opens;
    double seconds = 0;  // that the program takes
  } cases[] = {{"page.html", "", "", false},
               {"page.html", "exit 3", page, false},
               {"page.html#zh", "exit 0", page + "#zh", true},
               {"ü %.html", "exit 0", Concat("file://", folder.path, "/%C3%BC%20%25.html"), true},
               {web, "exit 0", web, true},
               {web, "exec /bin/sleep 20 > /dev/null 2>&1", web, true, 11},
               {"nowhere.html", "exit 0", "", false}};
  for (auto& test : cases) {
    std::filesystem::remove(heard);
    if (!test.ending.empty()) {
      std::ofstream(search) << "#!/bin/sh\necho \"$1\" > " << heard << "\n" << test.ending << "\n";
      std::filesystem::permissions(search, std::filesystem::perms::owner_all);
    }
    std::optional<bool> opened;
    std::string address;
    Application::OpenPage(test.page, [&](bool isOpen) { opened = isOpen; });
    for (int i = 0; i < 10000 && !opened; ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      if (std::ifstream(heard) >> address) person->clock.seconds += std::exchange(test.seconds, 0);
      Application::RunCalls();
    }
    EXPECT_EQ(opened, test.opens) << test.page << " " << test.ending;
    std::ifstream(heard) >> address;
    EXPECT_EQ(address, test.address);
  }
  setenv("PATH", path.c_str(), 1);
}

TEST_F(AppInUse, EndsWhenItsWindowIsClosed) {
  EXPECT_FALSE(Application::quitting());
  Person::CloseWindow();
  person->Frame();
  EXPECT_TRUE(Application::quitting());
}

TEST_F(AppInUse, WhoeverIsAskedBeforeItClosesKnowsHow) {
  std::string asked;
  Application::AskBeforeClosing([&](Application::Closing how) {
    asked += how == Application::Closing::ByButton ? "button " : "signal ";
  });
  Person::CloseWindow();
  person->Frame();
  Person::SendSignal();
  person->Frame();
  EXPECT_EQ(asked, "button signal ");
  EXPECT_FALSE(Application::quitting());
}

TEST_F(AppInUse, WhoeverIsBusyFinishesBeforeItEndsOrSleeps) {
  int asked = 0;
  double step = 0;
  auto isBusy = [&] {
    person->clock.seconds += step;
    return ++asked % 4 != 0;
  };
  Application::FinishBeforeRest(isBusy);
  PushWindowEvent(SDL_WINDOWEVENT_MINIMIZED);
  std::thread restores([] {
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    PushWindowEvent(SDL_WINDOWEVENT_RESTORED);
    Person::CloseWindow();
  });
  person->app().Run();
  restores.join();
  EXPECT_EQ(asked, 8) << "four times when it was hidden, and four times when it was closed";
  EXPECT_EQ(Told(), "paused resumed paused ");

  asked = 0;
  step = 0.9;
  person->app().Run();
  EXPECT_EQ(asked, 3) << "it waits no longer than two seconds";
}

TEST_F(AppInUse, AnotherOneInTheSameProcessStartsAfresh) {
  person->Press({540, 960});
  person->Frame();
  Clock::SetTimeScale(0);
  Preferences::SetInt("coins", 3);
  SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), 270, 600);
  Push(SDL_QUIT);
  person->Frame();
  Log::Info("said before");
  person = nullptr;

  person = std::make_unique<Person>("Pad");
  EXPECT_FALSE(Application::quitting());
  EXPECT_EQ(Clock::TimeScale(), 1);
  EXPECT_EQ(Clock::Time(), 0);
  person->Frame();
  pad = World::Find<Pad>();
  ASSERT_TRUE(pad);
  person->Release({540, 960});
  person->Frame();
  EXPECT_EQ(Told(), "") << "the press before the restart is forgotten";
  EXPECT_EQ(pad->object().rect()->rect().height, 1920);
  EXPECT_EQ(Preferences::GetInt("coins"), 3) << "files are kept";
  EXPECT_TRUE(Log::Has("said before"));
}

TEST(AppWithoutAScene, EndsInsteadOfShowingNothing) {
  Statics::Reset();
  Log::Keep();
  Files::KeepInMemory();
  {
    App app({.scene = "Missing", .screen = App::Screen::None});
    EXPECT_THROW(app.Run(), std::runtime_error);
    EXPECT_TRUE(Log::Has("scenes/Missing.json"));
  }
  Statics::Reset();
}

}  // namespace
}  // namespace engine
