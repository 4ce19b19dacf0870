// Something opens in front of a home just when the home is about to speak, to celebrate or to start a stage.
// That waits until the home is in front again. In the end the home has its buttons, and its gifts were given
// once.
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/ui/Button.h"
#include "game/cars/model/CarsDB.h"
#include "game/cars/screens/CarPreview.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/match3/screens/GameScreen.h"
#include "game/rooms/screens/RoomPreview.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/ThingOfRoom.h"

namespace {

const std::string house = "Screens/DecorateRoomScreen", garage = "Screens/AssembleCarScreen",
                  card = "Dialogs/TextDialog", tasks = "Dialogs/CompletionDialog";

// What opens in front: the screen's name, and the button of the home that opens it.
struct Cover {
  const char *screen, *button = "";
};
constexpr Cover coins{"FreeCoinsDialog", "/CurrencyPanel/Coins"}, lives{"OutOfLivesDialog", "/Lives"};
constexpr Cover question{"Dialog"};  // by the back key
constexpr Cover thanks{"InAppPurchaseConfirmScreen"};

class CoveredHome : public PlayedGame {
 protected:
  std::string home = house;
  const HomePlace* place = nullptr;  // the room or car; null on the first evening

  bool isFirstEvening() const override { return true; }

  void StartAgain() {
    person.reset();
    SetUp();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    home = house;
    place = nullptr;
  }
  void Open(double = 0) override {
    person = std::make_unique<Person>("MainUI", 1080, 1920, App::Screen::None);
    ASSERT_TRUE(person->WaitUntil([] { return !TopScreen().empty(); }));
  }

  // The player is in this room or at this car. It is complete, but the celebration was missed.
  void Complete(const std::string& name) {
    const auto cars = CarsDB::instance()->all(), rooms = RoomsDB::instance()->all();
    const auto car = std::ranges::find(cars, name, &HomePlace::name);
    const bool isCar = car != cars.end();
    home = isCar ? garage : house;
    place = isCar ? *car : *std::ranges::find(rooms, name, &HomePlace::name);
    isCar ? CarPreview::Prepare(name, "all") : RoomPreview::Prepare(name, "all");
    place->roomAccessor()->SetIsPassed(false);
    Wallet().SetCurrency(CurrencyType::coins, 0);
  }
  // Only the last thing was missing, and is bought now.
  void BuyLastThing() {
    place->roomAccessor()->room->visualObjects.back()->isOwned = false;
    Open();
    See(home + "/Play");
    if (home == garage) {
      Tap(garage + "/Tasks");
      See(tasks);
      return person->Tap(*World::Find(tasks + "/Look/Panel/Row")->children()[1]);
    }
    for (auto* item : World::Find(house + "/Things")->GetAllBelow<DecorateRoomSceneVisualItem>()) {
      if (item->buyButtonContanier->object().active()) person->Tap(item->buyButtonContanier->object());
    }
    See(ThingOfRoom::purchase);
    ThingOfRoom::DragStar(*person);
  }

  // The coins among the gifts, which are given once the room or car is complete.
  int64_t CoinsOfGifts() const {
    int64_t sum = 0;
    for (const Gift& gift : place ? place->giftDefinition.gifts : std::vector<Gift>())
      sum += gift.giftType == GiftType::Coins ? gift.amount : 0;
    return place && place->isPassed() ? sum : 0;
  }
  static int64_t Coins() { return Wallet().CurrencyCount(CurrencyType::coins); }

  static void Thank() { InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front()); }

  // Opens it as soon as that is possible, and closes it after a while.
  void CoverWith(const Cover& cover) {
    ASSERT_TRUE(person->WaitUntil([&] {
      const std::string button = cover.button;
      if (!button.empty()) {
        person->Tap(*World::Find(home + button));
      } else if (cover.screen == question.screen) {
        person->Key(SDLK_ESCAPE);
      } else {
        Thank();
      }
      return TopScreen() == cover.screen;
    }));
    EXPECT_FALSE(Shows(home + "/Play")) << "too late";
    person->Wait(3);
    EXPECT_EQ(TopScreen(), cover.screen) << "something has opened in front of it";
    person->Key(SDLK_ESCAPE);
  }

  void Celebrate() {
    ASSERT_TRUE(person->WaitUntil([this] {
      if (Shows(card)) person->Tap(*World::Find(card));
      return Shows("Screens/GiftBoxScreen");
    }));
    person->Wait(1.6);
    for (int taps = 0; taps < 2; ++taps) Tap("Screens/GiftBoxScreen/Tap");
    ASSERT_TRUE(person->WaitUntil([] { return TopScreen().starts_with("ScrollableSelect"); }));
    person->Wait(1);
    person->Key(SDLK_ESCAPE);
  }

  bool HasButtons() const {
    return TopScreen() == World::Find(home)->name && Shows(home + "/Play") && Shows(home + "/Settings") &&
           Shows(home + (home == house ? "/Rooms" : "/Cars"));
  }
  void ExpectButtons() {
    person->Wait(2);
    EXPECT_TRUE(HasButtons()) << "in front is " << TopScreen();
    EXPECT_EQ(Coins(), CoinsOfGifts());
  }
};

TEST_F(CoveredHome, CelebratesItsLastThingLater) {
  for (const char* room : {"living", "kitchen"}) {
    for (const Cover& cover : {coins, lives, question}) {
      SCOPED_TRACE(Concat(room, " behind ", cover.screen));
      StartAgain();
      Complete(room);
      BuyLastThing();
      Tap(house + "/Looks/Panel/Keep");
      person->Wait(0.4);
      CoverWith(cover);
      Celebrate();
      ExpectButtons();
    }
  }
}

// Another version of the game has chosen a room that is still locked here, so the last open one is shown. It
// stays when the next one opens.
TEST_F(CoveredHome, CelebratesTheRoomThatIsShown) {
  StartAgain();
  Complete("living");
  RoomsBackend::instance()->SetSelectedRoomIndex(2);
  BuyLastThing();
  Tap(house + "/Looks/Panel/Keep");
  Celebrate();
  ExpectButtons();
}

TEST_F(CoveredHome, OpensNothingWhileItFadesIn) {
  struct {
    const char* place;
    Cover cover;
  } cases[] = {{"", coins}, {"", question}, {"kitchen", coins}, {"kitchen", question}, {"van", coins}};
  for (auto& test : cases) {
    SCOPED_TRACE(Concat(test.place, " behind ", test.cover.screen));
    StartAgain();
    if (*test.place) Complete(test.place);
    Open();
    CoverWith(test.cover);
    if (place) {
      Celebrate();
    } else {
      Wallet().SetCurrency(CurrencyType::coins, 0);
      Tap(card);
      ASSERT_TRUE(person->WaitUntil([] { return FindScreen<QvMatch3::GameScreen>()->stage() != nullptr; }));
      person->Wait(1);
      person->Key(SDLK_ESCAPE);
    }
    ExpectButtons();
  }
}

// The back key does each step of the last part. The words about it wait until nothing is in front.
TEST_F(CoveredHome, SpeaksAboutAPartLater) {
  const std::string progress = garage + "/Words/Progress";
  StartAgain();
  Complete("roadster");
  BuyLastThing();
  for (int steps = 0; steps < 60 && !Shows(progress); ++steps) {
    person->Key(SDLK_ESCAPE);
    person->Tap(*World::Find(garage + coins.button));
    const bool isCovered = TopScreen() == coins.screen, isSaid = Shows(progress);
    person->Wait(1);
    if (!isCovered) continue;
    EXPECT_EQ(Shows(progress), isSaid);
    person->Key(SDLK_ESCAPE);
    person->Wait(1);
  }
  person->Key(SDLK_ESCAPE);
  Celebrate();
  ExpectButtons();
}

// The banner before the gifts may end while the thanks for a late payment are still fading in.
TEST_F(CoveredHome, GivesItsGiftsAfterTheThanks) {
  for (const double moment : {2.1, 2.2, 2.3, 2.4, 2.5}) {
    SCOPED_TRACE(moment);
    StartAgain();
    Complete("living");
    Open();
    ASSERT_TRUE(person->WaitUntil([] { return Shows("Dialogs/WellDoneScreen"); }));
    person->Wait(moment);
    Thank();
    person->Wait(1);
    EXPECT_EQ(TopScreen(), thanks.screen);
    person->Key(SDLK_ESCAPE);
    Celebrate();
    ExpectButtons();
  }
}

// Taps, back keys and late payments at any moment. The same seed always gives the same ones.
class RestlessHome : public CoveredHome {
 protected:
  static constexpr int games = 40;
  engine::Random random;

  // Left out are those that end the game, pay or cost coins, or open a browser.
  static std::vector<const Object*> Buttons() {
    std::vector<const Object*> buttons;
    const auto isLeftOut = [](const std::string& path) {
      const char* others[] = {
          "/Yes", "/Buy", "/Refill", "/DailyGifts", "/GiftBox/", "/AgeNotice", "/InGameSettingsScreen"};
      return std::ranges::any_of(others, [&](auto* other) { return (path + "/").find(other) != path.npos; });
    };
    for (const Scene* scene : World::Scenes()) {
      for (const Object* top : scene->objects()) {
        for (const Button* button : top->GetAllBelow<Button>()) {
          if (button->enabled() && !isLeftOut(button->object().Path())) buttons.push_back(&button->object());
        }
      }
    }
    return buttons;
  }

  void DoSomething() {
    const auto buttons = Buttons();
    const int what = random.Range(0, 12);
    if (what == 0) {
      Log::Info("> a late payment");
      Thank();
    } else if (what < 3 || buttons.empty()) {
      Log::Info("> the back key");
      person->Key(SDLK_ESCAPE);
    } else if (what < 6 && Shows(ThingOfRoom::purchase)) {
      Log::Info("> the star");
      ThingOfRoom::DragStar(*person);
    } else {
      const Object& button = *buttons[static_cast<size_t>(random.Range(0, static_cast<int>(buttons.size())))];
      Log::Info("> ", button.Path());
      person->Tap(button);
    }
  }

  // Closes everything, and opens nothing.
  bool ComesHome() {
    const auto hasButtons = [&] {
      home = TopScreen() == "AssembleCarScreen" ? garage : house;
      return HasButtons();
    };
    for (int tries = 0; tries < 200; ++tries) {
      if (hasButtons()) person->Wait(2);
      if (hasButtons()) return true;
      const std::string leave = "Dialogs/ExitGameConfirmDialog/Look/Panel/Leave";
      const bool isInRoom = TopScreen() == "DecorateRoomScreen";
      if (Shows(leave)) {
        person->Tap(*World::Find(leave));
      } else if (isInRoom && Shows(ThingOfRoom::purchase)) {
        ThingOfRoom::DragStar(*person);
      } else if (!isInRoom || Shows(house + "/Looks")) {
        person->Key(SDLK_ESCAPE);
      }
      person->Wait(0.6);
    }
    return false;
  }
};

TEST_F(RestlessHome, HasItsButtonsInTheEnd) {
  std::vector<std::string> places{""};
  for (const HomePlace* room : RoomsDB::instance()->all()) places.push_back(room->name);
  for (const HomePlace* car : CarsDB::instance()->all()) places.push_back(car->name);
  for (int seed = 0; seed < games; ++seed) {
    SCOPED_TRACE(seed);
    StartAgain();
    random.Seed(static_cast<uint64_t>(seed));
    const std::string& name = places[static_cast<size_t>(seed) % places.size()];
    if (!name.empty()) Complete(name);
    name.empty() ? Open() : BuyLastThing();
    Wallet().SetCurrency(CurrencyType::coins, 0);
    for (int deeds = random.Range(10, 50); deeds > 0; --deeds) {
      DoSomething();
      person->Wait(random.Range(0, 2) ? random.Range(0.0f, 0.1f) : random.Range(0.0f, 1.5f));
    }
    ASSERT_TRUE(ComesHome()) << "in front is " << TopScreen();
    ASSERT_EQ(Coins(), CoinsOfGifts());
  }
}

}  // namespace
