// A car as a model: what can be bought when, what is seen of it, and what a finger touches.
#include "game/cars/model/ExplodeSlider.h"
#include "game/core/QvNotificationCenter.h"
#include "tests/game/cars/model/CarInGarage.h"

namespace {

class Car : public CarInGarage {
 protected:
  std::string ForSale() {
    std::string names;
    for (CarModelPart* part : car->AvailablePartsAsTasks()) names += part->object().name + " ";
    return names;
  }

  std::string Shown() {
    std::string names;
    for (CarModelPart* part : car->parts) {
      if (part->object().active()) names += part->object().name + " ";
    }
    return names;
  }

  void Buy(const std::string& part) {
    car->GetPart(part)->SetIsOwned(true);
    car->RefreshVisibilityOnParts();
  }
};

TEST_F(Car, IsSoldGroupByGroup) {
  ASSERT_TRUE(Load("roadster"));
  EXPECT_EQ(ForSale(), "Engine ");
  EXPECT_EQ(Shown(), "Chassis OldWheels ");
  Buy("Engine");
  Buy("Wheels");
  EXPECT_EQ(Shown(), "Chassis Engine Wheels ") << "the old wheels have gone";
  Buy("Body");
  EXPECT_EQ(ForSale(), "Hood Boot Doors ");
  Buy("Doors");
  EXPECT_EQ(ForSale(), "Hood Boot ") << "the paint waits for all of them";
  EXPECT_EQ(car->GetProgressState().completed, 4) << "what was there from the start doesn't count";
  EXPECT_EQ(car->GetProgressState().total, 13);
  BuyUpTo();
  EXPECT_EQ(Shown().find("Body"), std::string::npos) << "its painted twin takes its place";
  EXPECT_TRUE(car->GetProgressState().isPassed());

  RoomsBackend::instance()->Reset();
  EXPECT_EQ(ForSale(), "Engine ") << "another document is seen at once";
}

TEST_F(Car, WearsTheChosenLooks) {
  ASSERT_TRUE(Load("roadster"));
  BuyUpTo();
  auto choose = [&](const char* group, int index) {
    car->modelInfo.GetVariantGroup(group)->SetSelectedVariationIndex(index);
    car->RefreshVisibilityOnParts();
  };
  auto seat = [&] {
    std::string seen;
    for (SubpartVariant* look : Piece("SeatLeft").variants)
      seen += look->object().active() ? look->object().name : "";
    return seen;
  };
  EXPECT_EQ(seat(), "SeatLeft_pleats_variant");
  choose("Seats", 2);
  EXPECT_EQ(seat(), "SeatLeft_tufts_variant");
  QvNotificationCenter::instance()->Broadcast("MessageConflictResolved");  // saved values are read again
  EXPECT_EQ(car->modelInfo.SelectedIndex("Seats"), 2);
  choose("Seats", 7);  // a look that only a newer version has
  EXPECT_EQ(seat(), "SeatLeft_pleats_variant");

  const Shape& shell = *Piece("PaintedShell").object().Get<Shape>();
  auto materials = [&] {
    std::map<std::string, const Material*> worn;
    for (size_t slot = 0; slot < shell.Parts(); ++slot)
      worn[shell.LookOf(slot).name] = &shell.MaterialOf(slot);
    return worn;
  };
  auto first = materials();
  choose("Paint", 1);
  auto second = materials();
  ASSERT_GT(first.size(), 1u);
  for (auto& [name, material] : first)
    EXPECT_EQ(material != second[name], name == "canvas") << name << ": a paint leaves the trim alone";
  EXPECT_EQ(second["canvas"], &Piece("PaintedDoorLeft").object().Get<Shape>()->MaterialOf(0));
}

TEST_F(Car, OpensAndCloses) {
  ASSERT_TRUE(Load("roadster"));
  BuyUpTo();
  CarModelSubpart& door = Piece("PaintedDoorLeft");
  const Vector3 closed = door.middle();
  EXPECT_LT(door.forwardDirection.x, -0.9f) << "the car's left is at our -x";
  door.ChangeRotation();
  Frames(1);
  EXPECT_LT(door.middle().x, closed.x - 0.2f) << "it opens away from the car";
  door.ChangeRotation();
  float deepest = 0;
  for (int i = 0; i < 60; ++i) {
    Frame(frame);
    deepest = std::max(deepest, door.middle().x - closed.x);
  }
  EXPECT_LT(deepest, 1e-3f) << "it bounces off its frame";
  EXPECT_LT(glm::distance(door.middle(), closed), 1e-3f);
}

// A piece that isn't shown must not catch the finger for another one in the same place.
TEST_F(Car, AFingerMeetsWhatItSees) {
  ASSERT_TRUE(Load("roadster"));
  BuyUpTo();
  auto groupAt = [&](Vector3 place) {
    const auto hit = scene->picture->Touch(Vector2(scene->picture->ToScreen(place)));
    auto* group = hit ? PartCollider::Of(*hit->shape).variantGroup() : nullptr;
    return group ? group->name : "";
  };
  CarModelSubpart& door = Piece("PaintedDoorLeft");
  scene->LookFrom(*car->cameraSetups.GetCarCamera("DoorLeft"));
  EXPECT_EQ(groupAt(door.middle()), "Paint");
  EXPECT_EQ(groupAt(Piece("WheelFrontLeft").middle()), "Wheels");
  EXPECT_EQ(groupAt(Piece("SeatLeft").middle()), "Paint") << "the door is in front of it";
  door.ChangeRotation();
  Frames(1);
  EXPECT_EQ(groupAt(door.middle()), "Paint") << "it is touched where it is now";
  EXPECT_EQ(groupAt({-0.9f, 0.02f, 3}), "") << "the floor is no part of the car";

  Load("van");
  BuyUpTo();
  scene->LookFrom(*car->cameraSetups.GetCarCamera("Room"));
  EXPECT_EQ(groupAt(Piece("Blanket").middle()), "Paint");
  car->explodeAnimation.SetTimeTo(1);
  EXPECT_EQ(groupAt(Piece("Blanket").middle()), "Blankets") << "once the walls have left";
}

TEST_F(Car, ComesApart) {
  ASSERT_TRUE(Load("roadster"));
  BuyUpTo();
  std::map<CarModelSubpart*, Vector3> seats;
  for (CarModelPart* part : car->parts) {
    for (CarModelSubpart* piece : part->subparts) seats[piece] = piece->transform().Position();
  }
  auto away = [&] {
    std::set<std::string> parts;
    for (auto& [piece, seat] : seats) {
      if (piece->transform().Position() != seat) parts.insert(piece->part->object().name);
    }
    return std::vector<std::string>(parts.begin(), parts.end());
  };
  using Names = std::vector<std::string>;
  const auto groups = static_cast<float>(car->explodeAnimation.partDefinitions.size());
  car->explodeAnimation.SetTimeTo(0.2f / groups);
  EXPECT_EQ(away(), (Names{"Bumpers", "Lamps", "SoftTop"})) << "something leaves at once";
  car->explodeAnimation.SetTimeTo(1);
  EXPECT_EQ(away(), (Names{"Bumpers", "Dashboard", "Lamps", "Paint", "SoftTop", "Wheels", "Windscreen"}))
      << "hidden parts stay, and so do those with suspendExploding";
  EXPECT_EQ(Piece("SeatLeft").object().GetBelow<Shape>()->together, 0)
      << "nothing keeps light from the seats";
  Piece("WheelFrontLeft").ShowChange();
  Frames(1);
  EXPECT_GT(glm::distance(Piece("WheelFrontLeft").transform().Position(), seats[&Piece("WheelFrontLeft")]),
            0.9f)
      << "a pulse ends where it began";
  car->explodeAnimation.SetTimeTo(0);
  EXPECT_EQ(away(), Names());
  EXPECT_EQ(Piece("SeatLeft").object().GetBelow<Shape>()->together, 1);
}

TEST_F(Car, LetGoHalfApartItGoesOnTheWayItWasPulled) {
  ExplodeAnimation apart;
  apart.partDefinitions.resize(4);
  const struct {
    float time, change, ends;
  } cases[] = {{0.3f, 0.1f, 0.5f},   {0.3f, -0.1f, 0.25f}, {0.26f, 0.1f, 0.25f},
               {0.49f, -0.1f, 0.5f}, {1, 0.5f, 1},         {0, -1, 0}};
  for (auto& [time, change, ends] : cases)
    EXPECT_FLOAT_EQ(apart.ClosestFullTime(time, change), ends) << time << " " << change;
  EXPECT_EQ(ExplodeAnimation().ClosestFullTime(0.7f, 1), 0);
}

TEST_F(Car, ASliderPullsItApart) {
  UiTest::Load(R"({
    "name": "Apart", "rect": {"size": [400, 60]},
    "Slider": {"onChange": "Apart: SliderCallback_OnValueChanged"}, "ExplodeSlider": {"slider": "Apart"}
  })");
  auto& apart = Get<ExplodeSlider>("Apart");
  apart.Init(nullptr);
  EXPECT_FALSE(apart.object().active());
  ASSERT_TRUE(Load("roadster"));
  BuyUpTo();
  apart.Init(scene);
  EXPECT_TRUE(apart.object().active());

  const auto groups = static_cast<float>(car->explodeAnimation.partDefinitions.size());
  auto letGoAt = [&](float value) {
    apart.slider->SetValue(value);
    apart.OnPointerUp({});
    Frames(1);
    return apart.slider->value * groups;
  };
  EXPECT_FLOAT_EQ(letGoAt(1.3f / groups), 2);
  EXPECT_NE(Piece("BumperFront").transform().LocalPosition(), Piece("BumperFront").localPositionAtStart);
  EXPECT_FLOAT_EQ(letGoAt(1.8f / groups), 1);

  // If the slider is taken while it still moves by itself, the place where it was taken counts.
  apart.slider->SetValue(1.2f / groups);
  apart.OnPointerUp({});
  Frame(0.4f / groups);
  apart.OnPointerDown({});
  EXPECT_FLOAT_EQ(letGoAt(1.7f / groups), 2);

  EXPECT_TRUE(apart.isExploded());
  apart.ButtonCallbacks_OnUnexplode();
  Frames(1);
  EXPECT_FALSE(apart.isExploded());
  EXPECT_EQ(Piece("BumperFront").transform().LocalPosition(), Piece("BumperFront").localPositionAtStart);
}

// The button that puts the car together is there whenever the car stays apart.
TEST_F(Car, ASliderThatIsLeftComesToRest) {
  UiTest::Load(R"({
    "name": "Apart", "rect": {"size": [400, 60]},
    "Slider": {"onChange": "Apart: SliderCallback_OnValueChanged"},
    "ExplodeSlider": {"slider": "Apart", "unexplodeButton": "Together"}
  }, {"name": "Together", "rect": {}})");
  auto& apart = Get<ExplodeSlider>("Apart");
  const Object& button = *World::Find("Together");
  ASSERT_TRUE(Load("van"));
  BuyUpTo();
  apart.Init(scene);
  const auto groups = static_cast<float>(car->explodeAnimation.partDefinitions.size());
  const auto out = [&] { return apart.slider->value * groups; };
  const auto dragTo = [&](float value) {
    apart.slider->SetValue(value / groups);
    apart.OnDrag({});
  };

  // The back key is pressed while a finger holds the slider.
  apart.OnPointerDown({});
  dragTo(2.5f);
  apart.ButtonCallbacks_OnUnexplode();
  Frame(0.1f);
  EXPECT_FALSE(button.active());
  apart.OnPointerUp({});
  Frames(1);
  EXPECT_EQ(out(), 0);

  // The finger moves on.
  apart.OnPointerDown({});
  dragTo(1.3f);
  apart.ButtonCallbacks_OnUnexplode();
  Frame(0.1f);
  dragTo(1.5f);
  Frames(1);
  EXPECT_FLOAT_EQ(out(), 1.5f);
  apart.OnPointerUp({});
  Frames(1);
  EXPECT_FLOAT_EQ(out(), 2);
  EXPECT_TRUE(button.active());

  // Something opens in front.
  apart.OnPointerDown({});
  dragTo(1.5f);
  apart.object().SetActive(false);
  EXPECT_FALSE(button.active());
  Frames(1);
  EXPECT_FLOAT_EQ(out(), 1);
  apart.object().SetActive(true);
  EXPECT_TRUE(button.active());
  apart.ButtonCallbacks_OnUnexplode();
  apart.object().SetActive(false);
  Frames(1);
  EXPECT_EQ(out(), 0);
  apart.object().SetActive(true);
  EXPECT_FALSE(button.active());
}

TEST_F(Car, MayHaveASceneOfItsOwn) {
  std::string file = *Content::Read("cars/van.json");
  Content::AddFile("cars/van.json", file.insert(file.find('{') + 1, R"("sceneName": "Beach",)"));
  Content::AddFile("scenes/Beach.json", *Content::Read("scenes/Car.json"));
  for (auto& [name, stands] : {std::pair{"roadster", "Car"}, {"van", "Beach"}, {"sundae", "Car"}}) {
    ASSERT_TRUE(Load(name));
    EXPECT_EQ(scene->object().scene()->name, stands) << name;
    EXPECT_EQ(World::Count<CarScene>(), 1);
  }
}

TEST_F(Car, OneThatCantBeLoadedSaysSoAndLeavesNothing) {
  Content::AddFile("cars/van.json", "{\"gifts\": ");
  EXPECT_FALSE(Load("van"));
  Content::AddFile("cars/ghost.json", "{}");
  CarsDB::instance()->carsList.push_back({{.name = "ghost"}});
  EXPECT_FALSE(Load("ghost")) << "it has no model";
  EXPECT_EQ(World::Count<CarScene>(), 0);
  EXPECT_GT(Log::Count(Log::Level::Error), 0);
  for (int visit = 0; visit < 3; ++visit) EXPECT_TRUE(Load(visit % 2 ? "sundae" : "roadster"));
  EXPECT_EQ(World::Count<CarScene>(), 1);
}

}  // namespace
