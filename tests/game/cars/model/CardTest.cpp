// A car's card in the list shows what one will have in the end.
#include <filesystem>
#include <fstream>

#include "engine/base/Content.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Screen.h"
#include "tests/game/cars/model/CarInGarage.h"
#include "tests/support/OffscreenContext.h"

namespace {

class CardsOfCars : public CarInGarage {
 protected:
  static constexpr int width = 1080, height = 1920, cardHeight = 720;

  // Of all that is seen of the car, in pixels from the lower left.
  Rect Seen() {
    Vector2 low(INFINITY), high(-INFINITY);
    for (Shape* shape : car->object().GetAllBelow<Shape>()) {
      if (!shape->object().active()) continue;
      for (const SolidVertex& corner : shape->Mesh()->solid.vertices) {
        const Vector2 place(scene->picture->ToScreen(shape->transform().ToWorld(corner.position)));
        low = glm::min(low, place);
        high = glm::max(high, place);
      }
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }

  // Steps back until all of it fits into a card, and answers the card's upper edge.
  int StepBack() {
    CarCameraSettings setting = car->cameraSetups.cameraSettings.front();
    for (setting.cameraDistance = -8;; setting.cameraDistance -= 0.25f) {
      scene->LookFrom(setting);
      const Rect seen = Seen();
      if (seen.width < 0.9f * width && seen.height < 0.88f * cardHeight)
        return static_cast<int>(height - seen.Center().y - cardHeight / 2);
    }
  }
};

// pictures/card_NAME.png beside the test program is what art/cars/render.sh makes them of.
TEST_F(CardsOfCars, ShowThemFinished) {
  OffscreenContext context(width, height);
  Renderer renderer(Renderer::Output::Window);
  Screen::FitInto({width, height});
  renderer.TryWindow(width, height, [&] { context.Show(); });
  const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
  std::filesystem::create_directories(folder);

  for (const CarsDB::Car& listed : CarsDB::instance()->carsList) {
    ASSERT_TRUE(Load(listed.name));
    BuyUpTo();
    const int top = StepBack();
    for (int i = 0; i < 90; ++i) {  // until it is seen sharply
      Frame(frame);
      renderer.Draw(width, height);
    }
    const Picture seen = renderer.ReadScreen();
    const auto start = seen.pixels.begin() + top * width;
    const Picture now{width, cardHeight, {start, start + cardHeight * width}};
    std::ofstream(folder / ("card_" + listed.name + ".png"), std::ios::binary) << now.ToPng();

    const auto file = Content::Read(Concat("pictures/cars/", listed.name, ".webp"));
    EXPECT_TRUE(file) << "run art/cars/render.sh card " << listed.name;
    if (!file) continue;
    const Picture card = *Picture::Decode(*file);
    double difference = 0;
    for (int y = 60; y < card.height - 60; ++y) {
      for (int x = 0; x < card.width; ++x) {
        const Color32 a = card.At(x, y), b = now.At(x * width / card.width, y * cardHeight / card.height);
        difference += std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b);
      }
    }
    EXPECT_LT(difference / (3 * card.width * (card.height - 120)), 6)
        << listed.name << " looks different now: run art/cars/render.sh card " << listed.name;
  }
}

}  // namespace
