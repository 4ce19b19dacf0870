// One scene in several lights.
#include "engine/model/Models.h"
#include "game/spare/LightingSwitcher.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class Lighting : public UiTest {};

TEST_F(Lighting, GoesRound) {
  RegisterModels();
  Register<LightingSwitcher>();
  Load(R"({"name": "Picture", "ShapePicture": {}},
                  {"name": "Candles"}, {"name": "Neon"},
                  {"name": "Lights", "LightingSwitcher": {"picture": "Picture", "startingIndex": 2, "treatments": [
                    {"background": "#FF0000", "lamp": [1, 0, 0], "lightingObject": "Candles"},
                    {"background": "#00FF00", "lamp": [0, 1, 0]},
                    {"background": "#0000FF", "lamp": [0, 0, 1], "lightingObject": "Neon"}]}})");
  const auto seen = [&] {
    const auto& picture = Get<ShapePicture>("Picture");
    return std::tuple(picture.lamp, picture.background, World::Find("Candles")->active(),
                      World::Find("Neon")->active());
  };
  Frame();
  EXPECT_EQ(seen(), std::tuple(Vector3(0, 0, 1), Color(0, 0, 1, 1), false, true));
  Get<LightingSwitcher>("Lights").CycleTreatments();
  EXPECT_EQ(seen(), std::tuple(Vector3(1, 0, 0), Color(1, 0, 0, 1), true, false));
  Get<LightingSwitcher>("Lights").CycleTreatments();
  EXPECT_EQ(seen(), std::tuple(Vector3(0, 1, 0), Color(0, 1, 0, 1), false, false));
}

TEST_F(Lighting, EachHasItsEyeAndTurnsTheSun) {
  RegisterModels();
  Register<LightingSwitcher>();
  Load(R"({"name": "Picture", "ShapePicture": {}}, {"name": "Sun"},
                  {"name": "Front"}, {"name": "Side", "rotation": [0, 90, 0]},
                  {"name": "Lights", "LightingSwitcher": {"picture": "Picture", "sunTransform": "Sun", "treatments": [
                    {"camera": "Front", "sunEulerAngles": [90, 0, 0]},
                    {"camera": "Side", "sunEulerAngles": [0, 90, 0]}]}})");
  const auto expect = [&](const char* eye, const char* other, Vector3 lamp) {
    const auto& picture = Get<ShapePicture>("Picture");
    EXPECT_EQ(&picture.eye->object(), World::Find(eye));
    EXPECT_TRUE(World::Find(eye)->active());
    EXPECT_FALSE(World::Find(other)->active());
    EXPECT_NEAR(glm::distance(picture.lamp, lamp), 0, 1e-5f) << eye;
  };
  Frame();
  expect("Front", "Side", {0, 1, 0});
  Get<LightingSwitcher>("Lights").CycleTreatments();
  expect("Side", "Front", {0, 0, -1});
}

}  // namespace
