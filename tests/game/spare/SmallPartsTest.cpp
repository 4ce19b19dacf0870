#include "engine/app/Application.h"
#include "game/match3/rendering/BoardView.h"
#include "game/sdk/Sdk.h"
#include "game/spare/AnimRandom.h"
#include "game/spare/CameraLookAt.h"
#include "game/spare/ConveyorBeltSegment.h"
#include "game/spare/FPSDisplay.h"
#include "game/spare/GameConfig.h"
#include "game/spare/PlayFabManager.h"
#include "game/spare/PluginCallbackManager.h"
#include "game/spare/QvSetSortingLayer.h"
#include "game/spare/ResizeSpriteToFitScreen.h"
#include "game/spare/RocketDemo.h"
#include "game/spare/Rotating.h"
#include "game/spare/ScreenMessage.h"
#include "game/spare/SlotColorSlateBehaviour.h"
#include "game/spare/SpareParts.h"
#include "game/spare/SpriteGroup.h"
#include "game/spare/TriggerAnimationEvery.h"
#include "game/spare/WinScreenAnimation.h"
#include "tests/game/shell/ShellTest.h"

namespace {

using namespace Orvane::Utils;
using QvMatch3::SlotColorSlateBehaviour;

class SmallParts : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    RegisterSdk();
    RegisterSpareParts();
  }

  static void ExpectNear(Vector3 place, Vector3 wanted) {
    EXPECT_NEAR(glm::distance(place, wanted), 0, 1e-4f) << place.x << " " << place.y << " " << place.z;
  }
};

TEST_F(SmallParts, AnAnimationIsPlayedAgainAfterEachPause) {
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

TEST_F(SmallParts, ThePictureRateIsAMeanOverSomeFrames) {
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

TEST_F(SmallParts, ASpriteIsStretchedOverTheMainCamerasView) {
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

TEST_F(SmallParts, ThingsTurn) {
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

TEST_F(SmallParts, AnAnimationFadesAGroupOfSprites) {
  auto* sprite = World::Create("Sprite")->Add<SpriteRenderer>();
  sprite->color = {0.2f, 0.3f, 0.4f, 1};
  auto* group = World::Create("Group")->Add<SpriteGroup>();
  group->sprites = {nullptr, sprite};
  group->alphaValue = 0.5f;
  group->OnAnimated();
  EXPECT_EQ(sprite->color, (Color{0.2f, 0.3f, 0.4f, 0.5f}));
}

TEST_F(SmallParts, ARocketsWayTouchesBothCircles) {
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

TEST_F(SmallParts, ChanceForLooksLeavesTheGamesAlone) {
  Random::Game().Seed(5);
  Random same(5);
  for (int i = 0; i < 100; ++i) {
    int drawn = AnimRandom::Range(0, 3);
    EXPECT_TRUE(drawn >= 0 && drawn < 3);
  }
  EXPECT_EQ(AnimRandom::Range(5, 5), 5);
  EXPECT_EQ(Random::Game().Next(), same.Next());
}

TEST_F(SmallParts, AnEyeFollowsWhatItLooksAt) {
  Transform& eye = World::Create("Eye")->transform();
  Transform& seen = World::Create("Seen")->transform();
  eye.SetPosition({1, 2, 3});
  eye.object().Add<CameraLookAt>()->lookAt = &seen;
  for (const Vector3 place : {Vector3(0), Vector3(5, 2, 3), Vector3(1, 9, 2)}) {
    seen.SetPosition(place);
    Frame();
    const Vector3 way = glm::normalize(place - eye.Position());
    EXPECT_LT(glm::distance(eye.Rotation() * Vector3(0, 0, 1), way), 1e-5f);
    EXPECT_NEAR((eye.Rotation() * Vector3(1, 0, 0)).y, 0, 1e-5f) << "it stands upright";
  }
}

TEST_F(SmallParts, ASlateShowsThePictureOfThatName) {
  auto& slate = *World::Create("Slate")->Add<SlotColorSlateBehaviour>();
  for (const char* name : {"plain", "brass"})
    slate.sprites.push_back({name, World::Create(name)->Add<SpriteRenderer>()});
  slate.sprites.push_back({"missing", nullptr});
  const QvMatch3::SlotColorSlate named(2, "brass");
  slate.Show({.component = &named}, *World::Create("Board")->Add<QvMatch3::BoardView>());
  EXPECT_FALSE(slate.sprites[0].sprite->object().active());
  EXPECT_TRUE(slate.sprites[1].sprite->object().active());
}

TEST_F(SmallParts, ABannerGoesWhenItsAnimationEnds) {
  Content::AddFile("assets/Cross.json", R"({"type": "Animation", "states": [{"name": "Away"},
    {"name": "Cross", "duration": 0.5, "events": [{"time": 0.4, "call": "OnAnimationEnd"}]}],
    "triggers": [{"name": "Play", "state": "Cross"}]})");
  Load(R"({"name": "Banner", "active": false, "ScreenMessagePanel": {"message": "Banner/Line"}, "children": [
           {"name": "Line", "rect": {}, "Label": {}, "Animator": {"animation": "Cross"},
            "ScreenMessage": {"animator": "Banner/Line", "text": "Banner/Line"}}]})");
  Object* banner = World::Find("Banner");
  for (int i = 0; i < 2; ++i) {
    banner->Get<ScreenMessagePanel>()->Play("Well done");
    EXPECT_EQ(Get<Label>("Banner/Line").text, "Well done");
    Frames(0.3f);
    EXPECT_TRUE(banner->active());
    Frames(0.2f);
    EXPECT_FALSE(banner->active());
  }
}

TEST_F(SmallParts, AConfigurationChangesWhatItNames) {
  Load(
      R"({"name": "Config", "Orvane.Utils.GameConfig": {}}, {"name": "Second", "Orvane.Utils.GameConfig": {}})");
  Frame();
  ASSERT_EQ(World::Count<GameConfig>(), 1);
  auto& config = *GameConfig::Instance();
  for (const char* text : {"", "{}", "[1", "[]"}) config.OnGetConfig(text);
  EXPECT_EQ(config.PACK, 70);
  EXPECT_FALSE(config.BONUS || config.BANNER || config.No_Ads || config.Show_Ad);
  config.OnGetConfig(R"({"bonus": 2, "pack": -3, "show_ad": 1})");
  EXPECT_TRUE(config.BONUS && config.Show_Ad);
  EXPECT_EQ(config.PACK, -3);
  config.OnGetConfig(R"({"bonus": -1})");
  EXPECT_FALSE(config.BONUS);
  EXPECT_EQ(config.PACK, -3);
}

TEST_F(SmallParts, APlugInIsAnsweredOnceAndByItsId) {
  auto& plugIns = *PluginCallbackManager::instance();
  std::string heard;
  for (std::string name : {"a", "b"}) {
    plugIns.RegisterCallback([&heard, name](auto& response) { heard += name + response.jsonResponse; });
  }
  for (const char* message :
       {"nonsense", R"({"callback_id": "3"})", R"({"callback_id": "1"})", R"({"callback_id": "1"})"})
    plugIns.OnCallCallback(message);
  EXPECT_EQ(heard, R"(a{"callback_id": "1"})");
}

TEST_F(SmallParts, ASingletonIsFoundOrMade) {
  auto* made = PlayFabManager::Instance();
  ASSERT_TRUE(made);
  EXPECT_EQ(made->object().name, "[Singleton]");
  made->object().Destroy();
  auto* other = World::Create("Own")->Add<PlayFabManager>();
  EXPECT_EQ(PlayFabManager::Instance(), other);
}

TEST_F(SmallParts, AMeshLiesWhereItsLayerSaysAndElseItsFigures) {
  Object* object = World::Create("Both");
  auto* figures = object->Add<ModelPicture>();
  auto* setter = object->Add<QvSetSortingLayer>();
  setter->sortingLayer.order = 7;
  setter->OnEnabled();
  EXPECT_EQ(figures->sortingOrder, 7);
  auto* mesh = object->Add<MeshRenderer>();
  setter->sortingLayer.order = 8;
  setter->OnEnabled();
  EXPECT_EQ(std::pair(mesh->sortingOrder, figures->sortingOrder), std::pair(8, 7));
}

TEST_F(SmallParts, ABeltSegmentLiesOverItsCells) {
  Sprite* tip = Assets::Add("tip", std::make_unique<Sprite>(nullptr, Rect{0, 0, 8, 4}));
  auto* segment = World::Create("Segment")->Add<QvMatch3::ConveyorBeltSegment>();
  auto* strip = World::Create("Strip")->Add<QvMatch3::TiledSpriteRenderer>();
  segment->tiledSegment = strip;
  segment->SetColor({1, 0, 0, 1});
  EXPECT_EQ(segment->GetColor(), Color()) << "it has no material to share";
  for (auto* end : {&segment->start, &segment->end}) {
    *end = World::Create("End")->Add<SpriteRenderer>();
    (*end)->sprite = tip;
  }
  segment->Init(3, {2, 1});
  ASSERT_EQ(strip->shape().vertices.size(), 4u);
  ExpectNear(strip->shape().vertices[0].position, {-1, -0.5f, 0});
  ExpectNear(strip->shape().vertices[2].position, {1, 2.5f, 0});
  ExpectNear(segment->start->transform().position, {0, 0, 0});  // two wide, and one high
  ExpectNear(segment->end->transform().position, {0, 2.5f, 0});
}

TEST_F(SmallParts, AnAnimationTellsItsMiddleAndItsEndOnce) {
  Content::AddFile("assets/Closing.json",
                   R"({"type": "Animation", "states": [{"name": "Close", "duration": 1}]})");
  Object* curtain = World::Create("Curtain");
  auto* animator = curtain->Add<Animator>();
  animator->animation = Assets::Load<Animation>("Closing");
  auto* shown = World::Create("Over")->Add<WinScreenAnimation>();
  shown->animationAnimator = animator;
  shown->animationTransform = &curtain->transform();
  shown->stateNameToPlay = "Close";
  std::string told;
  shown->ShowAnimation({shown, [&] { told += "middle "; }}, {shown, [&] { told += "end "; }});
  Frames(0.4f);
  EXPECT_EQ(told, "");
  Frames(0.3f);
  EXPECT_EQ(told, "middle ");
  Frames(0.5f);
  EXPECT_EQ(told, "middle end ");
  EXPECT_FALSE(curtain->active());
}

}  // namespace
