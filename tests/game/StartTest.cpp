// The start of the game, as a person plays it.
#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "engine/app/Application.h"
#include "engine/audio/AudioSource.h"
#include "engine/draw/PicturesAhead.h"
#include "engine/ui/Slider.h"
#include "game/core/ConfigBase.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace {

class Start : public WholeGame {
 protected:
  // How bright a part of the home's sky is, from 0 to 255.
  static int Sky(Person& person) {
    Picture screen = person.app().renderer().ReadScreen();
    Color32 color = screen.At(screen.width / 2, screen.height / 5);
    return (color.r + color.g + color.b) / 3;
  }

  // From the splash to the home.
  static void GoHome(Person& person) {
    ASSERT_TRUE(person.WaitUntil([] { return Shows("Splash/Play"); }));
    person.Wait(0.1);  // the button is still transparent, and can't be tapped
    person.Tap(*World::Find("Splash/Play"));
    EXPECT_TRUE(person.WaitUntil([] { return Shows("Screens/DecorateRoomScreen"); }, 0.1));
    ASSERT_TRUE(person.WaitUntil([] { return Shows("Screens/DecorateRoomScreen/Play"); }, 2.2))
        << "the buttons appear when the car has arrived";
    person.Wait(0.3);  // until the button has risen
  }
};

TEST_F(Start, LeadsFromTheSplashToTheHomeAndOut) {
  Person person("Splash");
  person.Wait(1.5);
  float progress = World::Find<Slider>()->value;
  EXPECT_NEAR(progress, 0.5f, 0.02f) << "the bar takes three seconds, however fast the scene loads";
  person.TakePicture("start-loading");

  double start = person.clock.seconds - 1.5;
  ASSERT_TRUE(person.WaitUntil([] { return Shows("Splash/Play"); }));
  EXPECT_NEAR(person.clock.seconds - start, 2.7, 0.1);
  EXPECT_FALSE(Shows("Splash/Loading/Bar"));
  person.Wait(0.5);
  person.TakePicture("start-ready");

  GoHome(person);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "Play on the splash accepts the terms";
  EXPECT_TRUE(World::Find("Sound/MenuMusic")->Get<AudioSource>()->isPlaying());
  EXPECT_FALSE(World::Find("Splash") || World::Find("Valley")) << "both have left";
  person.TakePicture("home");
  int sky = Sky(person);

  // The back key asks whether to leave. A second press closes the question.
  person.Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "Dialog");
  EXPECT_TRUE(Shows("Screens/DecorateRoomScreen")) << "below the dialog";
  person.Wait(0.7);
  person.TakePicture("home-question");
  EXPECT_LT(Sky(person), sky / 2);
  size_t dialogs = World::Find("Dialogs")->children().size();
  person.Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_GT(World::Find("Dialogs")->children().size(), dialogs) << "it is still seen leaving";
  person.Wait(0.3);
  EXPECT_EQ(World::Find("Dialogs")->children().size(), dialogs);
  EXPECT_EQ(Sky(person), sky);

  person.Tap(*World::Find("Screens/DecorateRoomScreen/Settings"));
  person.Wait(0.5);
  person.TakePicture("settings");
  const std::string music = "Dialogs/InGameSettingsScreen/Look/Panel/Sounds/Music";
  auto* mixer = ConfigBase::instance()->masterMixer.get();
  for (float volume : {AudioMixer::silence, 0.0f}) {
    person.Tap(*World::Find(music));
    EXPECT_EQ(mixer->Get("MusicVolume"), volume);
    EXPECT_EQ(Shows(music + "/Off"), volume != 0);
  }
  person.Key(SDLK_ESCAPE);
  person.Wait(0.6);

  person.Tap(*World::Find("Screens/DecorateRoomScreen/Play"));
  EXPECT_EQ(TopScreen(), "PreGameDialog");
  person.Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");

  person.Key(SDLK_ESCAPE);
  person.Wait(0.4);
  EXPECT_FALSE(Application::quitting());
  person.Tap(*World::Find("Dialogs/Dialog/Look/Panel/Yes"));
  EXPECT_TRUE(Application::quitting());
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(Start, TwoTapsInOneFrameOpenADialogOnce) {
  Person person("Splash", 270, 480);
  GoHome(person);
  Vector2 play = Person::PlaceOf(*World::Find("Screens/DecorateRoomScreen/Play"));
  for (int i = 0; i < 2; ++i) {
    person.Press(play);
    person.Release(play);
  }
  person.Frame();
  EXPECT_EQ(TopScreen(), "PreGameDialog");
  person.Wait(0.6);
  person.Key(SDLK_ESCAPE);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen")
      << "the second tap hit the dialog, which was still transparent";
}

TEST_F(Start, ATapOnWhatIsLeavingReachesNothingBehindIt) {
  Person person("Splash", 270, 480);
  ASSERT_TRUE(person.WaitUntil([] { return Shows("Splash/Play"); }));
  person.Wait(0.3);
  Vector2 play = Person::PlaceOf(*World::Find("Splash/Play"));
  for (int i = 0; World::Find("Valley") && i < 60; ++i) person.Tap(play);
  EXPECT_FALSE(World::Find("Valley"));
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen") << "the home's Play button in the same place wasn't tapped";
  person.Wait(0.5);
  person.Tap(*World::Find("Screens/DecorateRoomScreen/Play"));
  EXPECT_EQ(TopScreen(), "PreGameDialog");
}

// The pictures of the next screens are decoded in the background during the splash (its PicturesAhead lists
// them). A frame that has to decode a picture itself is visibly long.
TEST_F(Start, NoFrameWaitsForAPictureOnTheWayIntoAStage) {
  Person person("Splash", 270, 480);
  ASSERT_TRUE(person.WaitUntil([] { return Shows("Splash/Play"); }));
  while (!PicturesAhead::done()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    person.Frame();
  }
  int awaited = 0;
  auto wait = [&](double seconds) {
    for (double end = person.clock.seconds + seconds; person.clock.seconds < end;) {
      person.Frame();
      awaited += person.app().renderer().counts().picturesAwaited;
    }
  };
  auto press = [&](const std::string& path) {
    ASSERT_TRUE(Shows(path)) << path;
    Vector2 place = Person::PlaceOf(*World::Find(path));
    person.Press(place);
    person.Release(place);
  };
  wait(0.1);
  press("Splash/Play");
  wait(2);
  press("Screens/DecorateRoomScreen/Play");
  wait(1);
  press("Dialogs/PreGameDialog/Look/Panel/Play");
  wait(3);
  EXPECT_TRUE(Shows("Screens/GameScreen"));
  EXPECT_EQ(awaited, 0);
}

// From the tallest phone to a tablet, while the car approaches, while it drives home, and at home.
TEST_F(Start, SceneryFillsEveryScreen) {
  for (auto [width, height] : {std::pair{216, 480}, {360, 480}}) {
    Person person("Splash", width, height);
    auto expectFilled = [&] {
      Picture screen = person.app().renderer().ReadScreen();
      for (int y : {1, height / 2, height - 2}) {
        for (int x : {1, width - 2}) {
          Color32 color = screen.At(x, y);
          EXPECT_GT(color.r + color.g + color.b, 60) << x << ", " << y << " of " << width << " x " << height;
        }
      }
    };
    person.Wait(0.5);
    expectFilled();
    ASSERT_TRUE(person.WaitUntil([] { return Shows("Splash/Play"); }));
    person.Wait(0.3);
    person.Tap(*World::Find("Splash/Play"));
    for (int i = 0; i < 8; ++i) {
      person.Wait(0.2);
      expectFilled();
    }
    EXPECT_TRUE(Shows("Screens/DecorateRoomScreen/Play"));
  }
}

TEST_F(Start, TheMusicGoesOnFromTheSplashToTheHome) {
  Person person("Splash", 270, 480);
  GoHome(person);
  auto* music = World::Find("Sound/MenuMusic")->Get<AudioSource>();
  EXPECT_TRUE(music->isPlaying());
  EXPECT_NEAR(music->position(), person.clock.seconds, 0.2);
}

TEST_F(Start, WorksTwiceInOneProcess) {
  for (int i = 0; i < 2; ++i) {
    {
      Person person("Splash", 270, 480);
      GoHome(person);
      ASSERT_FALSE(HasFatalFailure()) << i;
      person.Tap(*World::Find("Screens/DecorateRoomScreen/Play"));
      EXPECT_EQ(TopScreen(), "PreGameDialog");
    }
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
  }
}

TEST_F(Start, AsksForTheTermsWhereNoSplashCameBefore) {
  Person person("MainUI");
  person.WaitUntil([] { return TopScreen() != ""; });
  EXPECT_EQ(TopScreen(), "TermsOfServiceDialog");
  EXPECT_FALSE(Shows("Screens/DecorateRoomScreen"));
  person.Wait(0.5);
  person.TakePicture("terms");
  person.Tap(*World::Find("Dialogs/TermsOfServiceDialog/Look/Panel/Accept"));
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  EXPECT_TRUE(QvPlayerSettings::instance()->Model()->acceptedTermsOfService);
}

}  // namespace
