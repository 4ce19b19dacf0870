// The hand that shows what to do, the prompt that waits for a tap, and what pops up and shines around them.
#include "engine/draw/ParticleSystem.h"
#include "game/shell/CurrencyPrefabAnimation.h"
#include "game/shell/TutorialHandController.h"
#include "game/shell/UIQvParticleCreator.h"
#include "game/shell/UIWaitForTap.h"
#include "tests/game/shell/ShellTest.h"

namespace {

class Prompts : public ShellTest {
 protected:
  TutorialHandController& LoadHand() {
    Load(R"({"name": "Shop", "Group": {}},
            {"name": "Tutorial", "active": false,
             "TutorialHandController": {"widgetsToHide": ["Shop"], "handContainer": "Tutorial/Hand",
                                        "trail": "Tutorial/Hand", "handAlpha": "Tutorial/Hand"},
             "children": [{"name": "Hand", "Group": {}, "Trail": {}}]})");
    return Get<TutorialHandController>("Tutorial");
  }
};

TEST_F(Prompts, TheHandComesInGlidesRestsAndBeginsAgain) {
  auto& hand = LoadHand();
  hand.Show({.startLocalPosition = {1, 0, 0},
             .endLocalPosition = {3, 0, 0},
             .repeat = true,
             .settings = {.scaleInDuration = 0.4f,
                          .delayAfterScale = 0.2f,
                          .moveDuration = 0.4f,
                          .waitOnDestination = 0.2f,
                          .toAlphaMove = 0.5f}});
  Object* shown = World::Find("Tutorial/Hand");
  EXPECT_FALSE(World::Find("Shop")->active());
  struct {
    float until, place, scale, alpha;
    bool hasTrail;
  } moments[] = {{0, 1, 2, 0, false},       {0.2f, 1, 1.5f, 0.5f, false}, {0.5f, 1, 1, 1, false},
                 {0.8f, 2, 1, 0.75f, true}, {1.1f, 3, 1, 0.5f, true},     {1.45f, 1, 1.4f, 0.6f, false}};
  float time = 0;
  for (auto& moment : moments) {
    Frames(moment.until - time);
    time = moment.until;
    EXPECT_NEAR(shown->transform().position.x, moment.place, 0.15f) << time;
    EXPECT_NEAR(shown->transform().scale.x, moment.scale, 0.08f) << time;
    EXPECT_NEAR(shown->Get<Group>()->alpha, moment.alpha, 0.08f) << time;
    EXPECT_EQ(shown->Get<Trail>()->visible, moment.hasTrail) << time;
  }
  hand.Hide();
  Frames(0.1f);
  EXPECT_FALSE(World::Find("Tutorial")->active());
  EXPECT_FALSE(World::Find("Shop")->active()) << "the widgets that the hand has hidden stay hidden";
}

TEST_F(Prompts, AHandWithoutAnyMotionPointsAndWaits) {
  auto& hand = LoadHand();
  TutorialHandController::InitArguments still{.repeat = true, .settings = {.scaleInDuration = 0}};
  hand.Show(still);
  Frames(0.1f);
  EXPECT_TRUE(World::Find("Tutorial/Hand")->active());
  still.repeat = false;
  hand.Show(still);
  Frames(0.1f);
  EXPECT_FALSE(World::Find("Tutorial")->active());
}

TEST_F(Prompts, OneTapIsHeardForEachWait) {
  Load(R"({"name": "Prompt", "UIWaitForTap": {"tapContainer": "Prompt/Text"},
           "children": [{"name": "Text", "active": false}]})");
  auto& prompt = Get<UIWaitForTap>("Prompt");
  Object* text = World::Find("Prompt/Text");
  int heard = 0;
  auto tap = [&] { prompt.ButtonCallback_OnTap(); };
  tap();
  EXPECT_TRUE(prompt.object().active()) << "it isn't waiting for a tap yet";

  for (int round = 0; round < 2; ++round) {
    Steps wait = prompt.DoWaitForTap();
    EXPECT_TRUE(wait.Advance(0));
    EXPECT_TRUE(text->active());
    tap();
    EXPECT_FALSE(text->active());
    EXPECT_FALSE(wait.Advance(0));
  }
  prompt.OnTap([&] { ++heard; });
  tap();
  tap();
  EXPECT_EQ(heard, 1);
  prompt.OnTap([&] { ++heard; });
  prompt.Hide();
  tap();
  EXPECT_EQ(heard, 1);
}

TEST_F(Prompts, ATilePopsUpAfterItsDelay) {
  Load(R"({"name": "Tile", "Group": {}, "scale": [1, 1, 7],
           "CurrencyPrefabAnimation": {"canvasGroup": "Tile", "targetTransform": "Tile", "duration": 0.2,
                                       "scaleCurve": [[0, 0.5, 0.5], [1, 1, 0.5]], "scaler": {"scaleZ": false}}})");
  auto& animation = Get<CurrencyPrefabAnimation>("Tile");
  auto& tile = animation.transform();
  int ended = 0;
  animation.Play(0.1f, [&] { ++ended; });
  Frames(0.09f);
  EXPECT_EQ(tile.scale, Vector3(0.5f, 0.5f, 7));
  Frames(0.12f);
  EXPECT_NEAR(tile.scale.x, 0.75f, 0.05f);
  EXPECT_NEAR(Get<Group>("Tile").alpha, 0.5f, 0.1f);
  animation.Play(0, [&] { ++ended; });
  Frame();
  EXPECT_EQ(tile.scale.x, 0.5f) << "from its beginning";
  Frames(0.3f);
  EXPECT_EQ(tile.scale.x, 1);
  EXPECT_EQ(ended, 1);

  animation.duration = 0;
  animation.Play(0, [&] { ++ended; });
  Frame();
  EXPECT_EQ(ended, 2);
  EXPECT_EQ(tile.scale.x, 0.5f);
}

TEST_F(Prompts, EffectsStartWhereTheyAreAskedForAndStayUntilClearedAway) {
  Load(R"({"name": "Panel", "position": [10, 0, 0], "scale": [2, 2, 2]},
          {"name": "Star", "position": [4, 6, 0]},
          {"name": "Spark", "active": false, "position": [0, 8, 0], "rotation": [0, 0, 90], "ParticleSystem": {}})");
  UIQvParticleCreator effects;
  Object *panel = World::Find("Panel"), *spark = World::Find("Spark");
  effects.settings = {{"Shine", spark, &panel->transform()},
                      {"Shine", nullptr, nullptr},
                      {"Burst", spark, &panel->transform(), true}};
  auto& star = World::Find("Star")->transform();
  effects.CreateAndRunParticles("Shine", nullptr);
  effects.CreateAndRunParticles("Shine", &star);
  effects.CreateAndRunParticles("Burst", nullptr);
  effects.CreateAndRunParticles("Burst", &star);
  effects.CreateAndRunParticles("Nothing", &star);
  const Vector3 places[] = {{10, 0, 0}, {4, 6, 0}, {0, 8, 0}, {4, 6, 0}};
  ASSERT_EQ(panel->children().size(), 4u);
  for (size_t i = 0; i < 4; ++i) {
    Object* effect = panel->children()[i];
    EXPECT_NEAR(glm::distance(effect->transform().Position(), places[i]), 0, 1e-4f) << i;
    EXPECT_NEAR(ToEuler(effect->transform().Rotation()).z, i < 2 ? 0 : 90, 0.01f) << i;
    EXPECT_TRUE(effect->Get<ParticleSystem>()->IsAlive());
  }
  panel->children()[1]->Destroy();
  effects.DestroyCreatedObjects();
  EXPECT_TRUE(panel->children().empty());
}

}  // namespace
