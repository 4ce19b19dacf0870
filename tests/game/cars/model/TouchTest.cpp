// A tap on a car touches the piece that is seen there: a tap on the hood must not offer colours for the
// seats.
#include <filesystem>
#include <map>
#include <random>
#include <set>

#include "engine/base/Content.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Screen.h"
#include "tests/game/cars/model/CarInGarage.h"
#include "tests/support/OffscreenContext.h"

namespace {

class TouchedCar : public CarInGarage {
 protected:
  static constexpr int views = 4, taps = 250;  // taps for each view

  std::vector<Shape*> painted;

  // Gives each shape a flat colour of its own. Panes stay invisible, so that the shapes behind them are seen.
  void Paint() {
    painted = Shape::All();
    for (size_t i = 0; i < painted.size(); ++i) {
      const Color32 colour = ColourOf(i);
      for (size_t part = 0; part < painted[i]->Parts(); ++part)
        painted[i]->OwnMaterial(part).color = {colour.r / 255.0f, colour.g / 255.0f, colour.b / 255.0f, 1};
    }
  }

  // Random colours, so that a mix of two at an edge is hardly ever the colour of a third shape.
  static Color32 ColourOf(size_t index) {
    std::mt19937 random(static_cast<unsigned>(index));
    const auto part = [&] { return static_cast<uint8_t>(random() % 256); };
    return {part(), part(), part(), 255};
  }

  // Null for shapes of the garage, because some of its cords are thinner than a pixel.
  static const Shape* OfCar(const Shape* shape) {
    return shape && PartCollider::Of(*shape).part ? shape : nullptr;
  }
  const Shape* SeenAs(Color32 colour) {
    for (size_t i = 0; i < painted.size(); ++i) {
      if (ColourOf(i) == colour) return OfCar(painted[i]);
    }
    return nullptr;
  }

  static std::string NameOf(const Shape* shape) { return shape ? shape->object().Path() : "nothing"; }
};

class EachTouchedCar : public TouchedCar, public testing::WithParamInterface<std::string> {};

TEST_P(EachTouchedCar, IsMetWhereItIsSeen) {
  Content::AddFile("shaders/Toy.frag", R"(out vec4 result;
    uniform vec4 materialColor;
    uniform float clear;
    void main() { result = clear > 0.0 ? vec4(0) : materialColor; })");
  ASSERT_TRUE(Load(std::filesystem::path(GetParam()).stem()));
  BuyUpTo();
  Paint();
  std::mt19937 random(7);
  const auto below = [&](int end) { return static_cast<int>(random() % static_cast<unsigned>(end)); };
  // Half as large as the largest screens of each shape.
  for (const auto& [width, height] : {std::pair(540, 960), {540, 1200}, {720, 960}}) {
    OffscreenContext context(width, height);
    Renderer renderer(Renderer::Output::Window);
    Screen::FitInto({width, height});
    renderer.TryWindow(width, height, [&] { context.Show(); });
    int met = 0;
    for (int view = 0; view < views; ++view) {
      for (CarModelPart* part : car->parts) {  // open in every second view
        if (!part->shouldShow()) continue;
        for (CarModelSubpart* piece : part->subpartsWithInteraction()) piece->ChangeRotation();
      }
      const CarCameraSettings& setting = car->cameraSetups.cameraSettings.front();
      scene->LookFrom(setting, static_cast<float>(below(360)), static_cast<float>(5 + below(40)));
      for (int i = 0; i < 10; ++i) Frame(0.1f);  // all of it has moved
      for (int i = 0; i < 30; ++i) {             // then it is seen sharply
        Frame(0.1f);
        renderer.Draw(width, height);
      }
      const Picture seen = renderer.ReadScreen();
      for (int tap = 0; tap < taps; ++tap) {
        const int x = 1 + below(width - 2), y = 1 + below(height - 2);
        const Vector2 place = Vector2(x + 0.5f, height - y - 0.5f) / Vector2(width, height) * Screen::Size();
        const auto hit = scene->picture->Touch(place);
        const Shape* touched = hit ? OfCar(hit->shape) : nullptr;
        met += touched != nullptr;
        // At an edge a pixel has the colours of both sides.
        std::set<const Shape*> near;
        for (int dx : {0, -1, 1}) {
          for (int dy : {0, -1, 1}) near.insert(SeenAs(seen.At(x + dx, y + dy)));
        }
        EXPECT_TRUE(near.contains(touched)) << NameOf(touched) << " is touched at " << place.x << ", "
                                            << place.y << ", but there is " << NameOf(SeenAs(seen.At(x, y)));
      }
    }
    EXPECT_GT(met, views * taps / 10) << "the car was hardly touched";
  }
}

INSTANTIATE_TEST_SUITE_P(Cars, EachTouchedCar, testing::ValuesIn(Content::List("cars", ".json")));

// When the game asks for a tap on a seat, a seat can be reached from every side. The player may have to look
// from higher or lower.
TEST_F(TouchedCar, WhatOneIsToldToTapIsWithinReach) {
  constexpr int step = 30, finger = 4;  // a finger needs this many places, which are a step apart
  Screen::FitInto({1080, 1920});
  const auto withinReach = [&] {
    std::map<std::string, int> met;
    for (int x = step / 2; x < 1080; x += step) {
      for (int y = 500; y < 1400; y += step) {
        const auto hit = scene->picture->Touch({x, y});
        const auto* group = hit ? PartCollider::Of(*hit->shape).variantGroup() : nullptr;
        if (group) ++met[group->name];
      }
    }
    std::erase_if(met, [](const auto& group) { return group.second < finger; });
    return met;
  };
  size_t told = 0;
  for (const CarsDB::Car& listed : CarsDB::instance()->carsList) {
    ASSERT_TRUE(Load(listed.name));
    BuyUpTo();
    std::set<std::string> groups;
    for (CarModelPart* part : car->parts) {
      const std::string& words = part->partInfo.thingToSay;
      if (words.find("Tap ") == words.npos) continue;
      ASSERT_TRUE(part->firstVariantGroup()) << words;
      groups.insert(part->firstVariantGroup()->name);
    }
    told += groups.size();
    const CarCameraSettings& all = car->cameraSetups.cameraSettings.front();
    const auto& [low, high] = all.verticalAngleRange;
    for (int side = 0; side < 360; side += 30) {
      std::set<std::string> missed = groups;
      for (float height : {all.startVerticalAngle, high, low}) {
        if (missed.empty()) break;
        scene->LookFrom(all, static_cast<float>(side), height);
        for (auto& [group, count] : withinReach()) missed.erase(group);
      }
      EXPECT_EQ(missed, std::set<std::string>()) << listed.name << " from " << side;
    }
  }
  EXPECT_GT(told, 0u);
}

}  // namespace
