// Painting only what has changed must give the same picture as painting everything.
#include "engine/draw/Painter.h"

#include "engine/base/Random.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextLayout.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

class Fading : public DrawGroup {
 public:
  float alpha = 1;
  std::optional<Rect> clip;

  float Alpha() const override { return alpha; }
  std::optional<Rect> Clip() const override { return clip; }
};

class Words : public Plate {
 public:
  std::string text;

  Texture* texture() const override { return Glyphs::texture(); }
  Material& UsualMaterial() const override { return Glyphs::material(); }
  void BuildMesh(MeshBuilder& mesh) override {
    TextStyle style{.font = LoadAsset<Font>("Quicksand-Bold"), .size = 90};
    TextLayout(text, style, {area}).Build(mesh);
  }
};

class PainterTest : public DrawTest {
 protected:
  PainterTest() : DrawTest(540, 960) {}

  void LearnWindow() {
    renderer->TryWindow(width, height, [this] { context->Show(); });
  }
  Picture Shown() {  // without drawing anything
    Rect window{0, 0, static_cast<float>(width), static_cast<float>(height)};
    Device::Current()->DrawInto(nullptr, window);
    return Device::Current()->Read(window);
  }
  bool Frame(int drawnWidth, int drawnHeight) {
    bool isNew = renderer->Draw(drawnWidth, drawnHeight);
    if (isNew) context->Show();
    return isNew;
  }
  bool Frame() { return Frame(width, height); }

  // Films a busy scene, which is the same each time.
  std::vector<Picture> Film(bool whole);
};

std::vector<Picture> PainterTest::Film(bool whole) {
  Statics::Reset();
  RegisterDraw();
  MakeContext();
  LearnWindow();
  Random random(7);
  auto place = [&] { return Vector3(random.Range(-500.0f, 400.0f), random.Range(-900.0f, 800.0f), 0); };
  auto color = [&] { return Color{random.Range(0.0f, 1.0f), random.Range(0.0f, 1.0f), 0.5f, 1}; };

  Show({-720, -1200, 1440, 2400}, {0.3f, 0.4f, 0.6f, 1});
  auto* list = World::Create("List")->Add<Fading>();
  list->clip = Rect{-400, -300, 500, 500};
  std::vector<Plate*> plates;
  auto add = [&](Object* parent) {
    auto* plate = Show({0, 0, 120, 90}, color(), parent);
    plate->transform().SetLocalPosition(place());
    plate->transform().SetLocalEuler({0, 0, random.Range(0.0f, 90.0f)});
    plates.push_back(plate);
  };
  for (int i = 0; i < 30; ++i) add(i % 3 ? nullptr : &list->object());
  std::vector<SpriteRenderer*> sprites;
  for (const char* name : {"ui/round_red", "ui/badge_red", "ui/button_green"}) {
    sprites.push_back(World::Create("Sprite")->Add<SpriteRenderer>());
    sprites.back()->sprite = LoadAsset<Sprite>(name);
    sprites.back()->transform().SetLocalPosition(place());
  }
  auto* words = World::Create("Words")->Add<Words>();
  words->area = {-500, 500, 1000, 300};
  Texture changing(Picture{1, 1, {Color32(red)}});
  plates[4]->picture = &changing;
  Material shared;
  plates[5]->material = plates[6]->material = &shared;
  std::unique_ptr<BlurredScreen> blurred;
  Plate* dialog = nullptr;

  std::vector<Picture> film;
  for (int frame = 0; frame < 120; ++frame) {
    auto any = [&]() -> Plate& { return *plates[random.Range(7, static_cast<int>(plates.size()))]; };
    auto each = [&](int frames) { return frame % frames == 0; };
    any().transform().Rotate({0, 0, 10});
    if (each(2)) any().transform().SetLocalPosition(place());
    if (each(3)) any().color = color();
    if (each(4)) any().tone = {.hue = 90, .brightness = 1.5f, .glow = random.Range(0.0f, 1.0f)};
    if (each(5)) any().order = random.Range(0, 3);
    if (each(6)) any().visible = random.Range(0, 4) > 0;
    if (each(7)) words->text = Concat("Move ", frame), words->Redraw();
    if (each(8)) list->clip = Rect{-400, -300, random.Range(100.0f, 500.0f), 500};
    if (each(9)) list->alpha = random.Range(0.3f, 1.0f);
    if (each(10)) sprites[random.Range(0, 3)]->flipX ^= true;
    if (each(11)) add(&list->object());
    if (each(13)) {
      plates.back()->object().Destroy();
      plates.pop_back();
    }
    if (each(14)) any().object().SetIndex(0);
    if (each(15)) changing.SetPicture({1, 1, {Color32(color())}});
    if (each(17)) shared.color = color();
    if (each(19)) shared.SetFloat("_ColorHSV_Brightness_1", random.Range(0.5f, 2.0f));
    // A dialog comes and goes.
    if (frame == 50) {
      blurred = std::make_unique<BlurredScreen>(Color{0, 0, 0, 0.4f});
      dialog = Show({-720, -1200, 1440, 2400}, white);
      dialog->picture = blurred.get();
      dialog->order = 5;
    }
    if (dialog)
      dialog->color.a =
          std::min({1.0f, static_cast<float>(frame - 49) / 5, static_cast<float>(80 - frame) / 5});
    if (frame == 80) {
      dialog->object().Destroy();
      dialog = nullptr;
    }
    World::FreeDestroyed();
    if (whole) renderer->Forget();
    bool isWide = frame > 95 && frame < 105;
    Frame(width, isWide ? 480 : height);  // then there is room beside the screen
    film.push_back(Shown());
  }
  World::Clear();
  return film;
}

TEST_F(PainterTest, OnlyWhatChangedShowsTheSameAsEverything) {
  std::vector<Picture> whole = Film(true), parts = Film(false);
  ASSERT_EQ(whole.size(), parts.size());
  for (size_t i = 0; i < whole.size(); ++i) {
    int different = 0;
    for (size_t p = 0; p < whole[i].pixels.size(); ++p) different += whole[i].pixels[p] != parts[i].pixels[p];
    if (!different) continue;
    Save(whole[i], "whole");
    Save(parts[i], "parts");
    FAIL() << different << " pixels differ in frame " << i;
  }
}

TEST_F(PainterTest, WhereNothingChangesNothingIsPainted) {
  LearnWindow();
  Show({-540, -960, 1080, 1920}, red);
  Plate* plate = Show({-100, -100, 200, 200}, white);
  EXPECT_TRUE(Frame());
  EXPECT_FALSE(Frame());
  EXPECT_EQ(renderer->counts().drawCalls, 0);
  Show({5000, 0, 100, 100}, green);
  EXPECT_FALSE(Frame()) << "it is outside the screen";

  plate->color = blue;
  EXPECT_EQ(At(renderer->ReadScreen(), {0, 0}), Color32(blue));
  EXPECT_TRUE(Frame()) << "it was read, but not shown";
  EXPECT_FALSE(Frame());
  renderer->Forget();
  EXPECT_TRUE(Frame());
}

// A blur that is not opaque shows each change behind it, and comes to rest when there are no more changes.
TEST_F(PainterTest, ABlurFollowsWhatLiesBehindIt) {
  LearnWindow();
  Plate* behind = Show({-540, -960, 1080, 1920}, red);
  BlurredScreen blurred({0, 0, 0, 0});
  Plate* front = Show({-540, -500, 1080, 1000}, white);
  front->picture = &blurred;
  auto rest = [&] {
    int frames = 0;
    while (Frame() && ++frames < 10) {
    }
    return frames;
  };
  EXPECT_LT(rest(), 10);
  behind->color = green;
  EXPECT_LT(rest(), 10);
  EXPECT_EQ(At(Shown(), {0, 0}), Color32(green));

  front->area = {-540, -960, 1080, 1920};
  front->Redraw();
  EXPECT_LT(rest(), 10);
  behind->color = blue;
  EXPECT_FALSE(Frame()) << "the finished blur hides everything behind it";
}

TEST_F(PainterTest, AWindowThatTakesTurnsIsPaintedWhole) {
  renderer->TryWindow(width, height, [] {
    Color other{0, 1, 0, 1};  // left there by an earlier picture
    Device::Current()->Clear(&other);
  });
  Show({-540, -960, 1080, 1920}, red);
  Plate* plate = Show({-100, -100, 200, 200}, white);
  Frame();
  Color wrong{0, 1, 0, 1};
  Device::Current()->Clear(&wrong);
  plate->color = blue;
  Frame();
  EXPECT_EQ(At(Shown(), {0, 0}), Color32(blue));
  EXPECT_EQ(At(Shown(), {500, 900}), Color32(red));
}

}  // namespace
}  // namespace engine
