// How shapes are drawn, touched and painted on.
#include "engine/model/ShapePicture.h"

#include "engine/model/DrawNow.h"
#include "engine/model/ModelObjects.h"
#include "engine/model/ShapesAhead.h"
#include "tests/engine/model/ModelFile.h"
#include "tests/engine/model/ModelsInWindow.h"

namespace engine {
namespace {

class ShapePictureTest : public ModelsInWindow {
 protected:
  ShapePicture* picture = nullptr;
  Transform* eye = nullptr;

  ShapePictureTest() {
    Tile().Save("tile");
    eye = &World::Create("Eye")->transform();
    eye->SetLocalPosition({0, 0, 8});
    eye->SetLocalEuler({0, 180, 0});
    picture = World::Create("Picture")->Add<ShapePicture>();
    picture->eye = eye;
    picture->middle = {0, -96};
  }

  static Shape* Put(Vector3 place, const Color& color = white, const char* model = "tile") {
    Object* object = MakeObjects(*LoadAsset<Model>(model), nullptr);
    object->transform().SetLocalPosition(place);
    auto* shape = object->Get<Shape>();
    shape->OwnMaterial(0).color = color;
    shape->OwnMaterial(0).SetColor("light", color);
    return shape;
  }

  // Without graphics hardware the picture is coarse until nothing has changed for a while.
  Picture Draw() {
    Pass(90);
    return ModelsInWindow::Draw();
  }

  Shape* TouchedAt(Vector3 place) const {
    const auto hit = picture->Touch(Vector2(picture->ToScreen(place)));
    return hit ? hit->shape : nullptr;
  }
  Color32 SeenAt(const Picture& screen, Vector3 place) const {
    return At(screen, Vector2(picture->ToScreen(place)) - Screen::Size() / 2.0f);
  }
};

TEST_F(ShapePictureTest, WhatIsSeenIsWhatIsTouched) {
  struct {
    Shape* shape;
    Color32 color;
  } const tiles[] = {{Put({-0.8f, 0.7f, 0}, red), red},  // the second hides a part of it
                     {Put({-0.4f, 0.5f, 1}, green), green},
                     {Put({0.9f, -0.6f, -1}, blue), blue}};
  tiles[2].shape->transform().SetLocalEuler({0, 40, 20});
  tiles[2].shape->transform().SetLocalScale({1.3f, 0.8f, 1});
  Put({0, 0, 2})->object().SetActive(false);
  Put({0, 0, 2})->transform().SetLocalScale({0, 0, 0});
  Put({0, 0, 2})->transform().SetLocalEuler({0, 180, 0});  // seen from behind
  for (const auto [width, height] : {std::pair(540, 960), {432, 960}, {540, 720}}) {
    Screen::FitInto({width, height});
    Pass(90, {width, height});
    const Picture screen = renderer->ReadScreen();
    Save(screen, Concat("Tiles", width, "x", height));
    int touched = 0;
    for (int i = 0; i < 400; ++i) {
      const int x = width * (2 * (i % 20) + 1) / 40, y = height * (2 * (i / 20) + 1) / 40;
      const Vector2 place = (Vector2(x, y) + 0.5f) * Screen::Size() / Vector2(width, height);
      const auto hit = picture->Touch(place);
      Color32 seen = black;
      for (auto& tile : tiles) {
        if (hit && hit->shape == tile.shape) seen = tile.color;
      }
      touched += hit.has_value();
      const Color32 pixel = screen.At(x, height - 1 - y);
      const auto isHalf = [](uint8_t part) { return part && part < 255; };
      if (isHalf(pixel.r) || isHalf(pixel.g) || isHalf(pixel.b)) continue;  // at an edge
      EXPECT_EQ(pixel, seen) << place.x << ' ' << place.y;
      if (hit) EXPECT_LT(glm::distance(Vector2(picture->ToScreen(hit->place)), place), 0.1f);
    }
    EXPECT_GT(touched, 15);
  }
}

TEST_F(ShapePictureTest, SceneryIsLeftOutWhereItWouldHideTheRest) {
  Shape *thing = Put({0, 0, 0}, green), *wall = Put({0, 0, 3}, red);
  EXPECT_EQ(TouchedAt({0, 0, 0}), wall);
  wall->isScenery = true;
  EXPECT_EQ(SeenAt(Draw(), {0, 0, 0}), Color32(green));
  EXPECT_EQ(TouchedAt({0, 0, 0}), thing);
  wall->transform().SetLocalPosition({0, 1, -1});
  EXPECT_EQ(TouchedAt({0, 1, -1}), wall);
  wall->isTouchable = false;
  EXPECT_EQ(TouchedAt({0, 1, -1}), nullptr);
}

TEST_F(ShapePictureTest, AFingerGoesThroughGlassWhereItMay) {
  Shape *thing = Put({0, 0, 0}), *pane = Put({0, 0, 3});
  pane->isGlassTouchable = false;
  EXPECT_EQ(TouchedAt({0, 0, 0}), pane) << "it isn't see-through yet";
  pane->OwnMaterial(0).SetFloat("clear", 0.1f);
  EXPECT_EQ(TouchedAt({0, 0, 0}), thing);
  pane->isGlassTouchable = true;
  EXPECT_EQ(TouchedAt({0, 0, 0}), pane);
}

TEST_F(ShapePictureTest, ItIsPaintedOnlyWhenSomethingHasChanged) {
  Shape *shape = Put({0, 0, 0}), *other = Put({0, 1, 0});
  Material shared;
  other->SetMaterial(0, &shared);
  Pass(90);
  EXPECT_EQ(Pass(60), 0);
  const std::pair<const char*, std::function<void()>> changes[] = {
      {"the eye",
       [&] {
         eye->SetLocalPosition({0, 0.5f, 9});
       }},
      {"a piece",
       [&] {
         shape->transform().SetLocalPosition({0.5f, 0, 0});
       }},
      {"a piece that comes",
       [&] {
         other = Put({0, -1, 0});
       }},
      {"one that takes the place of another that is like it",
       [&] {
         other->object().SetActive(false), Put({0, -1.5f, 0});
       }},
      {"a colour of its own", [&] { shape->OwnMaterial(0).color = red; }},
      {"a property of a material", [&] { shared.SetFloat("velvet", 1); }},
      {"the window", [&] {
         Screen::FitInto({540, 1200});
       }}};
  for (auto& [what, change] : changes) {
    change();
    EXPECT_EQ(Pass(5), 1) << what;
    EXPECT_EQ(Pass(60), 1) << what << ": the fine picture, once";
  }
}

TEST_F(ShapePictureTest, WithoutGraphicsHardwareItIsCoarseWhileItMoves) {
  Shape* shape = Put({0, 0, 0});
  for (int i = 0; i < 30; ++i) {
    shape->transform().SetLocalPosition({0.01f * i, 0, 0});
    Pass(1);
    EXPECT_EQ(picture->texture()->width(), 432);
  }
  Pass(30);
  EXPECT_EQ(picture->texture()->width(), 540);
  picture->object().SetActive(false);
  EXPECT_EQ(picture->texture()->width(), 1) << "its memory is freed";
  picture->object().SetActive(true);
  EXPECT_EQ(SeenAt(Draw(), {0, 0, 0}), Color32(white));
  MakeContext();
  EXPECT_EQ(SeenAt(Draw(), {0, 0, 0}), Color32(white)) << "also after the device was lost";
}

TEST_F(ShapePictureTest, PreparingThemAheadIsSeenNowhere) {
  picture->object().SetActive(false);
  World::Create("Ahead")->Add<ShapesAhead>();
  EXPECT_GT(Pass(10), 0);
  EXPECT_EQ(Pass(10), 0) << "the preparation has ended";
  EXPECT_EQ(At(ModelsInWindow::Draw(), {0, 0}), Color32(black));
}

// The nearer one of two panes tints what is seen through the other, whichever was made first.
TEST_F(ShapePictureTest, SeeThroughThingsAreLaidOverEachOtherFromTheFarthest) {
  Tile({{"extras", {{"clear", 0.5}, {"shine", 0}, {"soft", 1}}}, {"doubleSided", true}}).Save("pane");
  const auto mixed = [&](float redAt, float blueAt) {
    Shape *first = Put({0, 0, redAt}, red, "pane"), *second = Put({0, 0, blueAt}, blue, "pane");
    const Color32 seen = SeenAt(Draw(), {0, 0, 0});
    first->object().Destroy();
    second->object().Destroy();
    return seen;
  };
  for (const float z : {-1.0f, 1.0f}) {
    const Color32 seen = mixed(z, 0);
    EXPECT_GT(std::min(seen.r, seen.b), 10);
    EXPECT_EQ(seen.r > seen.b, z > 0) << seen;
  }
}

TEST_F(ShapePictureTest, AMeshIsPaintedOverItsSheetAndWearsIt) {
  Shape* shape = Put({0, 0, 0}, white);
  RenderTexture sheet(64, 64);
  sheet.Clear(black);
  Material ball;
  ball.shader = "QvPaintableTexture/Sphere";
  ball.SetVector("_Position", {1, 0.5f, 0, 0});  // the upper corner, in the world
  ball.SetFloat("_BrushSize", 0.5f);
  ball.SetColor("_Color", white);
  const auto paint = [&] {
    SpreadNow(sheet, *shape, 0, ball);
    const Picture read = sheet.Read();
    return std::ranges::count_if(read.pixels, [](Color32 texel) { return texel.r > 8; });
  };
  EXPECT_EQ(paint(), 0) << "it is too far away";
  shape->transform().SetLocalPosition({0.5f, 0, 0});
  const auto quarter = 3.14159 / 4 * 32 * 32;  // of a disc
  EXPECT_NEAR(static_cast<double>(paint()), quarter, 40);

  Material& worn = shape->OwnMaterial(0);
  worn.SetTexture("_LayerLerp", &sheet);
  worn.SetFloat("_LayerLerpSlider", 1);
  for (const char* color : {"coatShade", "coatBody", "coatLight"}) worn.SetColor(color, red);
  worn.SetVector("coatFinish", {-1, 0, 0, 0});
  const Vector3 painted{0.95f, 0.45f, 0}, bare{0.1f, -0.4f, 0};
  Picture screen = Draw();
  EXPECT_EQ(SeenAt(screen, painted), Color32(red));
  EXPECT_EQ(SeenAt(screen, bare), Color32(white));
  worn.SetTexture("_LayerLerp", nullptr);
  EXPECT_EQ(SeenAt(Draw(), painted), Color32(white)) << "without the texture the mesh is bare";
}

TEST_F(ShapePictureTest, PaintMayLieOnAMeshByItsOtherUvs) {
  ModelFile file = Tile();
  const int others = file.Add<float>({0, 1, 0.5f, 1, 0.5f, 0.5f, 0, 0.5f}, "VEC2", 2);
  file.json["meshes"][0]["primitives"][0]["attributes"]["TEXCOORD_1"] = others;
  file.Save("mapped");
  Shape* shape = Put({0, 0, 0}, white, "mapped");
  RenderTexture sheet(64, 64);
  Material mark;
  mark.shader = "QvPaintableTexture/MarkIslands";
  mark.SetColor("_Color", {1, 0, 0, 1});
  for (const auto& [uvIndex, texels] : {std::pair(0, 64 * 64), {1, 32 * 32}}) {
    shape->uvIndex = uvIndex;
    sheet.Clear(black);
    SpreadNow(sheet, *shape, 0, mark);
    const Picture read = sheet.Read();
    EXPECT_EQ(std::ranges::count_if(read.pixels, [](Color32 texel) { return texel.r > 8; }), texels);
    EXPECT_GT(read.pixels[read.pixels.size() - 64].r, 8) << "from the lower left on";
  }
}

// Light, shadows, ground and scenery together. They must look as in toys.png, a reduced picture that another,
// simple program drew.
TEST_F(ShapePictureTest, ToysLookAsTheyWereDrawnFirst) {
  for (const char* name : {"roadster", "garage"}) {
    Object* made = MakeObjects(*LoadAsset<Model>(name), nullptr);
    for (Shape* shape : made->GetAllBelow<Shape>()) shape->isScenery = made->name == "Garage";
    if (made->name == "Garage") continue;
    for (Object* part : made->children())
      part->SetActive(part->name == "Chassis" || part->name == "OldWheels");
  }
  eye->SetLocalEuler({14, 145, 0});
  eye->SetLocalPosition(Vector3(0, 0.62f, 0) - eye->LocalRotation() * Vector3(0, 0, 11.4f));
  const Picture screen = Draw();

  std::ifstream file(TESTS_FOLDER "/engine/model/toys.png", std::ios::binary);
  const auto wanted = Picture::Decode(std::string(std::istreambuf_iterator<char>(file), {}));
  ASSERT_TRUE(wanted);
  const int step = width / wanted->width;  // pixels on the screen for each pixel of the reduced picture
  int differ = 0;
  for (int y = 0; y < wanted->height; ++y) {
    for (int x = 0; x < wanted->width; ++x) {
      Vector3 seen(0);
      for (int i = 0; i < step * step; ++i) {
        const Color32 pixel = screen.At(x * step + i % step, y * step + i / step);
        seen += Vector3(pixel.r, pixel.g, pixel.b) / static_cast<float>(step * step);
      }
      const Color32 pixel = wanted->At(x, y);
      differ += glm::distance(seen, Vector3(pixel.r, pixel.g, pixel.b)) > 8;
    }
  }
  EXPECT_LT(differ, wanted->width * wanted->height / 500);
}

}  // namespace
}  // namespace engine
