// What the tests of this folder share: a world in a real context, and pictures of it to look at and to check.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/World.h"
#include "tests/support/OffscreenContext.h"

namespace engine {

class DrawTest : public testing::Test {
 public:
  static constexpr int width = 1080, height = 1920;

  DrawTest() {
    Log::Keep();
    RegisterDraw();
  }
  ~DrawTest() override { Statics::Reset(); }

  OffscreenContext context{width, height};
  Renderer renderer{Renderer::Output::Window};

  Picture Draw() {
    renderer.Draw(width, height);
    Picture picture = renderer.ReadScreen();
    Save(picture, testing::UnitTest::GetInstance()->current_test_info()->name());
    return picture;
  }

  // For people: pictures/NAME.png beside the test program.
  static void Save(const Picture& picture, const std::string& name) {
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / (name + ".png"), std::ios::binary) << picture.ToPng();
  }

  // The colour at a place of the world, in units from its middle.
  static Color32 At(const Picture& picture, Vector2 place) {
    Vector2 pixel = place / 2.0f + Vector2(width, height) / 2.0f;
    return picture.At(static_cast<int>(pixel.x), height - 1 - static_cast<int>(pixel.y));
  }
};

}  // namespace engine
