#include "engine/scene/Animator.h"

#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class Lamp : public Component {
 public:
  Color tint;
  float glow = 5;
  int written = 0;
  std::string heard, found;  // found: the state of its animation when it was enabled

  void Hear(std::string word) { heard += word; }
  void OnFieldsWritten() override { ++written; }
  void OnEnabled() override {
    if (auto* animator = object().GetBelow<Animator>()) found = Concat(animator->state(), ' ', tint.a);
  }

  HANDLERS(Hear)
  FIELDS(tint, glow)
};

class Animating : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Clock::Use(&clock);
    RegisterScene();
    Register<Lamp>();
    Content::AddFile("assets/Test.json", R"({"type": "Animation",
      "states": [
        {"name": "Rest", "tracks": [{"field": "Lamp.tint.a", "curve": [[0, 0.5]]}]},
        {"name": "In", "next": "Breathe", "tracks": [
          {"field": "Part/RectTransform.offset.y", "curve": [[0, -60], [1, 0]], "relative": true},
          {"field": "Lamp.glow", "curve": [[0, 0], [1, 1]]}],
         "events": [{"time": 0.55, "call": "Hear", "argument": "half"}]},
        {"name": "Breathe", "loop": true, "tracks": [{"field": "Transform.scale", "curve": [[0, 1], [0.4, 2]]}],
         "events": [{"time": 0, "call": "Hear", "argument": "."}]},
        {"name": "Drift", "loop": true, "rate": 5, "tracks": [
          {"field": "Lamp.glow", "curve": [[0, 0], [100, 100]]}]}],
      "triggers": [{"name": "Play", "state": "In"}]})");
    Content::AddFile("scenes/Test.json",
                     R"({"objects": [{"name": "A", "Lamp": {}, "Animator": {"animation": "Test"},
      "children": [{"name": "Part", "rect": {"offset": [3, 100]}}]}]})");
    World::LoadNow("Test");
    lamp = World::Find<Lamp>();
    animator = World::Find<Animator>();
    EXPECT_EQ(Log::Lines().size(), 0u);
  }
  void TearDown() override { Statics::Reset(); }

  void Frame(double seconds) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    World::RunFrame();
  }

  float PartHeight() { return World::Find("A/Part")->transform().Position().y; }

  SteppedClock clock;
  Lamp* lamp = nullptr;
  Animator* animator = nullptr;
};

TEST_F(Animating, IsInItsFirstStateAtOnceOnEveryActivation) {
  EXPECT_EQ(animator->state(), "Rest");
  EXPECT_EQ(lamp->tint.a, 0.5f);
  animator->Fire("Play");
  Frame(0.1);
  animator->object().SetActive(false);
  animator->object().SetActive(true);
  EXPECT_EQ(animator->state(), "Rest");
  EXPECT_EQ(lamp->glow, 5) << "fields of the other state have their authored values again";
  EXPECT_EQ(PartHeight(), 100);
  EXPECT_EQ(lamp->found, "Rest 0.5") << "components before the animator find that state, too";
}

TEST_F(Animating, StandsAtItsBeginningForAsLongAsItIsDelayed) {
  animator->animation->states.front().tracks.front().curve = Curve::Linear(0, 0, 1, 1);
  animator->delay = 0.2f;
  animator->object().SetActive(false);
  animator->object().SetActive(true);
  for (int i = 0; i < 3; ++i) Frame(0.1);
  EXPECT_EQ(lamp->tint.a, 0);
  Frame(0.1);
  EXPECT_NEAR(lamp->tint.a, 0.1, 1e-5);
  animator->Play("In");
  Frame(0.1);
  Frame(0.1);
  EXPECT_NEAR(lamp->glow, 0.1, 1e-5) << "only the first state is delayed";
}

TEST_F(Animating, StopsWhereItIsUntilSomethingIsPlayed) {
  animator->Play("In");
  for (int i = 0; i < 4; ++i) Frame(0.1);
  animator->Stop();
  EXPECT_NEAR(animator->normalizedTime(), 0.3f, 0.001f);
  lamp->glow = 7;
  for (int i = 0; i < 9; ++i) Frame(0.1);
  EXPECT_NEAR(animator->normalizedTime(), 0.3f, 0.001f);
  EXPECT_EQ(lamp->glow, 7) << "other code can set the fields meanwhile";
  EXPECT_EQ(lamp->heard, "");
  animator->Play("In");
  for (int i = 0; i < 6; ++i) Frame(0.1);
  EXPECT_NEAR(lamp->glow, 0.5f, 0.001f);
}

TEST_F(Animating, PlaysAClipWithItsEventsAndWhatFollows) {
  animator->Fire("Play");
  EXPECT_EQ(PartHeight(), 40) << "the beginning of the state is visible at once";
  Frame(0.1);
  EXPECT_EQ(animator->normalizedTime(), 0) << "the first frame shows the beginning";
  for (int i = 0; i < 5; ++i) Frame(0.1);
  EXPECT_NEAR(PartHeight(), 70, 0.01f);
  EXPECT_NEAR(lamp->glow, 0.5f, 0.001f);
  EXPECT_EQ(lamp->heard, "");
  Frame(0.1);
  EXPECT_EQ(lamp->heard, "half");
  animator->Play("In");
  EXPECT_EQ(animator->normalizedTime(), 0) << "playing the current state starts it again";

  for (int i = 0; i < 11; ++i) Frame(0.1);
  EXPECT_EQ(animator->state(), "Breathe");
  EXPECT_EQ(lamp->tint.a, 1) << "fields of earlier states return to their authored values";
  for (int i = 0; i < 10; ++i) Frame(0.1);
  EXPECT_EQ(lamp->heard, "halfhalf...") << "a looping state calls its events in every round";
}

TEST_F(Animating, SlowMotionIsWrittenNoOftenerThanItNeeds) {
  animator->Play("Drift");
  Frame(0.05);
  std::vector<float> seen;
  for (int i = 0; i < 40; ++i) {
    Frame(0.05);
    if (seen.empty() || seen.back() != lamp->glow) seen.push_back(lamp->glow);
  }
  EXPECT_NEAR(static_cast<double>(seen.size()), 10, 1);
  EXPECT_NEAR(seen.back(), 2, 0.2f) << "the motion keeps its speed";
}

TEST_F(Animating, ANameThatThereIsNotChangesNothing) {
  animator->Play("Dance");
  animator->Fire("Music");
  EXPECT_EQ(animator->state(), "Rest");
  EXPECT_TRUE(Log::Has("A has no animation state \"Dance\""));
  EXPECT_TRUE(Log::Has("A has no animation trigger \"Music\""));
}

}  // namespace
}  // namespace engine
