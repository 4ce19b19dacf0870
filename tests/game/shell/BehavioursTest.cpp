#include "engine/app/Application.h"
#include "game/shell/AnimRandom.h"
#include "game/shell/DestroyParticleSystemAfterFinish.h"
#include "game/shell/Entrance.h"
#include "game/shell/FPSDisplay.h"
#include "game/shell/ParticleSystemHelper.h"
#include "game/shell/ResizeSpriteToFitScreen.h"
#include "game/shell/RocketDemo.h"
#include "game/shell/Rotating.h"
#include "game/shell/SpriteGroup.h"
#include "game/shell/TriggerAnimationEvery.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class Behaviours : public UiTest {
 protected:
  static void ExpectNear(Vector3 place, Vector3 wanted) {
    EXPECT_NEAR(glm::distance(place, wanted), 0, 1e-4f) << place.x << " " << place.y << " " << place.z;
  }
};

TEST_F(Behaviours, AnEffectGoesWhenItIsOverOrSwitchedOff) {
  for (bool switchedOff : {false, true}) {
    Ref<Object> effect = World::Create("Effect");
    auto* particles = effect->Add<ParticleSystem>();
    particles->duration = 0.05f;
    particles->lifetime = 0.1f;
    effect->Add<DestroyParticleSystemAfterFinish>();
    for (int i = 0; i < 3; ++i) Frame(0.02f);
    ASSERT_TRUE(effect);
    if (switchedOff) {
      effect->SetActive(false);
    } else {
      for (int i = 0; i < 10; ++i) Frame(0.02f);
    }
    EXPECT_FALSE(effect) << switchedOff;
  }
}

TEST_F(Behaviours, EmissionIsSwitchedAsFarAsParticlesReach) {
  auto add = [](Object* parent) { return World::Create("P", parent)->Add<ParticleSystem>(); };
  auto* top = add(nullptr);
  auto* child = add(&top->object());
  auto* cutOff = add(World::Create("Plain", &top->object()));
  ParticleSystemHelper::SetEmmisionActiveRecursive(top, false);
  EXPECT_FALSE(top->emits || child->emits);
  EXPECT_TRUE(cutOff->emits);
}

TEST_F(Behaviours, WhatStandsOnAScreenComesInOneAfterTheOther) {
  Register<Animation>();
  Register<Animator>();
  Register<Entrance>();
  Content::AddFile("assets/Drive.json",
                   R"({"type": "Animation", "states": [{"name": "Drive", "duration": 1}]})");
  Load(R"({"name": "Screen", "Entrance": {"after": "Car", "apart": 0.1}, "children": [
            {"name": "A"}, {"name": "Spare", "active": false}, {"name": "B"}]},
          {"name": "Car", "Animator": {"animation": "Drive"}})");
  auto seen = [] {
    std::string names;
    for (Object* child : World::Find("Screen")->children()) names += child->activeSelf() ? child->name : "";
    return names;
  };
  Frames(0.9f);
  EXPECT_EQ(seen(), "") << "the car is still on its way";
  Frames(0.15f);
  EXPECT_EQ(seen(), "A");
  Frames(0.1f);
  EXPECT_EQ(seen(), "AB");

  Object* screen = World::Find("Screen");
  screen->SetActive(false);
  screen->SetActive(true);
  EXPECT_EQ(seen(), "");
  screen->SetActive(false);
  EXPECT_EQ(seen(), "AB") << "whoever copies or measures the screen finds all of it";

  screen->SetActive(true);
  screen->Get<Entrance>()->LeaveOut(*screen->Find("A"));
  Frames(0.3f);
  EXPECT_EQ(seen(), "B") << "what is hidden before its turn stays so";
}

TEST_F(Behaviours, AnAnimationIsPlayedAgainAfterEachPause) {
  Register<Animation>();
  Register<Animator>();
  Register<TriggerAnimationEvery>();
  Content::AddFile("assets/Wink.json",
                   R"({"type": "Animation", "states": [{"name": "Rest"}, {"name": "Wink"}]})");
  Load(R"({"name": "Face", "Animator": {"animation": "Wink"},
           "TriggerAnimationEvery": {"fromTime": 2, "toTime": 2, "animationWait": 1, "animator": "Face",
                                     "stateToPlay": "Wink"}})");
  auto& animator = Get<Animator>("Face");
  Clock::SetTimeScale(5);  // half a second a frame
  std::vector<int> played;
  for (int frame = 1; frame <= 22; ++frame) {
    animator.Play("Rest");
    Frame(0.1f);
    if (animator.state() == "Wink") played.push_back(frame);
  }
  EXPECT_EQ(played, (std::vector{6, 14, 22})) << "each wait ends once its time has been passed, not reached";
}

TEST_F(Behaviours, ThePictureRateIsAMeanOverSomeFrames) {
  Object* object = World::Create("Rate", nullptr, true);
  auto* display = object->Add<FPSDisplay>();
  display->label = object->Add<Label>();
  display->iterationsBeforeDisplay = 0;  // counts as one
  display->targetFrameRate = 30;
  Frame(0.02f);
  EXPECT_EQ(display->label->text, "");
  Frame(0.1f);
  EXPECT_EQ(display->label->text, "50");
  EXPECT_EQ(Application::frameRate(), 30);
  Frame(0.05f);
  EXPECT_EQ(display->label->text, "10");
  display->iterationsBeforeDisplay = 2;
  Frame(0.025f);
  Frame();
  EXPECT_EQ(display->label->text, "30");
}

TEST_F(Behaviours, ASpriteIsStretchedOverTheMainCamerasView) {
  Sprite sprite;
  sprite.rect = {0, 0, 2, 4};
  Object* object = World::Create("Sky");
  object->Add<SpriteRenderer>()->sprite = &sprite;
  object->transform().SetLocalScale(Vector3(7));
  auto* resize = object->Add<ResizeSpriteToFitScreen>();
  EXPECT_EQ(object->transform().scale, Vector3(1)) << "there is no camera";
  World::Create("Camera")->Add<Camera>()->height = 10;
  resize->ResizeSpriteToScreen();
  ExpectNear(object->transform().scale, {2.8125f, 2.5f, 0});
}

TEST_F(Behaviours, ThingsTurn) {
  auto* turning = World::Create("Plate")->Add<RotateY>();
  turning->transform().SetLocalEuler({0, 10, 0});
  Clock::SetTimeScale(100);
  Frame(0.1f);
  EXPECT_NEAR(ToEuler(turning->transform().Rotation()).y, 20, 0.01f);

  Object* leaf = World::Create("Leaf");
  leaf->SetActive(false);
  auto* random = leaf->Add<RandomRotateOnEnable>();
  random->rotationAxis = {0, 0, 5};
  random->minRotation = 30;
  random->maxRotation = 40;
  leaf->SetActive(true);
  float angle = ToEuler(leaf->transform().Rotation()).z;
  EXPECT_GE(angle, 29.99f);
  EXPECT_LE(angle, 40.01f);
}

TEST_F(Behaviours, AnAnimationFadesAGroupOfSprites) {
  auto* sprite = World::Create("Sprite")->Add<SpriteRenderer>();
  sprite->color = {0.2f, 0.3f, 0.4f, 1};
  auto* group = World::Create("Group")->Add<SpriteGroup>();
  group->sprites = {nullptr, sprite};
  group->alphaValue = 0.5f;
  group->OnAnimated();
  EXPECT_EQ(sprite->color, (Color{0.2f, 0.3f, 0.4f, 0.5f}));
}

TEST_F(Behaviours, ARocketsWayTouchesBothCircles) {
  auto even = RocketDemo::FindOuterTangents({{0, 0, 0}, 1}, {{4, 0, 0}, 1});
  EXPECT_EQ(even.betaRad, 0);
  ExpectNear(even.c1Tan1 + even.c2Tan1, {4, 2, 0});
  ExpectNear(even.c1Tan2 + even.c2Tan2, {4, -2, 0});

  RocketDemo::Circle large{{1, 2, 0}, 3}, small{{9, -4, 0}, 1};
  for (auto& t : {RocketDemo::FindOuterTangents(large, small), RocketDemo::FindOuterTangents(small, large)}) {
    EXPECT_EQ(t.c1.radius, 1) << "the smaller one first";
    EXPECT_NEAR(glm::dot(t.c2Tan1 - t.c1Tan1, t.c1Tan1 - (t.c1Tan1.x > 5 ? small : large).position), 0,
                1e-3f);
    EXPECT_NEAR(glm::dot(t.c2Tan2 - t.c1Tan2, t.c1Tan2 - (t.c1Tan2.x > 5 ? small : large).position), 0,
                1e-3f);
  }
}

TEST_F(Behaviours, ChanceForLooksLeavesTheGamesAlone) {
  Random::Game().Seed(5);
  Random same(5);
  for (int i = 0; i < 100; ++i) {
    int drawn = AnimRandom::Range(0, 3);
    EXPECT_TRUE(drawn >= 0 && drawn < 3);
  }
  EXPECT_EQ(AnimRandom::Range(5, 5), 5);
  EXPECT_EQ(Random::Game().Next(), same.Next());
}

}  // namespace
