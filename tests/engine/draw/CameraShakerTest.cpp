#include "engine/draw/CameraShaker.h"

#include "engine/base/Clock.h"
#include "engine/draw/Camera.h"
#include "tests/engine/draw/DrawTest.h"
#include "tests/support/PassFrame.h"

namespace engine {
namespace {

class CameraShakerTest : public DrawTest {
 protected:
  SteppedClock clock;
  CameraShaker* shaker = nullptr;

  CameraShakerTest() {
    Clock::Use(&clock);
    World::Create("Camera")->Add<Camera>();
    Object* board = World::Create("Board");
    board->transform().SetLocalScale(Vector3(110));  // a cell
    shaker = board->Add<CameraShaker>();
    Show({-540, -960, 540, 1920}, red);
    Show({0, -960, 540, 1920}, green);
  }
  void Frame(float time = 1.0f / 60) { PassFrame(clock, time); }
  static float Offset() {  // horizontal, in units of the world
    View still = Camera::Main(), shaken = CameraShaker::Shaken(still);
    return (shaken.ToScreen({0, 0, 0}) - still.ToScreen({0, 0, 0})).x;
  }
};

TEST_F(CameraShakerTest, ThePictureShakesByPartsOfACellAndThenStandsAsBefore) {
  Frame();
  Picture before = Draw();
  View still = Camera::Main();
  shaker->Start({.magnitude = 0.2f,
                 .roughness = 12,
                 .fadeInTime = 0.05f,
                 .fadeOutTime = 0.3f,
                 .posInfluence = {1, 1, 0}});
  float least = 0, most = 0;
  for (int i = 0; i < 20; ++i) {
    Frame();
    least = std::min(least, Offset());
    most = std::max(most, Offset());
    EXPECT_EQ(Camera::Main(), still) << "the camera itself doesn't move, so touches hit what they aim at";
  }
  EXPECT_LT(least, -4) << "to both sides";
  EXPECT_GT(most, 4);
  EXPECT_GE(least, -22.01f);
  EXPECT_LE(most, 22.01f);
  for (int i = 0; i < 3; ++i) Frame();
  EXPECT_EQ(CameraShaker::Shaken(still), still);
  EXPECT_EQ(Draw().pixels, before.pixels);
}

TEST_F(CameraShakerTest, EndsWithItsBoardAndShowsNoEdge) {
  Screen::FitInto({1080, 2400});  // no scenery lies beyond
  Plate* scenery = Show({-720, -1200, 1440, 2400}, white);
  scenery->order = 1;
  shaker->Start({.magnitude = 1, .roughness = 12, .fadeOutTime = 10, .posInfluence = {0, 1, 0}});
  Frame();
  for (int i = 0; i < 5; ++i) {
    Frame();
    Picture picture = Draw();
    for (int y : {0, height - 1}) EXPECT_EQ(picture.At(width / 2, y), Color32(white)) << i;
  }
  EXPECT_NE(CameraShaker::Shaken(Camera::Main()), Camera::Main());
  shaker->object().SetActive(false);
  EXPECT_EQ(CameraShaker::Shaken(Camera::Main()), Camera::Main());
}

}  // namespace
}  // namespace engine
