#include "engine/draw/View.h"

#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Draw.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

void ExpectNear(Vector3 a, Vector3 b) {
  EXPECT_LT(glm::length(a - b), 0.05f) << a.x << ' ' << a.y << ' ' << a.z;
}

TEST(ViewTest, AWorldWithoutACameraIsSeenUprightFromItsMiddle) {
  ExpectNear(Camera::Main().ToScreen({0, 0, 0}), {540, 960, 0});
  ExpectNear(Camera::Main().ToScreen({-540, 960, 5}), {0, 1920, 5});
}

TEST(ViewTest, ScreenAndWorldAnswerEachOther) {
  auto* camera = World::Create("Camera")->Add<Camera>();
  camera->transform().SetLocalPosition({30, -200, -700});
  camera->transform().SetLocalEuler({20, 10, 5});
  for (bool perspective : {false, true}) {
    camera->perspective = perspective;
    View view = Camera::Main();
    Vector3 place{100, 50, 20}, ahead = camera->transform().ToWorld({0, 0, 300});
    ExpectNear(view.ToWorld(view.ToScreen(place)), place);
    ExpectNear(view.ToScreen(ahead), {540, 960, 300});
    EXPECT_GT(view.ToScreen(camera->transform().ToWorld({10, 20, 300})).y, 960);
  }
  Statics::Reset();
}

// A taller or wider screen shows more, and nothing larger or smaller.
TEST(ViewTest, AnotherScreenShowsMoreOfTheSame) {
  struct {
    Vector2 window, screen;
  } cases[] = {{{270, 480}, {1080, 1920}},   {{800, 1780}, {1080, 2400}}, {{1200, 1600}, {1440, 1920}},
               {{1920, 1080}, {1440, 1920}}, {{100, 900}, {1080, 2400}},  {{600, 1000}, {1152, 1920}},
               {{0, 1000}, {1152, 1920}}};  // no window: it stays
  auto* camera = World::Create("Camera")->Add<Camera>();
  camera->transform().SetLocalPosition({0, 0, -1000});
  for (auto& [window, screen] : cases) {
    Screen::FitInto(window);
    EXPECT_EQ(Screen::Size(), screen) << window.x << ' ' << window.y;
    Vector2 middle = screen / 2.0f;
    for (bool perspective : {false, true}) {
      camera->perspective = perspective;
      float away = perspective ? 100 / (1000 * std::tan(glm::radians(30.0f))) * 960 : 100;
      ExpectNear(Camera::Main().ToScreen({100, -100, 0}), {middle.x + away, middle.y - away, 1000});
    }
  }
  Statics::Reset();
}

}  // namespace
}  // namespace engine
