#include <stdexcept>

#include "engine/base/Content.h"
#include "engine/draw/BlurredScreen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/SpriteRenderer.h"
#include "tests/engine/draw/DrawTest.h"
#include "tests/support/TemporaryFolder.h"

namespace engine {
namespace {

class RendererTest : public DrawTest {};

class Group : public DrawGroup {
 public:
  float alpha = 1;
  std::optional<Rect> clip;

  float Alpha() const override { return alpha; }
  std::optional<Rect> Clip() const override { return clip; }
};

bool Near(Color32 a, Color32 b, int most = 3) {
  auto apart = [](int x, int y) { return std::abs(x - y); };
  return std::max({apart(a.r, b.r), apart(a.g, b.g), apart(a.b, b.b), apart(a.a, b.a)}) <= most;
}

TEST_F(RendererTest, DrawsByOrderThenByTree) {
  Plate* first = Show({-300, -300, 400, 400}, red);
  Show({-100, -100, 400, 400}, green);
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(green));

  first->order = 1;
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(red));

  first->order = 0;
  first->object().SetIndex(-1);
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(red));

  first->visible = false;
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(green));
  EXPECT_EQ(At(Draw(), {-200, -200}), Color32(black));
}

TEST_F(RendererTest, GroupsFadeAndClipWhatIsBelow) {
  Object* turned = World::Create("Turned");
  auto* group = turned->Add<Group>();
  group->clip = Rect{-200, -200, 400, 400};
  turned->transform().SetLocalEuler({0, 0, 45});
  Show({-500, -500, 1000, 1000}, white, turned);

  Picture picture = Draw();
  EXPECT_EQ(At(picture, {0, 0}), Color32(white));
  EXPECT_EQ(At(picture, {0, 260}), Color32(white));    // within the corner that points up
  EXPECT_EQ(At(picture, {180, 180}), Color32(black));  // within an upright clip, but not in this one

  group->alpha = 0.5f;
  EXPECT_TRUE(Near(At(Draw(), {0, 0}), {128, 128, 128}));
  turned->transform().SetLocalScale({0, 1, 1});
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(black));
}

TEST_F(RendererTest, BuildsMeshesAgainOnlyWhenTheyChanged) {
  Plate* plate = Show({-100, -100, 200, 200}, red);
  Show({200, 200, 50, 50}, red);
  Draw();
  EXPECT_EQ(renderer->counts().meshesBuilt, 2);

  plate->transform().SetLocalPosition({300, 0, 0});
  plate->color = green;
  EXPECT_EQ(At(Draw(), {300, 0}), Color32(green));
  EXPECT_EQ(renderer->counts().meshesBuilt, 0);

  plate->area = {-10, -10, 20, 20};
  plate->Redraw();
  EXPECT_EQ(At(Draw(), {350, 0}), Color32(black));
  EXPECT_EQ(renderer->counts().meshesBuilt, 1);
}

class Shapeless : public Plate {
 public:
  void BuildMesh(MeshBuilder&) override { throw std::runtime_error("no shape"); }
};

TEST_F(RendererTest, AShapeThatFailsIsToldOnceAndStopsNoOther) {
  World::Create("Broken")->Add<Shapeless>();
  Show({-100, -100, 200, 200}, red);
  Draw();
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(red));
  EXPECT_EQ(Log::Lines().size(), 1u);
  EXPECT_TRUE(Log::Has("Shapeless on Broken: no shape"));
}

// Filtering must not mix in the colour of what can't be seen, and small copies must not flicker.
TEST_F(RendererTest, FiltersPicturesWithoutDarkRims) {
  Picture dot{16, 16, Pixels(256, Color32{0, 0, 0, 0})};
  Picture lines{256, 256, {}};
  for (int y = 4; y < 12; ++y) {
    for (int x = 4; x < 12; ++x) dot.pixels[static_cast<size_t>(y * 16 + x)] = {};
  }
  for (int i = 0; i < 256 * 256; ++i) lines.pixels.push_back(i % 2 ? Color32(white) : Color32(black));
  Texture dotTexture(dot), linesTexture(lines);

  Show({-540, -960, 1080, 1920}, white);
  Show({-500, -500, 1000, 1000}, white)->picture = &dotTexture;
  Show({-150, 600, 200, 200}, white)->picture = &linesTexture;
  Picture picture = Draw();
  for (int x = -500; x < 500; x += 4) ASSERT_TRUE(Near(At(picture, {x, 0}), white)) << x;
  for (int x = -140; x < 40; x += 4) ASSERT_TRUE(Near(At(picture, {x, 700}), {128, 128, 128}, 20)) << x;
}

TEST_F(RendererTest, NeedsFewDrawsForARowOfButtons) {
  const char* pictures[] = {"ui/round_red", "ui/round_disabled", "ui/round_plum"};
  Texture large(Picture{1024, 8, Pixels(1024 * 8)});
  for (int i = 0; i < 9; ++i) {
    float x = static_cast<float>(i * 100 - 400);
    auto* button = World::Create("Button")->Add<SpriteRenderer>();
    button->sprite = LoadAsset<Sprite>(pictures[i % 3]);
    button->transform().SetLocalPosition({x, 0, 0});
    button->transform().SetLocalScale(Vector3(0.4f));
    Show({x - 20, -20, 40, 40}, white)->picture = &large;  // like a label, this needs another texture
  }
  Picture picture = Draw();
  EXPECT_EQ(renderer->counts().drawCalls, 2);
  EXPECT_EQ(At(picture, {0, 0}), Color32(white));

  // A shape in front of a label must not be drawn behind it.
  Show({-10, -10, 20, 20}, blue);
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(blue));
}

TEST_F(RendererTest, MaterialsAreSharedUnlessADrawableAsksForItsOwn) {
  auto* shared = Assets::Add("test", std::make_unique<Material>());
  Plate* left = Show({-300, 0, 100, 100}, white);
  Plate* right = Show({200, 0, 100, 100}, white);
  left->material = right->material = shared;
  shared->color = green;
  shared->SetFloat("_ThereIsNoSuchProperty", 1);
  Picture picture = Draw();
  EXPECT_EQ(At(picture, {-250, 50}), Color32(green));
  EXPECT_EQ(At(picture, {250, 50}), Color32(green));

  left->OwnMaterial().color = red;
  picture = Draw();
  EXPECT_EQ(At(picture, {-250, 50}), Color32(red));
  EXPECT_EQ(At(picture, {250, 50}), Color32(green));
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
}

TEST_F(RendererTest, ShadersHaveNamedProperties) {
  Content::AddFile("shaders/Mix.glsl",
                   "uniform float _Share; uniform int _Whole; uniform vec4 _Other; uniform sampler2D _Map;\n"
                   "vec4 Paint() { return mix(color, _Other * texture(_Map, uv), _Share * float(_Whole)); }");
  Content::AddFile("shaders/Broken.glsl", "vec4 Paint() { return nonsense; }");
  Texture map(Picture{1, 1, {Color32(white)}});

  Plate* plate = Show({-100, -100, 200, 200}, red);
  Material& own = plate->OwnMaterial();
  own.shader = "Mix";
  own.SetFloat("_Share", 0.5f);
  own.SetColor("_Other", blue);
  own.SetInt("_Whole", 1);
  own.SetTexture("_Map", &map);
  Plate* other = Show({200, -100, 200, 200}, green);
  other->OwnMaterial().shader = "Mix";  // with nothing set
  Picture picture = Draw();
  EXPECT_TRUE(Near(At(picture, {0, 0}), {128, 0, 128}));
  EXPECT_EQ(At(picture, {300, 0}), Color32(green));

  own.shader = "Broken";
  own.color = green;  // shown plainly
  plate->color = white;
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(green));
  EXPECT_TRUE(Log::Has("shaders/Broken.glsl"));
}

TEST_F(RendererTest, MaterialsSayHowToBlendAndRepeat) {
  Show({-540, -960, 1080, 1920}, {0.5f, 0.5f, 0.5f, 1});
  Plate* added = Show({-300, 0, 100, 100}, {0.25f, 0, 0, 1});
  added->OwnMaterial().blend = Blend::Add;
  Plate* multiplied = Show({0, 0, 100, 100}, {0.5f, 1, 1, 1});
  multiplied->OwnMaterial().blend = Blend::Multiply;

  Texture halves(Picture{2, 1, {Color32(red), Color32(blue)}});
  Plate* repeated = Show({200, 0, 200, 100}, white);
  repeated->picture = &halves;
  repeated->OwnMaterial().wrap = Wrap::Repeat;
  repeated->OwnMaterial().textureScale = {2, 1};
  repeated->OwnMaterial().textureOffset = {0.5f, 0};

  Picture picture = Draw();
  EXPECT_TRUE(Near(At(picture, {-250, 50}), {191, 128, 128}));
  EXPECT_TRUE(Near(At(picture, {50, 50}), {64, 128, 128}));
  EXPECT_GT(At(picture, {225, 50}).b, 200);  // blue, red, blue, red
  EXPECT_GT(At(picture, {275, 50}).r, 200);
  EXPECT_GT(At(picture, {325, 50}).b, 200);
}

TEST_F(RendererTest, WhatIsWrittenLaterShowsInTheNextFrame) {
  TemporaryFolder content;
  std::filesystem::create_directory(content.path + "/pictures");
  std::ofstream(content.path + "/pictures/halves.png", std::ios::binary)
      << Picture{2, 1, {Color32(red), Color32(blue)}}.ToPng();
  Content::AddFolder(content.path);
  World::Create("Camera")->Add<Camera>()->layers = 1;
  Plate* plate = Show({-200, -100, 400, 200}, white);
  plate->picture = LoadAsset<Texture>("halves");
  Material& own = plate->OwnMaterial();
  EXPECT_EQ(At(Draw(), {-190, 0}), Color32(red));

  own.wrap = Wrap::Repeat;
  own.textureOffset = {0.5f, 0};
  Picture moved = Draw();
  EXPECT_GT(At(moved, {-100, 0}).b, 200);
  EXPECT_GT(At(moved, {100, 0}).r, 200);

  plate->picture->SetPicture({1, 1, {Color32(green)}});
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(green));
  plate->object().layer = 1;
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(black));
}

// Shapes beside each other may be drawn in any order, until a camera sees them from the side.
TEST_F(RendererTest, ATurnedCameraSeesTheSameOrder) {
  auto* camera = World::Create("Camera")->Add<Camera>();
  camera->transform().SetLocalEuler({0, 45, 0});
  Vector3 behind = camera->transform().ToWorld({0, 0, 300});
  camera->transform().SetLocalEuler({0, 0, 0});

  Texture other(Picture{1, 1, {Color32(white)}});
  Show({-50, 300, 100, 100}, red);
  Show({-50, -50, 100, 100}, green)->picture = &other;
  Show({-50, -50, 100, 100}, blue)->transform().SetLocalPosition(behind);
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(green));
  EXPECT_EQ(renderer->counts().drawCalls, 2);
  camera->transform().SetLocalEuler({0, 45, 0});
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(blue));
}

TEST_F(RendererTest, AMaskShowsOnlyWhatLiesInItsShape) {
  auto* mask = World::Create("Mask")->Add<SpriteRenderer>();
  mask->sprite = LoadAsset<Sprite>("ui/disc");
  mask->transform().SetLocalScale(Vector3(400 / mask->bounds().width));
  Material& marks = mask->OwnMaterial();
  marks.shader = "Mask";
  marks.writesColor = false;
  marks.stencil = {.write = Stencil::Write::Replace, .value = 1};
  Plate* picture = Show({-200, -200, 400, 400}, red);
  picture->order = 1;
  picture->OwnMaterial().stencil = {.test = Stencil::Test::Equal, .value = 1};

  Picture drawn = Draw();
  EXPECT_EQ(At(drawn, {0, 0}), Color32(red));
  EXPECT_EQ(At(drawn, {-190, -190}), Color32(black));
}

TEST_F(RendererTest, CamerasSeeTheirLayersAndDrawIntoTextures) {
  RenderTexture target(100, 50);
  auto* side = World::Create("Side camera")->Add<Camera>();
  side->order = -1;
  side->layers = 1 << 3;
  side->height = 100;
  side->background = blue;
  side->target = &target;
  side->transform().SetLocalPosition({5000, 0, 0});
  Show({5000, 0, 100, 50}, green)->object().layer = 3;  // the upper right quarter of what it sees

  World::Create("Camera")->Add<Camera>()->layers = ~(1 << 3);
  Show({-200, -100, 400, 200}, white)->picture = &target;

  Picture picture = Draw();
  EXPECT_EQ(At(picture, {100, 50}), Color32(green));
  EXPECT_EQ(At(picture, {100, -50}), Color32(blue));
  EXPECT_EQ(At(picture, {-100, 50}), Color32(blue));

  Picture read = target.Read();
  EXPECT_EQ(read.width, 100);
  EXPECT_EQ(read.At(75, 10), Color32(green));  // from the top
  target.Clear({1, 0, 0, 0.5f});
  EXPECT_TRUE(Near(target.Read().At(0, 0), {255, 0, 0, 128}));
}

TEST_F(RendererTest, ABlurredScreenStandsForAllBehindIt) {
  Plate* left = Show({-540, -960, 540, 1920}, red);
  Show({0, -960, 540, 1920}, green);
  Plate* front = Show({-540, -960, 1080, 1920}, white);

  BlurredScreen dark({0, 0, 0, 0.5f});
  front->picture = &dark;
  Picture picture = Draw();
  EXPECT_TRUE(Near(At(picture, {-300, 0}), {128, 0, 0}));
  EXPECT_TRUE(Near(At(picture, {300, 900}), {0, 128, 0}));
  Color32 edge = At(picture, {-2, 0});
  EXPECT_TRUE(edge.r > 30 && edge.r < 100 && edge.g > 30 && edge.g < 100) << edge;

  BlurredScreen clear({0, 0, 0, 0});
  front->picture = &clear;
  front->color.a = 0.5f;
  EXPECT_TRUE(Near(At(Draw(), {-300, 0}), Color32(red))) << "the earlier veil is gone";
  auto drawSome = [&] {
    for (int i = 0; i < 3; ++i) Draw();
  };
  left->color = green;
  drawSome();
  EXPECT_TRUE(Near(At(Draw(), {-300, 0}), Color32(green))) << "a translucent blur follows what is behind it";

  left->color = red;
  front->color.a = 1;
  drawSome();
  left->color = blue;
  EXPECT_TRUE(Near(At(Draw(), {-300, 0}), Color32(red))) << "the finished blur hides everything behind it";
  EXPECT_EQ(renderer->counts().drawCalls, 1) << "what it hides costs nothing";
  front->color.a = 0.5f;
  EXPECT_TRUE(Near(At(Draw(), {-300, 0}), {128, 0, 128}));

  front->color.a = 1;
  MakeContext();
  EXPECT_TRUE(Near(At(Draw(), {-300, 0}), Color32(blue))) << "the old picture was lost with its context";

  left->color = green;
  Screen::FitInto({1080, 2000});
  EXPECT_TRUE(Near(At(Draw(), {-300, 0}), Color32(green))) << "the old picture doesn't fit the new screen";
}

// The screen may be read between two frames, just after a dialog was closed.
TEST_F(RendererTest, WhatWentSinceTheLastFrameIsNotReadEither) {
  Show({-540, -960, 1080, 1920}, red);
  Plate* dialog = Show({-540, -960, 1080, 1920}, white);
  auto behind = std::make_unique<BlurredScreen>(Color{0, 0, 0, 0.5f});
  dialog->picture = behind.get();
  EXPECT_TRUE(Near(At(Draw(), {0, 0}), {128, 0, 0}));
  dialog->object().Destroy();
  World::FreeDestroyed();
  behind.reset();
  EXPECT_EQ(At(renderer->ReadScreen(), {0, 0}), Color32(red));
}

TEST_F(RendererTest, BesideTheScreenTheSceneGoesOnSoftly) {
  Show({-540, -960, 540, 1920}, red);
  Show({0, -960, 540, 1920}, green);
  Show({-100, -960, 200, 1920}, white);  // must not be repeated beside the screen
  renderer->Draw(width, 120);
  Picture picture = renderer->ReadScreen();
  Save(picture, "BesideTheScreen");
  ASSERT_EQ(picture.height, 120);
  EXPECT_EQ(picture.At(105, 60), Color32(red));
  EXPECT_EQ(picture.At(165, 60), Color32(green));
  for (int x : {0, 50, 100}) {
    Color32 left = picture.At(x, 60), right = picture.At(width - 1 - x, 60);
    EXPECT_TRUE(left.r > 150 && left.r < 255 && left.g < 60) << x << ": " << left;
    EXPECT_TRUE(right.g > 150 && right.g < 255 && right.r < 60) << x << ": " << right;
  }
}

TEST_F(RendererTest, AWindowWithoutRoomShowsNothing) {
  Show({-540, -960, 1080, 1920}, red);
  for (auto [w, h] : {std::pair(0, 0), std::pair(1, 0), std::pair(0, 300), std::pair(1, 1)}) {
    renderer->Draw(w, h);
    EXPECT_LE(renderer->ReadScreen().pixels.size(), 1u);
  }
  EXPECT_EQ(At(Draw(), {0, 0}), Color32(red));
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
}

TEST_F(RendererTest, ANearerThingHidesAFartherOneForAPerspectiveCamera) {
  auto* camera = World::Create("Camera")->Add<Camera>();
  camera->perspective = true;
  camera->nearest = 1;
  camera->transform().SetLocalPosition({0, 0, -1000});
  auto place = [](Plate* plate, float depth) {
    plate->OwnMaterial().depth = true;
    plate->transform().SetLocalPosition({0, 0, depth});
  };
  place(Show({-100, -100, 200, 200}, red), -500);  // drawn first, but nearer: twice as large
  place(Show({-300, -300, 600, 600}, green), 0);
  Picture picture = Draw();
  auto seen = [&](Vector3 world) {
    Vector2 pixel = Vector2(Camera::Main().ToScreen(world)) / Screen::Size() * Vector2(width, height);
    return picture.At(static_cast<int>(pixel.x), height - 1 - static_cast<int>(pixel.y));
  };
  EXPECT_EQ(seen({90, 90, -500}), Color32(red));
  EXPECT_EQ(seen({190, 0, 0}), Color32(red));
  EXPECT_EQ(seen({250, 0, 0}), Color32(green));
}

// A phone takes the context away while the game is in the background.
TEST_F(RendererTest, ShowsTheSameInANewContext) {
  auto* sprite = World::Create("Sprite")->Add<SpriteRenderer>();
  sprite->sprite = LoadAsset<Sprite>("ui/button_green");
  Texture made(Picture{1, 1, {Color32(red)}});
  Show({200, 200, 100, 100}, white)->picture = &made;
  Picture before = Draw();

  MakeContext();
  EXPECT_EQ(Draw().pixels, before.pixels);

  auto old = std::move(renderer);  // destroyed after the new context was made
  MakeContext();
  old.reset();
  EXPECT_EQ(Draw().pixels, before.pixels);
}

TEST_F(RendererTest, ADamagedPictureShowsAPatternAndIsToldOnce) {
  std::string png = Picture{64, 64, Pixels(64 * 64, Color32(red))}.ToPng();
  std::string jpg = *Content::Read("pictures/title/home.jpg");
  TemporaryFolder content;
  std::filesystem::create_directory(content.path + "/pictures");
  std::ofstream(content.path + "/pictures/short.png", std::ios::binary) << png.substr(0, png.size() / 2);
  std::ofstream(content.path + "/pictures/broken.jpg", std::ios::binary) << jpg.substr(0, jpg.size() / 2);
  std::ofstream(content.path + "/pictures/text.png") << "this is no picture";
  Content::AddFolder(content.path);

  for (const char* name : {"short", "broken", "text"}) {
    Log::Forget();
    Plate* plate = Show({-100, -100, 200, 200}, white);
    plate->picture = LoadAsset<Texture>(name);
    ASSERT_TRUE(plate->picture) << name;
    Draw();
    Color32 shown = At(Draw(), {0, 0});
    EXPECT_EQ(shown.g, 0) << name;  // the pattern is violet
    EXPECT_GT(shown.b, 0) << name;
    EXPECT_EQ(Log::Lines().size(), 1u) << name;
    EXPECT_TRUE(Log::Has(Concat("pictures/", name, "."))) << name;
    plate->object().Destroy();
  }
  EXPECT_EQ(LoadAsset<Texture>("missing"), nullptr);
}

}  // namespace
}  // namespace engine
