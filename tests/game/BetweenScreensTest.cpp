// Changes between screens never go through darkness: no frame on the way is much darker than the screens
// before and after it.
#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include "game/core/AuthoringTool.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/home/OwedGifts.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/LaterPlayer.h"
#include "tests/game/ThingOfRoom.h"
#include "tests/game/WholeGame.h"

namespace {

const std::string house = "Screens/DecorateRoomScreen", garage = "Screens/AssembleCarScreen",
                  rooms = "Screens/ScrollableSelectRoomScreen";

class BetweenScreens : public WholeGame {
 protected:
  static constexpr int width = 108, height = 192;
  std::unique_ptr<Person> person;

  void SetUp() override {
    WholeGame::SetUp();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
    person = std::make_unique<Person>("MainUI", width, height);
    ASSERT_TRUE(person->WaitUntil([] { return Shows(house + "/Play"); }));
    person->Wait(1);
  }

  // Reads what the window shows. Renderer::ReadScreen would draw the frame again, and by then everything that
  // it needs may have been painted.
  static double Light() {
    GLint painted = 0;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &painted);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    std::vector<Color32> pixels(width * height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, static_cast<GLuint>(painted));
    double sum = 0;
    for (const Color32& pixel : pixels) sum += pixel.r + pixel.g + pixel.b;
    return sum / static_cast<double>(pixels.size());
  }

  // Runs the action and watches each frame until the next screen is at rest.
  template <class Action>
  void Go(const char* where, Action action) {
    const double before = Light();
    double darkest = before;
    action();
    for (int frame = 0; frame < 60; ++frame) {
      person->Frame();
      darkest = std::min(darkest, Light());
    }
    EXPECT_GT(darkest, std::min(before, Light()) * 0.8) << where;
  }
  void Press(const std::string& path) {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(path); })) << path << " below " << TopScreen();
    person->Wait(0.6);
    const Vector2 place = Person::PlaceOf(*World::Find(path));
    person->Press(place);
    person->Release(place);
  }
  void GoBack() {
    Go("back", [&] { person->Key(SDLK_ESCAPE); });
  }

  // For a payment that was credited late.
  void Thank() {
    InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
    person->Wait(1.2);
  }
  void ReadThanks() {
    Press("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
    person->Wait(2);
  }
};

TEST_F(BetweenScreens, NothingIsDark) {
  Go("rooms", [&] { Press(house + "/Rooms"); });
  EXPECT_FALSE(Shows(house)) << "a covered home is switched off";
  Go("the next room", [&] { person->Tap(*World::Find(rooms + "/Look/Cards/List")->children()[2]); });
  Go("the garage", [&] { Press(house + "/Garage/Open"); });
  Go("cars", [&] { Press(garage + "/Cars"); });
  GoBack();
  for (int visit = 2; visit <= 3; ++visit) {
    Go("home", [&] { Press(garage + "/House"); });
    Go("the garage again", [&] { Press(house + "/Garage/Open"); });
  }
  Go("home", [&] { Press(garage + "/House"); });
  Go("daily gifts", [&] { Press(house + "/DailyGifts"); });
  Go("a gift box", [&] { Press("Screens/DailyGiftsScreen/Look/Get"); });
}

TEST_F(BetweenScreens, TheGiftsOfARoomStayUntilTheListIsThere) {
  person.reset();
  OwedGifts::Note("living");
  person = std::make_unique<Person>("MainUI", width, height);
  ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "GiftBoxScreen"; }, 20)) << TopScreen();
  person->Wait(1.5);
  person->Tap(*World::Find("Screens/GiftBoxScreen/Tap"));
  person->Wait(2);
  Go("the list", [&] { person->Tap(*World::Find("Screens/GiftBoxScreen/Tap")); });
  EXPECT_TRUE(Shows(rooms));
  EXPECT_FALSE(Shows("Screens/GiftBoxScreen"));
  person->Wait(3);
  GoBack();
  EXPECT_TRUE(Shows(house));
}

// Rooms and cars share one index for the chosen place, which passes from one to the other on the way.
TEST_F(BetweenScreens, EachHomeShowsItsOwnSceneAlone) {
  const auto seen = [] {
    std::string all;
    const auto add = [&](const HomePlace& place, const auto& scene) {
      if (scene && scene->object().active()) all += place.name + " ";
    };
    for (const auto* room : RoomsDB::instance()->rooms()) add(*room, room->sceneBehaviour);
    for (const auto& car : CarsDB::instance()->carsList) add(car, car.sceneBehaviour);
    return all;
  };
  const auto arriveAt = [&](const std::string& button) {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(button); })) << button << " below " << TopScreen();
  };
  struct {
    int room, car;
    const char *itsRoom, *itsCar;
  } cases[] = {{1, 0, "bedroom ", "roadster "}, {2, 1, "kitchen ", "van "}, {0, 2, "living ", "sundae "}};
  for (auto& test : cases) {
    SCOPED_TRACE(test.itsCar);
    person.reset();
    MoveOn(test.room, test.car);
    RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);  // before that, there is no garage
    person = std::make_unique<Person>("MainUI", width, height);
    for (const char* visit : {"the first one, which loads it", "another one"}) {
      SCOPED_TRACE(visit);
      Press(house + "/Garage/Open");
      arriveAt(garage + "/Play");
      EXPECT_EQ(seen(), test.itsCar);
      Press(garage + "/Play");
      Press("Dialogs/PreGameDialog/Look/Panel/Play");
      arriveAt("Screens/GameScreen/Menu/Gear");
      person->Wait(1);
      EXPECT_EQ(seen(), test.itsCar) << "behind the board";
      person->Key(SDLK_ESCAPE);
      arriveAt(garage + "/House");
      EXPECT_EQ(seen(), test.itsCar);
      Press(garage + "/House");
      arriveAt(house + "/Play");
      EXPECT_EQ(seen(), test.itsRoom);
    }
  }
}

// A dialog may close, or the thanks for a payment may appear, while the player enters a room.
TEST_F(BetweenScreens, AHomeIsSeenWhateverCameBetween) {
  const double light = Light();
  Press(house + "/Rooms");
  person->Wait(1);
  RoomsBackend::instance()->SetSelectedRoomIndex(1);
  person->Key(SDLK_ESCAPE);
  auto& home = *DecorateRoomScreen::instance();
  ASSERT_TRUE(person->WaitUntil([&] { return home.scene() != nullptr; }));
  home.Enter();
  person->Wait(1);
  EXPECT_EQ(home.scene()->look->alpha, 1);
  EXPECT_TRUE(Shows(house + "/Play"));
  EXPECT_GT(Light(), light * 0.7);
}

TEST_F(BetweenScreens, ThanksFollowWhoTurnsBackOnTheWay) {
  const std::string thanks = "Dialogs/InAppPurchaseConfirmScreen";
  Press(house + "/Garage/Open");
  ASSERT_TRUE(person->WaitUntil([] { return TopScreen() == "AssembleCarScreen"; }));
  InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
  EXPECT_EQ(TopScreen(), "AssembleCarScreen") << "the thanks wait until the car is loaded";
  person->Key(SDLK_ESCAPE);
  person->Wait(1);
  EXPECT_TRUE(Shows(thanks + "/Look/Thanks"));
  person->Tap(*World::Find(thanks + "/Look/Thanks/Tap"));
  person->Wait(1);
  EXPECT_TRUE(Shows(house + "/Play"));
  EXPECT_FALSE(Shows(thanks) || Shows(garage));
}

TEST_F(BetweenScreens, WhoIsThankedForAPaymentComesBackToAFreeRoom) {
  person->Tap(*ThingOfRoom::Button("sofa"));
  person->Wait(1);
  EXPECT_TRUE(Shows(ThingOfRoom::purchase));
  Thank();
  ReadThanks();
  EXPECT_TRUE(Shows(house + "/Play"));
  EXPECT_FALSE(Shows(ThingOfRoom::purchase));
}

// After the thanks, the home would start afresh.
TEST_F(BetweenScreens, ThanksWaitForTheLooksOfANewThingAndTheWordsAboutIt) {
  person->Tap(*ThingOfRoom::Button("sofa"));
  person->Wait(1);
  ThingOfRoom::DragStar(*person);
  Thank();
  EXPECT_TRUE(Shows(house + "/Looks"));
  person->Tap(*World::Find(house + "/Looks/Panel/Keep"));
  Press("Dialogs/TextDialog");
  ReadThanks();
  EXPECT_TRUE(Shows(house + "/Play"));
}

TEST_F(BetweenScreens, ThanksWaitForTheStarAndTheCoinsOfAWin) {
  const std::string win = "Dialogs/WinScreen";
  Press(house + "/Play");
  Press("Dialogs/PreGameDialog/Look/Panel/Play");
  ASSERT_TRUE(person->WaitUntil([] { return Shows("Screens/GameScreen/Menu/Gear"); }));
  AuthoringTool::Open();
  person->Letter('w');
  ASSERT_TRUE(person->WaitUntil([&] { return Shows(win); }, 40));
  Person::LetGo('w');
  Thank();
  EXPECT_EQ(TopScreen(), "GameScreen");
  person->Tap(*World::Find(win));
  person->Wait(0.5);
  EXPECT_EQ(TopScreen(), "DecorateRoomScreen");
  ReadThanks();
}

}  // namespace
