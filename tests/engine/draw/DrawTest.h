// The base of the tests in this folder: a world in a real context, with pictures to check and to look at.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "tests/support/OffscreenContext.h"

namespace engine {

// A plain rectangle, or a part of a picture.
class Plate : public Drawable {
 public:
  Rect area;
  Ref<Texture> picture;
  int order = 0;

  std::optional<Sorting> sorting() const override { return Sorting{0, order}; }
  Texture* texture() const override { return picture; }
  void BuildMesh(MeshBuilder& mesh) override { mesh.AddRect(area, {0, 0, 1, 1}); }
};

class DrawTest : public testing::Test {
 public:
  const int width, height;
  std::unique_ptr<OffscreenContext> context;
  std::unique_ptr<Renderer> renderer;

  explicit DrawTest(int width = 270, int height = 480) : width(width), height(height) {
    Log::Keep();
    RegisterDraw();
    MakeContext();
  }
  ~DrawTest() override { Statics::Reset(); }

  void MakeContext() {
    renderer.reset();
    context.reset();
    context = std::make_unique<OffscreenContext>(width, height);
    renderer = std::make_unique<Renderer>(Renderer::Output::Window);
  }

  static Plate* Show(const Rect& area, const Color& color, Object* parent = nullptr) {
    auto* plate = World::Create("Plate", parent)->Add<Plate>();
    plate->area = area;
    plate->color = color;
    return plate;
  }

  Picture Draw() {
    renderer->Draw(width, height);
    Picture picture = renderer->ReadScreen();
    Save(picture, testing::UnitTest::GetInstance()->current_test_info()->name());
    return picture;
  }

  // Saves a picture for people to look at: pictures/NAME.png beside the test program.
  static void Save(const Picture& picture, const std::string& name) {
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / (name + ".png"), std::ios::binary) << picture.ToPng();
  }

  // The colour at a place of the world.
  Color32 At(const Picture& picture, Vector2 place) const {
    Vector2 pixel = (place / Screen::Size() + 0.5f) * Vector2(width, height);
    return picture.At(static_cast<int>(pixel.x), height - 1 - static_cast<int>(pixel.y));
  }
};

inline std::ostream& operator<<(std::ostream& out, const Color32& c) {
  return out << int{c.r} << ' ' << int{c.g} << ' ' << int{c.b} << ' ' << int{c.a};
}

inline const Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1}, white{1, 1, 1, 1}, black{0, 0, 0, 1};

}  // namespace engine
