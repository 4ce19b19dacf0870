#include "engine/draw/Toning.h"

#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

class ToningTest : public DrawTest {};

Color32 Grey(int part) {
  auto p = static_cast<uint8_t>(part);
  return {p, p, p};
}

TEST_F(ToningTest, TurnsFadesAndBrightensColoursInOneDraw) {
  struct {
    const char* what;
    Toning tone;
    Color color;
    Color32 expected;
  } cases[] = {
      {"neutral", {}, {0.4f, 0.8f, 0.2f, 1}, {102, 204, 51}},
      {"a third of the way round", {.hue = 120}, red, {0, 255, 0}},
      {"backwards", {.hue = -120}, red, {0, 0, 255}},
      {"without colour", {.saturation = 0}, red, Grey(85)},
      {"dark", {.brightness = 0}, red, Grey(0)},
      {"grey, brighter", {.brightness = 1.5f}, {0.4f, 0.4f, 0.4f, 1}, Grey(179)},
      {"a full red gets lighter", {.brightness = 2}, red, {255, 85, 85}},
      {"what is thin stays thin", {.brightness = 2}, {1, 1, 1, 0.5f}, Grey(128)},
  };
  for (int i = 0; auto& c : cases) {
    Plate* plate = Show({0, 0, 100, 100}, c.color);
    plate->transform().SetLocalPosition({-500 + 110 * i++, 0, 0});
    plate->tone = c.tone;
  }
  Picture picture = Draw();
  for (int i = 0; auto& c : cases) {
    Color32 seen = At(picture, {-450 + 110 * i++, 50});
    auto apart = [](int a, int b) { return std::abs(a - b); };
    int most =
        std::max({apart(seen.r, c.expected.r), apart(seen.g, c.expected.g), apart(seen.b, c.expected.b)});
    EXPECT_LE(most, 3) << c.what << ": " << seen;
  }
  EXPECT_EQ(renderer->counts().drawCalls, 1);
}

TEST_F(ToningTest, AGlowOnlyAddsLight) {
  Show({-540, -960, 1080, 1920}, {0.5f, 0.5f, 0.5f, 1});
  Plate* glowing = Show({-100, -100, 200, 200}, {0.25f, 0, 0, 1});
  glowing->tone.glow = 1;
  Color32 seen = At(Draw(), {0, 0});
  EXPECT_NEAR(seen.r, 192, 2);
  EXPECT_NEAR(seen.g, 128, 1);
  EXPECT_EQ(renderer->counts().drawCalls, 1);
}

TEST_F(ToningTest, IsSetByNameToo) {
  Plate* plain = Show({-500, 0, 100, 100}, {0.25f, 0.25f, 0.25f, 1});
  Plate* named = Show({-300, 0, 100, 100}, plain->color);
  named->SetFloat("_ColorHSV_Brightness_1", 1.5f);
  Draw();
  EXPECT_EQ(renderer->counts().drawCalls, 1) << "it needs no material of its own";

  Material bright;
  bright.SetFloat("_ColorHSV_Brightness_1", 1.5f);
  Plate* shared = Show({0, 0, 100, 100}, plain->color);
  shared->material = &bright;
  Picture picture = Draw();
  EXPECT_EQ(At(picture, {-450, 50}), Grey(64));
  EXPECT_GT(At(picture, {-250, 50}).r, 95);
  EXPECT_EQ(At(picture, {-250, 50}), At(picture, {50, 50}));
}

}  // namespace
}  // namespace engine
