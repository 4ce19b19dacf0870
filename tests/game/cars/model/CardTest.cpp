// Pictures of a car that the player doesn't own yet: its card in the list, and one of each part on sale.
#include <filesystem>
#include <fstream>

#include "engine/base/Content.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Screen.h"
#include "game/core/QvUtil.h"
#include "tests/game/cars/model/CarInGarage.h"
#include "tests/support/OffscreenContext.h"

namespace {

class CardsOfCars : public CarInGarage {
 protected:
  static constexpr int width = 1080, height = 1920, cardHeight = 720;
  static constexpr int alone = 20;  // a layer for the part whose picture is taken

  OffscreenContext context{width, height};
  Renderer renderer{Renderer::Output::Window};
  const std::filesystem::path folder =
      std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";

  void SetUp() override {
    CarInGarage::SetUp();
    Screen::FitInto({width, height});
    renderer.TryWindow(width, height, [&] { context.Show(); });
    std::filesystem::create_directories(folder);
  }

  // The area that an object covers on the screen, in pixels from the lower left.
  Rect Seen(const Object& what) {
    Vector2 low(INFINITY), high(-INFINITY);
    for (Shape* shape : what.GetAllBelow<Shape>()) {
      if (!shape->object().active()) continue;
      for (const SolidVertex& corner : shape->Mesh()->solid.vertices) {
        const Vector2 place(scene->picture->ToScreen(shape->transform().ToWorld(corner.position)));
        low = glm::min(low, place);
        high = glm::max(high, place);
      }
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }

  // Moves the camera back until the whole car fits into a card. Returns the card's upper edge.
  int StepBack() {
    CarCameraSettings setting = car->cameraSetups.cameraSettings.front();
    for (setting.cameraDistance = -8;; setting.cameraDistance -= 0.25f) {
      scene->LookFrom(setting);
      const Rect seen = Seen(car->object());
      if (seen.width < 0.9f * width && seen.height < 0.88f * cardHeight)
        return static_cast<int>(height - seen.Center().y - cardHeight / 2);
    }
  }

  // Takes the picture once it is sharp.
  Picture Take() {
    renderer.Draw(width, height);
    Frames(1.1f);  // a sharp picture is drawn only when nothing moves
    do {
      renderer.Draw(width, height);
    } while (scene->picture->HasChanged());
    return renderer.ReadScreen();
  }

  void Save(const std::string& name, const Picture& picture) {
    std::ofstream(folder / (name + ".png"), std::ios::binary) << picture.ToPng();
  }

  // Shows the part alone, as large as the window allows. All parts are seen from the same side, except those
  // that are put on from behind.
  void LookAt(const CarModelPart& part, const std::vector<std::string>& pictured) {
    const auto isPictured = [&](CarModelSubpart* piece) {
      return std::ranges::count(pictured, piece->object().name) > 0;
    };
    const bool isAll = std::ranges::none_of(part.subparts, isPictured);
    std::string from = part.partInfo.cameraName;
    for (CarModelPart* other : car->parts) QvUtil::SetActive(other, other == &part);
    for (CarModelSubpart* piece : part.subparts) {
      piece->Show();
      piece->SetTogether(0);
      if (!isAll && !isPictured(piece)) piece->Hide();
      if (from.empty() && piece->object().active()) from = piece->subpartInfo.cameraName;
    }
    QvUtil::SetLayerRecursively(&part.object(), alone);
    scene->picture->layers = 1 << alone;

    const auto* usual = car->cameraSetups.GetCarCamera(from);
    const bool isBehind = usual && std::cos(glm::radians(usual->startHorizontalAngle)) > 0;
    scene->picture->middle = Vector2(0);
    scene->LookFrom({.cameraDistance = -6,
                     .fov = 20,
                     .enableRotationCenter = true,
                     .rotationCenter = part.buttonHandlePosition()},
                    isBehind ? 55 : 125, 18);
    const Rect seen = Seen(part.object());
    const float size = std::max(seen.width, seen.height) / (0.95f * width);
    scene->picture->middle = (Screen::Size() / 2.0f - seen.Center()) / size;
    scene->picture->fieldOfView =
        glm::degrees(2 * std::atan(std::tan(glm::radians(scene->picture->fieldOfView) / 2) * size));
  }
};

// art/cars/render.sh makes the cards from pictures/card_NAME.png beside the test program.
TEST_F(CardsOfCars, ShowThemFinished) {
  for (const CarsDB::Car& listed : CarsDB::instance()->carsList) {
    ASSERT_TRUE(Load(listed.name));
    BuyUpTo();
    const int top = StepBack();
    const Picture seen = Take();
    const auto start = seen.pixels.begin() + top * width;
    const Picture now{width, cardHeight, {start, start + cardHeight * width}};
    Save("card_" + listed.name, now);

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

// A part without a picture is drawn for art/cars/render.sh. pictures/part_NAME_PART_0.png and _1.png show it
// over black and over white, which tells how transparent it is.
TEST_F(CardsOfCars, EachPartThatIsSoldHasAPicture) {
  for (const CarsDB::Car& listed : CarsDB::instance()->carsList) {
    ASSERT_TRUE(Load(listed.name));
    for (CarModelPart* part : car->parts) {
      if (part->partInfo.isDefault || part->picture()) continue;
      ADD_FAILURE() << listed.name << " has no picture of " << part->object().name
                    << ": run art/cars/render.sh card " << listed.name;
      LookAt(*part, CarFile::Read(listed.name)->pictured);
      for (const int ground : {0, 1}) {
        scene->picture->background = Color(ground, ground, ground, 1);
        Save(Concat("part_", listed.name, "_", part->object().name, "_", ground), Take());
      }
    }
  }
}

}  // namespace
