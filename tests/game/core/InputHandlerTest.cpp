#include "game/core/InputHandler.h"

#include "game/core/RealTime.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class Taps : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    handler = World::Create("Board")->Add<InputHandler>();
    handler->onClick.Add([this](Vector2 at) { clicks.push_back(at); });
  }
  void Press(int finger, Vector2 at) { handler->OnPointerDown({.pointer = finger, .position = at}); }
  void Release(int finger, Vector2 at) { handler->OnPointerUp({.pointer = finger, .position = at}); }

  InputHandler* handler = nullptr;
  std::vector<Vector2> clicks;
};

TEST_F(Taps, AreShortAndHardlyMove) {
  handler->minTime = 0.15f;
  struct {
    float pixels;
    int frames;
    float frameTime;
    bool clicks;
  } cases[] = {{4, 1, 0.05f, true},     {6, 1, 0.05f, true},
               {6.1f, 1, 0.05f, false}, {4, 2, 0.1f, true},     // too long, but only two frames passed
               {4, 3, 0.1f, false},     {4, 10, 0.01f, true}};  // many frames, but short
  for (auto& c : cases) {
    clicks.clear();
    Press(0, {100, 100});
    for (int i = 0; i < c.frames; ++i) Frame(c.frameTime);
    Release(0, {100, 100 + c.pixels});
    EXPECT_EQ(clicks.size(), c.clicks ? 1u : 0u) << c.pixels << " pixels, " << c.frames << " frames";
    if (!clicks.empty()) EXPECT_EQ(clicks[0], Vector2(100, 100 + c.pixels));
  }
}

TEST_F(Taps, ATouchThatIsTakenAwayIsNone) {
  Press(0, {100, 100});
  handler->OnPointerUp({.position = {100, 100}, .taken = true});
  EXPECT_FALSE(handler->IsAnyDown());
  EXPECT_EQ(clicks.size(), 0u);
}

TEST_F(Taps, EachFingerIsFollowedOnItsOwn) {
  Press(1, {10, 10});
  Release(1, {10, 10});
  Press(2, {20, 20});
  Press(1, {30, 30});
  EXPECT_EQ(handler->FirstDownPointer()->pointerId, 1)
      << "the first finger ever seen, not the first one pressed";
  handler->OnDrag({.pointer = 2, .position = {25, 20}});
  EXPECT_EQ(handler->Position(2), Vector2(25, 20));
  EXPECT_EQ(handler->Position(3), Vector2(0));
  Release(1, {90, 90});
  EXPECT_FALSE(handler->IsDown(1));
  EXPECT_TRUE(handler->IsDown(2));

  handler->Clear();
  EXPECT_FALSE(handler->IsAnyDown());
  EXPECT_EQ(clicks.size(), 1u);
  Release(2, {20, 20});
  EXPECT_EQ(clicks.size(), 2u) << "the finger was lifted only now";
}

using RealTimes = UiTest;

TEST_F(RealTimes, CountAPauseOnlyWhereAskedTo) {
  RealTime::time();
  Clock::SetTimeScale(0);
  Frame(0.05f);
  EXPECT_NEAR(RealTime::deltaTime(), 0.05f, 1e-4f);
  World::TellPaused(true);
  clock.seconds += 10;
  World::TellPaused(false);
  EXPECT_EQ(RealTime::deltaTime(), 0);
  Frame(0.02f);
  EXPECT_NEAR(RealTime::deltaTime(), 0.02f, 1e-4f);
  EXPECT_NEAR(RealTime::deltaTimeIgnoreApplicationPause(), 10.02f, 1e-4f);
  EXPECT_NEAR(RealTime::time(), 10.07f, 1e-4f);
}

TEST_F(RealTimes, TheDateStandsStillWithinAFrame) {
  int64_t now = RealTime::frameDateTime();
  clock.seconds += 3;
  EXPECT_EQ(RealTime::frameDateTime(), now);
  Frame();
  EXPECT_GT(RealTime::frameDateTime(), now);

  World::Find("_RealTime")->Destroy();
  EXPECT_EQ(RealTime::deltaTime(), 0);
  EXPECT_FALSE(World::Find("_RealTime")) << "the application is ending";
}

}  // namespace
