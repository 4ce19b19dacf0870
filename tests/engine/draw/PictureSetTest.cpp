#include "engine/draw/PictureSet.h"

#include <webp/encode.h>

#include <chrono>
#include <thread>

#include "engine/base/Content.h"
#include "engine/draw/Device.h"
#include "engine/draw/Shelves.h"
#include "tests/engine/draw/DrawTest.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

constexpr int small = 40, large = 600;  // small pictures share a page

class PictureSetTest : public DrawTest {
 protected:
  TemporaryFolder content;

  PictureSetTest() {
    std::filesystem::create_directory(content.path + "/pictures");
    Content::AddFolder(content.path);
    Write("sofa", small, red);
    Write("walls", large, green);
  }

  void Write(const std::string& name, int side, const Color& color) const {
    Picture picture{side, side, Pixels(static_cast<size_t>(side) * side, Color32(color))};
    std::ofstream(Concat(content.path, "/pictures/", name, ".png"), std::ios::binary) << picture.ToPng();
  }

  // Runs frames until all pictures are loaded.
  void Wait(const PictureSet& set) {
    for (int i = 0; i < 2000 && !set.done(); ++i) {
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
      Frame();
    }
    ASSERT_TRUE(set.done());
  }
  void Frame() { renderer->Draw(width, height); }

  static bool IsLoaded(const std::string& name) { return !LoadAsset<Texture>(name)->isNew(); }

  Color32 Shown(const std::string& name) {
    Plate* plate = Show({-100, -100, 200, 200}, white);
    plate->picture = LoadAsset<Texture>(name);
    Color32 seen = At(Draw(), {0, 0});
    plate->object().Destroy();
    return seen;
  }
};

TEST_F(PictureSetTest, PicturesComeBesideTheGameAndLeaveWithTheirLastSet) {
  auto set = std::make_unique<PictureSet>(std::vector<std::string>{"sofa", "walls"});
  EXPECT_EQ(set->progress(), 0);
  EXPECT_FALSE(IsLoaded("walls")) << "the game goes on while it loads";
  Wait(*set);
  EXPECT_EQ(set->progress(), 1);
  EXPECT_TRUE(IsLoaded("sofa") && IsLoaded("walls"));
  EXPECT_EQ(Shown("sofa"), Color32(red));
  EXPECT_EQ(Shown("walls"), Color32(green));

  PictureSet other({"walls"});
  EXPECT_TRUE(other.done());
  set.reset();
  Frame();
  EXPECT_FALSE(IsLoaded("sofa"));
  EXPECT_TRUE(IsLoaded("walls"));
  other = {};
  Frame();
  EXPECT_FALSE(IsLoaded("walls"));

  EXPECT_EQ(Shown("sofa"), Color32(red)) << "it is loaded again when it is shown";
  EXPECT_EQ(Shown("walls"), Color32(green));
  EXPECT_EQ(Log::Lines().size(), 0u);
}

TEST_F(PictureSetTest, WhatIsSeenOrWasTheGamesOwnStays) {
  EXPECT_EQ(Shown("sofa"), Color32(red));
  PictureSet set({"sofa", "walls"});
  Wait(set);
  Plate* plate = Show({-100, -100, 200, 200}, white);
  plate->picture = LoadAsset<Texture>("walls");
  Frame();
  set = {};
  Frame();
  EXPECT_TRUE(IsLoaded("sofa") && IsLoaded("walls"));
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(green));

  plate->visible = false;
  Frame();
  EXPECT_TRUE(IsLoaded("walls")) << "an invisible drawable still uses it";
  plate->object().Destroy();
  Frame();
  EXPECT_TRUE(IsLoaded("sofa"));
  EXPECT_FALSE(IsLoaded("walls"));
}

TEST_F(PictureSetTest, WhoGivesUpLeavesNothingBehind) {
  {
    PictureSet set({"sofa", "walls"});
  }
  for (int i = 0; i < 50; ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    Frame();
  }
  EXPECT_FALSE(IsLoaded("sofa") || IsLoaded("walls"));
}

TEST_F(PictureSetTest, TellsWhatCannotBeLoaded) {
  std::string walls = *Content::Read("pictures/walls.png");
  std::ofstream(content.path + "/pictures/torn.png", std::ios::binary) << walls.substr(0, walls.size() / 2);
  PictureSet set({"sofa", "torn", "nowhere"});
  Wait(set);
  EXPECT_EQ(set.failed(), (std::vector<std::string>{"torn", "nowhere"}));
  EXPECT_EQ(set.progress(), 1);
  EXPECT_TRUE(Log::Has("pictures/torn.png: the picture is damaged"));
}

TEST_F(PictureSetTest, ARunWithoutAScreenWaitsForNothing) {
  renderer.reset();
  PictureSet set({"sofa", "nowhere"});
  EXPECT_TRUE(set.done());
  EXPECT_EQ(set.progress(), 1);
  EXPECT_EQ(set.failed(), std::vector<std::string>{"nowhere"});
}

TEST_F(PictureSetTest, WebpLooksLikePng) {
  Picture picture{small, small, {}};
  for (int i = 0; i < small * small; ++i) {
    bool left = i % small < small / 2, top = i / small < small / 2;
    picture.pixels.push_back(left ? Color32(top ? red : blue) : Color32(255, 255, 255, top ? 128 : 0));
  }
  uint8_t* file = nullptr;
  size_t size = WebPEncodeLosslessRGBA(&picture.pixels[0].r, small, small, small * 4, &file);
  std::string bytes(reinterpret_cast<char*>(file), size);
  WebPFree(file);
  std::ofstream(content.path + "/pictures/four.webp", std::ios::binary) << bytes;
  std::ofstream(content.path + "/pictures/torn.webp", std::ios::binary) << bytes.substr(0, size / 2);

  Plate* plate = Show({-200, -200, 400, 400}, white);
  plate->picture = LoadAsset<Texture>("four");
  ASSERT_TRUE(plate->picture);
  EXPECT_EQ(plate->picture->width(), small);
  Picture seen = Draw();
  EXPECT_EQ(At(seen, {-100, 100}), Color32(red));
  EXPECT_EQ(At(seen, {-100, -100}), Color32(blue));
  EXPECT_EQ(At(seen, {100, 100}), Color32(128, 128, 128)) << "half of it shows the black behind";
  EXPECT_EQ(At(seen, {100, -100}), Color32(black));

  plate->picture = LoadAsset<Texture>("torn");
  Draw();
  EXPECT_TRUE(Log::Has("pictures/torn.webp: the picture is damaged"));
}

TEST(ShelvesTest, WhatWasRemovedMakesRoom) {
  Shelves shelves(100, 100);
  auto low = shelves.Add(60, 50), beside = shelves.Add(40, 50), high = shelves.Add(100, 50);
  ASSERT_TRUE(low && beside && high);
  EXPECT_FALSE(shelves.Add(10, 10));
  shelves.Remove(*low, 60);
  EXPECT_FALSE(shelves.Add(70, 50)) << "the one beside it is still there";
  shelves.Remove(*beside, 40);
  EXPECT_TRUE(shelves.Add(100, 50)) << "two gaps make one";
  shelves.Remove({0, 0}, 100);
  shelves.Remove(*high, 100);
  EXPECT_TRUE(shelves.isEmpty());
  EXPECT_TRUE(shelves.Add(100, 100));
}

}  // namespace
}  // namespace engine
