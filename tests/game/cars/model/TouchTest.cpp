// A finger on a car meets what is seen there: whoever taps the hood doesn't get the colours of the seats.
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
  static constexpr int views = 4, taps = 250;  // in each of them

  std::vector<Shape*> painted;

  // Each shape gets a flat colour of its own.
  void Paint() {
    painted = Shape::All();
    for (size_t i = 0; i < painted.size(); ++i) {
      const Color32 colour = ColourOf(i);
      for (size_t part = 0; part < painted[i]->Parts(); ++part)
        painted[i]->OwnMaterial(part).color = {colour.r / 255.0f, colour.g / 255.0f, colour.b / 255.0f, 1};
    }
  }

  // Any ones, so that where two of them meet, hardly ever a third one seems to be.
  static Color32 ColourOf(size_t index) {
    std::mt19937 random(static_cast<unsigned>(index));
    const auto part = [&] { return static_cast<uint8_t>(random() % 256); };
    return {part(), part(), part(), 255};
  }

  const Shape* SeenAs(Color32 colour) {
    for (size_t i = 0; i < painted.size(); ++i) {
      if (ColourOf(i) == colour) return painted[i];
    }
    return nullptr;
  }

  static std::string NameOf(const Shape* shape) { return shape ? shape->object().Path() : "nothing"; }
};

TEST_F(TouchedCar, IsMetWhereItIsSeen) {
  Content::AddFile(
      "shaders/Toy.frag",
      "out vec4 result;\nuniform vec4 materialColor;\nvoid main() { result = materialColor; }\n");
  ASSERT_TRUE(Load("roadster"));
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
      for (CarModelPart* part : car->parts) {  // open in every second one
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
        const Shape* touched = hit ? hit->shape : nullptr;
        met += touched && PartCollider::Of(*touched).part;
        // At an edge a pixel has the colours of both sides.
        std::set<const Shape*> near;
        for (int dx : {0, -1, 1}) {
          for (int dy : {0, -1, 1}) near.insert(SeenAs(seen.At(x + dx, y + dy)));
        }
        EXPECT_TRUE(touched && near.contains(touched))
            << NameOf(touched) << " is touched at " << place.x << ", " << place.y << ", but there is "
            << NameOf(SeenAs(seen.At(x, y)));
      }
    }
    EXPECT_GT(met, views * taps / 10) << "the car was hardly touched";
  }
}

}  // namespace
