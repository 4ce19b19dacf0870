#include "game/shell/DestroyParticleSystemAfterFinish.h"
#include "game/shell/Entrance.h"
#include "game/shell/ParticleSystemHelper.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class Behaviours : public UiTest {};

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
  EXPECT_EQ(seen(), "AB") << "all children are on again, for code that copies or measures the screen";

  screen->SetActive(true);
  screen->Get<Entrance>()->LeaveOut(*screen->Find("A"));
  Frames(0.3f);
  EXPECT_EQ(seen(), "B") << "a child that is hidden before its turn stays hidden";
}

}  // namespace
