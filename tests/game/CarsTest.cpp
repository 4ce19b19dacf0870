// The garage, played in the program's own window: from the room to the first car, which is built completely
// by hand, and on to the second one.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Content.h"
#include "engine/ui/Button.h"
#include "game/cars/screens/AssembleCarScreen.h"
#include "game/cars/screens/CarPreview.h"
#include "game/cars/screens/CarVisualItemButton.h"
#include "game/economy/dialogs/InAppPurchaseConfirmScreen.h"
#include "game/rooms/scene/RoomsDB.h"
#include "tests/game/PlayedGame.h"
#include "tests/game/PutOnByHand.h"

namespace {

const std::string house = "Screens/DecorateRoomScreen", garage = "Screens/AssembleCarScreen",
                  tasks = "Dialogs/CompletionDialog", preGame = "Dialogs/PreGameDialog",
                  giftBox = "Screens/GiftBoxScreen", list = "Screens/ScrollableSelectCarScreen";

class Assembling : public PlayedGame {
 protected:
  void SetUp() override {
    WholeGame::SetUp();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
    SetStars(0);
  }

  void Open(double time = 0) override {
    person = std::make_unique<Person>("MainUI", 270, 480);
    person->clock.seconds = time;
    ASSERT_TRUE(person->WaitUntil([] { return Shows(house + "/Play"); }));
    person->Wait(1);
  }

  static CarScene* Scene() { return FindScreen<AssembleCarScreen>()->scene(); }
  static CarModel& Car() { return *Scene()->carModel; }
  static void SetStars(int count) { Wallet().SetCurrency(CurrencyType::diamonds, count); }

  static CarModelSubpart& Piece(const std::string& part, const std::string& name) {
    for (CarModelSubpart* piece : Car().GetPart(part)->subparts) {
      if (piece->object().name == name) return *piece;
    }
    throw std::out_of_range(name);
  }

  void TapCar(const CarModelSubpart& piece) {
    person->Tap(Vector2(Scene()->picture->ToScreen(piece.middle())));
  }
  // The tasks stand side by side within the panel, however many there are.
  static void CheckPlacesOfTasks() {
    const auto edge = [](const Object& object, float side) {
      const Rect area = object.rect()->rect();
      return object.rect()->ToWorld(Vector3(area.x + side * area.width, 0, 0)).x;
    };
    const Object& panel = *World::Find(tasks + "/Look/Panel");
    float end = edge(panel, 0);
    for (Object* task : panel.Find("Row")->children()) {
      if (!task->active()) continue;
      const Object& card = *task->Find("Card");
      EXPECT_GT(edge(card, 0), end);
      end = edge(card, 1);
    }
    EXPECT_LT(end, edge(panel, 1));
  }
  void ChooseFirstTask() {
    Tap(garage + "/Tasks");
    See(tasks);
    CheckPlacesOfTasks();
    person->Tap(*World::Find(tasks + "/Look/Panel/Row")->children()[1]);
  }

  // Hides the car as soon as it is there: drawing it takes long, and other tests cover that.
  void SeeCar(const std::string& name) {
    ASSERT_TRUE(person->WaitUntil([] { return Scene() && Shows(garage + "/Tasks"); }));
    EXPECT_EQ(Car().object().name, name);
    Scene()->picture->object().SetActive(false);
  }

  void PutOn(const std::string& part) { ASSERT_TRUE(PutOnByHand(*person)) << part; }
  void Buy(const std::string& part) {
    const int64_t stars = Stars();
    ChooseFirstTask();
    EXPECT_EQ(Stars(), stars - 1) << part;
    EXPECT_TRUE(Car().GetPart(part)->isOwned()) << part;
    person->Key(SDLK_ESCAPE);
    EXPECT_TRUE(Shows(garage)) << "the back key doesn't leave the garage while a part is put on";
    PutOn(part);
  }
};

TEST_F(Assembling, FromTheRoomToTheSecondCar) {
  Open();
  EXPECT_FALSE(Shows(house + "/Garage/Open")) << "the garage opens only when the room is finished";
  RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
  KillAndOpen();
  Tap(house + "/Garage/Open");
  SeeCar("roadster");
  EXPECT_FALSE(Shows(house));

  // Without a star a stage is offered, and nothing is bought.
  ChooseFirstTask();
  See(preGame);
  EXPECT_EQ(Car().GetProgressState().completed, 0);
  person->Key(SDLK_ESCAPE);
  See(garage + "/Play");

  SetStars(20);
  Buy("Engine");

  // The player turns the car while an old wheel waits to be taken off. If the wheel is let go half-way, it
  // stays there.
  ChooseFirstTask();
  person->Wait(0.5);
  person->Press(floorOfGarage);
  person->Wait(1.1);
  person->Release(floorOfGarage);
  See(garage + "/Hands");
  FindScreen<InAppPurchaseConfirmScreen>()->Show(*OffersDB::instance()->GetProduct("coins1"), true);
  Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");  // thanks that come late
  person->Wait(1);
  EXPECT_FALSE(Shows(garage + "/Play"));
  const CarModelSubpart& worn = Piece("Wheels", "WornWheelFrontLeft");
  const auto seen = [&] { return Scene()->picture->ToScreen(worn.middle()); };
  const Vector3 before = seen();
  person->Drag({400, 700}, {480, 700});
  person->Wait(2);
  EXPECT_GT(glm::distance(seen(), before), 10);
  const float height = seen().y;
  person->Drag({400, 700}, {400, 760});
  person->Wait(2);
  EXPECT_LT(seen().y, height) << "dragging up lowers the camera";
  const auto place = [](const char* what) {
    return Person::PlaceOf(*World::Find(garage + "/Hands/" + what));
  };
  const Vector2 seat = place("Source/Icon"), outside = place("Target");
  EXPECT_LT(glm::distance(seat, Vector2(seen())), glm::distance(outside, Vector2(seen())))
      << "an old piece is dragged off the car";
  person->Drag(seat, seat + (outside - seat) * 0.5f);
  person->Wait(0.2);
  EXPECT_NEAR(glm::distance(place("Source/Icon"), seat), glm::distance(outside, seat) * 0.5f, 15);
  EXPECT_TRUE(Shows(garage + "/Hands"));
  PutOn("Wheels");

  for (const char* part : {"Body", "Hood", "Boot", "Doors", "Paint"}) Buy(part);

  // A door opens at its button, and a tap on the car offers colours. Neither a second quick tap nor a turn
  // closes them again.
  See(garage + "/Play");
  person->Wait(1);
  size_t buttons = 0;
  for (auto* turning : World::Find(garage + "/Turning")->GetAllBelow<Button>()) {
    if (!turning->object().active()) continue;
    ++buttons;
    person->Tap(turning->object());
  }
  EXPECT_EQ(buttons, 2u) << "the hood and the near door; the others face away";
  EXPECT_TRUE(Piece("Paint", "PaintedDoorLeft").isOpen);
  EXPECT_FALSE(Piece("Paint", "PaintedDoorRight").isOpen);
  TapCar(Piece("Wheels", "WheelFrontLeft"));
  TapCar(Piece("Wheels", "WheelFrontLeft"));  // a quick second tap
  See(garage + "/Colours");
  person->Drag({300, 900}, {400, 900});
  EXPECT_TRUE(Shows(garage + "/Colours"));
  person->Tap(*World::Find(garage + "/Colours/Row")->children()[2]);
  EXPECT_EQ(Car().modelInfo.SelectedIndex("Wheels"), 1);
  EXPECT_TRUE(Piece("Wheels", "WheelFrontLeft").variants[1]->object().active()) << "it is seen at once";
  person->Tap(floorOfGarage);
  ASSERT_TRUE(person->WaitUntil([] { return Shows(garage + "/Play"); }));

  for (const char* part : {"Seats", "Dashboard", "Windscreen", "Lamps", "Bumpers", "SoftTop"}) Buy(part);
  EXPECT_EQ(Stars(), 7);

  // The gifts for the finished car, and the choice of the next one.
  const int64_t coins = Wallet().CurrencyCount(CurrencyType::coins);
  See(giftBox);
  EXPECT_EQ(Wallet().CurrencyCount(CurrencyType::coins), coins + 600);
  person->Wait(1.5);
  Tap(giftBox + "/Tap");
  Tap(giftBox + "/Tap");
  See(list);
  person->Wait(4);
  person->Tap(*World::Find(list + "/Look/Cards/List")->children()[2]);
  SeeCar("van");

  // Rooms and garage each remember the last place, even if the game ended in the other one.
  KillAndOpen();
  EXPECT_EQ(RoomsDB::instance()->ActiveRoom()->name, "living");
  Tap(house + "/Garage/Open");
  SeeCar("van");
  const auto beckons = [](const std::string& path) {
    return World::Find(path)->Get<Animator>()->state() == "Beckons";
  };
  Tap(garage + "/Cars");
  See(list);
  person->Key(SDLK_ESCAPE);
  See(garage + "/Tasks");
  EXPECT_TRUE(beckons(garage + "/Tasks"));
  person->Key(SDLK_ESCAPE);
  ASSERT_TRUE(person->WaitUntil([] { return Shows(house + "/Play"); }));
  EXPECT_FALSE(Shows(garage));

  // Once all rooms are finished, stars are for cars alone.
  See(house + "/Garage/Open");
  EXPECT_FALSE(beckons(house + "/Garage/Open/Picture"));
  for (auto* room : RoomsDB::instance()->rooms()) room->roomAccessor()->SetIsPassed(true);
  KillAndOpen();
  EXPECT_TRUE(beckons(house + "/Garage/Open/Picture"));
}

TEST_F(Assembling, WhoComesBackFindsWhatBelongsThere) {
  CarPreview::Prepare("van", "all");  // so the first car counts as complete, but has nothing
  person = std::make_unique<Person>("MainUI", 270, 480);
  See(garage + "/Apart");
  Scene()->picture->object().SetActive(false);
  TapCar(Piece("Wheels", "WheelFrontLeft"));
  See(garage + "/Colours");
  InAppPurchaseConfirmScreen::Thank(OffersDB::instance()->products.front());
  person->Wait(1);
  EXPECT_TRUE(Shows(garage + "/Colours")) << "the thanks wait";
  Tap(garage + "/Lives");
  See("Dialogs/OutOfLivesDialog");
  person->Key(SDLK_ESCAPE);
  Tap("Dialogs/InAppPurchaseConfirmScreen/Look/Thanks/Tap");
  See(garage + "/Play");
  EXPECT_FALSE(Shows(garage + "/Colours"));

  // A finished car shows the slider, an unfinished one the star's button in its place.
  for (const int car : {0, 1, 0}) {
    Tap(garage + "/Cars");
    See(list);
    RoomsBackend::instance()->SetSelectedRoomIndex(car);
    person->Key(SDLK_ESCAPE);
    const std::string own = garage + (car == 1 ? "/Apart" : "/Tasks"),
                      other = garage + (car == 1 ? "/Tasks" : "/Apart");
    EXPECT_FALSE(person->WaitUntil([&] { return Shows(other); }, 2)) << "not even for a moment";
    EXPECT_TRUE(Shows(own) && Shows(garage + "/Play"));
    Scene()->picture->object().SetActive(false);
  }

  // The back key leads on through the steps of a new part, and never out of the garage.
  ChooseFirstTask();
  for (int i = 0; i < 40 && !Shows(garage + "/Play"); ++i) {
    EXPECT_TRUE(Shows(garage));
    person->Key(SDLK_ESCAPE);
    person->Wait(0.7);
  }
  EXPECT_TRUE(Shows(garage + "/Play"));
  EXPECT_EQ(Car().GetProgressState().completed, 1);
}

// No car of the game has such buttons yet.
TEST_F(Assembling, SellsAPartWhereItBelongs) {
  RoomsBackend::instance()->GetRoom("living")->SetIsPassed(true);
  SetStars(1);
  Open();
  Tap(house + "/Garage/Open");
  SeeCar("roadster");
  person->Wait(1);

  Content::AddFile("scenes/Sale.json", R"({"objects": [{"place": "cars/Buys", "name": "BuysEngine"},
                                                       {"place": "cars/Buys", "name": "BuysWheels"}]})");
  World::LoadNow("Sale", World::Load::Beside);
  auto* screen = FindScreen<AssembleCarScreen>();
  for (const std::string part : {"Engine", "Wheels"}) {
    Object* button = World::Find("Buys" + part);
    button->SetParent(World::Find(garage + "/Turning"), false);
    button->Get<CarVisualItemButton>()->Init(
        *screen->object().Get<CarCamera>(), *Car().GetPart(part),
        {screen, &AssembleCarScreen::VisualItemCallback_OnBuyItemPressed});
  }
  const std::string engine = garage + "/Turning/BuysEngine/Button",
                    wheels = garage + "/Turning/BuysWheels/Button";
  EXPECT_FALSE(Shows(wheels)) << "they wait for the engine";
  const auto seat = [] {
    return Vector2(Scene()->picture->ToScreen(Car().GetPart("Engine")->buttonHandlePosition()));
  };
  const Vector2 before = seat();
  person->Drag({300, 700}, {420, 700});
  person->Wait(2);
  EXPECT_GT(glm::distance(seat(), before), 10);
  EXPECT_LT(glm::distance(Person::PlaceOf(*World::Find(engine)), seat()), 1) << "it turns with the car";

  Tap(engine);
  See(tasks);
  EXPECT_FALSE(Shows(engine));
  person->Key(SDLK_ESCAPE);
  EXPECT_EQ(Stars(), 1) << "opening the offer costs nothing";
  Tap(engine);
  See(tasks);
  person->Tap(*World::Find(tasks + "/Look/Panel/Row")->children()[1]);
  EXPECT_EQ(Stars(), 0);
  EXPECT_TRUE(Car().GetPart("Engine")->isOwned());
  PutOn("Engine");
  EXPECT_FALSE(Shows(engine));
  EXPECT_TRUE(Shows(wheels));
}

TEST_F(Assembling, AFinishedCarIsChangedAndTakenApartAndTheNextOneComesWhole) {
  CarPreview::Prepare("roadster", "all");
  CarPreview::Prepare("van", "all");
  person = std::make_unique<Person>("MainUI", 270, 480);
  See(garage + "/Apart");
  Scene()->picture->object().SetActive(false);
  const auto isInItsSeat = [] {
    const CarModelSubpart& wheel = Piece("Wheels", "WheelFrontLeft");
    return wheel.transform().LocalPosition() == wheel.localPositionAtStart;
  };

  Steps choosing =
      World::Find(garage)->Get<Workbench>()->ChooseVariation(*Car().modelInfo.GetVariantGroup("Wheels"));
  EXPECT_TRUE(choosing.Advance(0));
  Tap(garage + "/Colours/Keep");
  EXPECT_TRUE(isInItsSeat());
  EXPECT_FALSE(choosing.Advance(0));
  person->Frame();
  EXPECT_FALSE(isInItsSeat()) << "the chosen wheels pulse when the panel closes";
  person->Wait(1);
  EXPECT_TRUE(isInItsSeat());

  const Object& slider = *World::Find(garage + "/Apart");
  const float half = slider.rect()->rect().width / 2;
  const auto pullApart = [&] {
    person->Drag(Person::PlaceOf(slider) - Vector2(half, 0), Person::PlaceOf(slider) + Vector2(half, 0));
    person->Wait(1);
    EXPECT_FALSE(isInItsSeat());
  };
  EXPECT_FALSE(Shows(garage + "/Together"));
  pullApart();
  const Vector2 together = Person::PlaceOf(*World::Find(garage + "/Together"));
  person->Drag(together, together + Vector2(4, 4));  // no finger lies still
  EXPECT_FALSE(isInItsSeat()) << "the car comes together gradually";
  EXPECT_FALSE(Shows(garage + "/Together"));
  person->Wait(1);
  EXPECT_TRUE(isInItsSeat());

  pullApart();
  FindScreen<AssembleCarScreen>()->ButtonCallback_PlayButtonClick();
  EXPECT_FALSE(Shows(garage + "/Together"));
  person->Wait(0.6);
  person->Key(SDLK_ESCAPE);
  See(garage + "/Together");
  for (auto* turning : World::Find(garage + "/Turning")->GetAllBelow<Button>())
    EXPECT_FALSE(turning->object().active()) << "doors can't be opened while the car is apart";
  Tap(garage + "/Cars");
  See(list);
  RoomsBackend::instance()->SetSelectedRoomIndex(0);
  person->Key(SDLK_ESCAPE);
  See(garage + "/Apart");
  EXPECT_EQ(Car().object().name, "roadster");
  EXPECT_TRUE(isInItsSeat());

  pullApart();
  RoomsBackend::instance()->Reset();  // as when a tester resets the progress
  auto* home = FindScreen<AssembleCarScreen>();
  home->Enter();
  EXPECT_FALSE(home->slider->isExploded());
}

class FinishedCar : public Assembling, public testing::WithParamInterface<std::string> {};

TEST_P(FinishedCar, TheSliderHidesNothingOfTheCar) {
  CarPreview::Prepare(std::filesystem::path(GetParam()).stem(), "all");
  person = std::make_unique<Person>("MainUI", 270, 480);
  See(garage + "/Apart");
  const Object& slider = *World::Find(garage + "/Apart");
  const Rect area = slider.rect()->rect();
  const Vector2 middle = Person::PlaceOf(slider), half(area.width / 2, area.height / 2);
  const auto touchesCar = [](Vector2 place) {
    const auto hit = Scene()->picture->Touch(place);
    return hit && PartCollider::Of(*hit->shape).part;
  };
  EXPECT_TRUE(touchesCar({540, 760}));
  for (float x = -half.x; x <= half.x; x += 10) EXPECT_FALSE(touchesCar(middle + Vector2(x, half.y))) << x;
}

// The player taps the car while it is being put back together.
TEST_P(FinishedCar, ComesTogetherBehindItsColours) {
  CarPreview::Prepare(std::filesystem::path(GetParam()).stem(), "all");
  person = std::make_unique<Person>("MainUI", 270, 480);
  See(garage + "/Apart");
  Scene()->picture->object().SetActive(false);
  const auto isTogether = [] {
    return std::ranges::all_of(Car().parts, [](CarModelPart* part) {
      return std::ranges::all_of(part->subparts, [](CarModelSubpart* piece) {
        return piece->transform().LocalPosition() == piece->localPositionAtStart;
      });
    });
  };
  const auto placeOf = [](const CarModelInfo::VariantGroup& group) -> std::optional<Vector2> {
    for (CarModelSubpart* piece : Car().AllOwnedSubpartsInVariantGroup(group)) {
      const Vector2 middle(Scene()->picture->ToScreen(piece->middle()));
      for (const Vector2 aside : {Vector2(0), {0, 30}, {0, -30}, {30, 0}, {-30, 0}, {60, 0}, {-60, 0}}) {
        const auto hit = Scene()->picture->Touch(middle + aside);  // the middle may be covered
        if (hit && PartCollider::Of(*hit->shape).variantGroup() == &group) return middle + aside;
      }
    }
    return {};
  };
  const Object& slider = *World::Find(garage + "/Apart");
  const Vector2 half(slider.rect()->rect().width / 2, 0);
  for (const auto& group : Car().modelInfo.variantGroups) {
    SCOPED_TRACE(group.name);
    person->Drag(Person::PlaceOf(slider) - half, Person::PlaceOf(slider) + half);
    Tap(garage + "/Together");
    const auto place = placeOf(group);
    ASSERT_TRUE(place);
    World::Find(garage)->Get<Workbench>()->inputHandler->onClick.Call(*place);  // before anything moves on
    EXPECT_TRUE(Shows(garage + "/Colours"));
    person->Wait(1.2);
    EXPECT_TRUE(isTogether());
    Tap(garage + "/Colours/Keep");
    See(garage + "/Apart");
  }
}

INSTANTIATE_TEST_SUITE_P(Assembling, FinishedCar, testing::ValuesIn(Content::List("cars", ".json")));

}  // namespace
