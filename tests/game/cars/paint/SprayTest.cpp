// The paint of a car, sprayed by a finger in the program's own window.
#include <gtest/gtest.h>

#include "engine/audio/Audio.h"
#include "engine/base/Content.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/model/ModelObjects.h"
#include "engine/model/Models.h"
#include "engine/store/Files.h"
#include "engine/ui/Ui.h"
#include "game/cars/model/Cars.h"
#include "game/cars/model/CarsDB.h"
#include "game/cars/paint/CarSprayTool.h"
#include "game/cars/paint/Paint.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/shell/Shell.h"
#include "tests/engine/model/ModelFile.h"
#include "tests/support/Person.h"

namespace {

// Stands in for the garage's screen. The player looks at the colours for a moment, and takes the second one.
struct Painter : Component, SprayingScreen {
  Ref<CarScene> scene;
  CarCameraSettings view;
  Vector2 angles{0};
  Runner spraying{*this};
  bool isChoosing = false;

  void AnimateIntoSettings(const CarCameraSettings& settings) override {
    view = settings;
    angles = {settings.startHorizontalAngle, settings.startVerticalAngle};
    Turn({0, 0});
  }
  void Turn(Vector2 distance) override {
    angles.x += distance.x * view.horizontalAngleSpeed;
    angles.y = std::clamp(angles.y - distance.y * view.verticalAngleSpeed, 0.0f, 45.0f);
    scene->LookFrom(view, angles.x, angles.y);
  }
  Steps Say(std::vector<std::string>) override { co_return; }
  Steps ChooseVariation(CarModelInfo::VariantGroup& group) override {
    isChoosing = true;
    group.SetSelectedVariationIndex(1);
    scene->carModel->RefreshVisibilityOnParts();
    co_await Seconds{0.1f};
    isChoosing = false;
  }

  void ShowSingleLine(const std::string&) override {}
  void HideLine() override {}
  Steps PutByHand(Drag) override { co_return; }
  bool IsPressed() const override { return false; }
  void ForgetFingers() override {}
  void ShowTutorialHand(Vector3) override {}
  void HideTutorialHand() override {}
};

class Spraying : public testing::Test {
 protected:
  std::unique_ptr<Person> person;
  Painter* painter = nullptr;
  CarSprayTool* tool = nullptr;
  CarModelPart* paint = nullptr;

  void SetUp() override {
    Files::KeepInMemory();
    RegisterScene();
    RegisterDraw();
    RegisterModels();
    RegisterUi();
    RegisterAudio();
    RegisterCore();
    QvMatch3::RegisterBoardAssets();
    RegisterCars();
    RegisterPaint();
    Register<Painter>();
    Content::AddFile("scenes/Spraying.json", R"({"objects": [
      {"name": "Camera", "Camera": {}},
      {"name": "Screen", "rect": "fill", "Canvas": {"sortingLayer": "interface"}, "Painter": {}, "children": [
        {"place": "cars/Spray", "active": false}]}]})");
  }
  void TearDown() override {
    person = nullptr;
    Statics::Reset();
  }

  // Buys everything up to the paint, and waits until the first stroke is possible.
  void Begin(const std::string& name, int width = 270, int height = 480) {
    person = std::make_unique<Person>("Spraying", width, height);
    ASSERT_TRUE(person->WaitUntil([] { return World::Find<Painter>() != nullptr; }));
    CarsDB::Car& listed = *std::ranges::find(CarsDB::instance()->carsList, name, &CarsDB::Car::name);
    Steps loading = CarsDB::instance()->Load(listed, std::make_shared<HomePlaces::Loading>());
    while (loading.Advance(0)) person->Frame();
    painter = World::Find<Painter>();
    painter->scene = listed.sceneBehaviour;
    CarModel& car = *painter->scene->carModel;
    paint = car.GetPart("Paint");
    for (CarModelPart* part : car.parts) {
      part->SetIsOwned(true);
      if (part == paint) break;
    }
    car.RefreshVisibilityOnParts();
    tool = World::Find("Screen")->Find("Spray")->Get<CarSprayTool>();
    painter->spraying.Start(tool->Spray(*paint, *painter->scene, *painter));
    ASSERT_TRUE(person->WaitUntil([&] {
      if (painter->isChoosing) {
        EXPECT_FALSE(IsFinished()) << "while a colour is chosen, only the can shows it";
        EXPECT_GT(Nozzle().x, Screen::Size().x * 0.8f) << "it stands beside the swatches";
      }
      return tool->object().active();
    }));
    person->Frame();
  }

  bool IsFinished() const { return paint->subparts.front()->object().active(); }
  float Share() const { return tool->fillBar->value; }
  Vector2 Can() const { return Person::PlaceOf(tool->sprayTool->object()); }
  Vector3 Nozzle() const {
    return painter->scene->picture->ToScreen(painter->scene->sprayCan->transform().Position());
  }

  // Sprays up and down over the car, between two columns of the screen.
  void SprayFrom(float left, float right) {
    person->Press(Can());
    for (float x = left; x < right; x += 0.05f) {
      for (float y = 0.3f; y < 0.6f; y += 0.03f) person->MoveTo(Vector2(x, y) * Screen::Size());
      person->Frame();
    }
  }
  void Lift() {
    person->Release(tool->sprayTool->lastScreenPosition());
    person->Frame();
  }
};

TEST_F(Spraying, TakesBothSidesOfTheCar) {
  Begin("roadster");
  EXPECT_EQ(Share(), 0);
  EXPECT_TRUE(tool->tutorialHand->object().active());
  SprayFrom(0.27f, 0.74f);  // where the car doesn't turn yet
  Lift();
  EXPECT_FALSE(tool->tutorialHand->object().active());
  const float oneSide = Share();
  EXPECT_GT(oneSide, 0.3f);
  EXPECT_LT(oneSide, 0.9f);
  SprayFrom(0.27f, 0.74f);
  Lift();
  EXPECT_EQ(Share(), oneSide) << "the same again adds nothing";
  ASSERT_TRUE(tool->object().active());

  // The can turns the car while it is held at the edge of the screen.
  tool->viewportSpeed.x *= 8;  // to keep the test short
  const float before = painter->angles.x;
  person->Press(Can());
  person->MoveTo(Vector2(0.99f, 0.45f) * Screen::Size());
  ASSERT_TRUE(person->WaitUntil([&] { return painter->angles.x > before + 180; }, 4));
  SprayFrom(0.1f, 0.9f);
  EXPECT_EQ(Share(), 1);
  EXPECT_TRUE(tool->object().active()) << "it waits until the finger is lifted";
  person->TakePicture("sprayed");
  Lift();
  ASSERT_TRUE(person->WaitUntil([&] { return IsFinished(); }, 2));
  EXPECT_FALSE(tool->object().active());
  EXPECT_FALSE(painter->scene->sprayCan->active());
  EXPECT_FALSE(paint->paintTransformations.front()->active());
}

TEST_F(Spraying, CountsEachSurfaceTheSame) {
  Begin("sundae");
  PaintTransformation& body = PaintTransformation::Of(*paint->paintTransformations.front());
  EXPECT_EQ(body.FillPercent(), 0);
  body.RenderSphere({.brushSize = 99});
  EXPECT_EQ(body.FillPercent(), 1);

  auto* other = body.object().Add<QvPaintableTexture>();
  other->meshes = {body.paintableTextures.front()->meshes.front()};
  other->ClearToColor({0, 0, 0, 1});
  body.paintableTextures.push_back(other);
  EXPECT_EQ(body.FillPercent(), 0.5f);
}

TEST_F(Spraying, MayHaveSheetsOfItsOwnForWhatIsSmall) {
  person = std::make_unique<Person>("Spraying", 270, 480);
  person->Frame();
  ModelFile file = Tile({{"name", "canvas"}});
  file.json["nodes"] = {
      {{"name", "Paint_spray"}, {"children", {1, 2}}},
      {{"name", "body"}, {"mesh", 0}},
      {{"name", "mirrors"}, {"extras", {{"imageSize", 64}, {"uvIndex", "UV1"}}}, {"children", {3, 4}}},
      {{"name", "left"}, {"mesh", 0}, {"translation", {5, 0, 0}}},
      {{"name", "right"}, {"mesh", 0}, {"extras", {{"ignoreForRendering", true}}}}};
  file.Save("small");
  Object* body = MakeObjects(*Assets::Load<Model>("small"), nullptr);
  PaintTransformation& paint = PaintTransformation::Of(*body);
  ASSERT_EQ(paint.paintableTextures.size(), 2u);
  const auto &large = *paint.paintableTextures[0], &small = *paint.paintableTextures[1];
  EXPECT_EQ(std::pair(large.imageSize, small.imageSize), std::pair(512, 64));
  EXPECT_EQ(std::pair(large.meshes.size(), small.meshes.size()), std::pair(size_t{1}, size_t{2}));
  EXPECT_EQ(World::Find("Paint_spray/mirrors/left")->Get<Shape>()->uvIndex, 1);

  paint.ClearTexturesToColor({0, 0, 0, 1});
  paint.RenderSphere({.worldPosition = {0, 0, 0}, .brushSize = 2});
  EXPECT_EQ(paint.FillPercent(), 0.5f) << "the right mirror only shows what the left one gets";
  paint.RenderSphere({.worldPosition = {-5, 0, 0}, .brushSize = 2});
  EXPECT_EQ(paint.FillPercent(), 1);
}

// Another screen opens while a finger sprays. The tool never hears that the finger was lifted.
TEST_F(Spraying, GoesOnAfterAnotherScreen) {
  Begin("van");
  person->Press(Can());
  person->MoveTo({1070, 900});
  person->Frame();
  tool->object().SetActive(false);
  person->Frame();
  EXPECT_FALSE(painter->scene->sprayCan->active());
  tool->object().SetActive(true);
  person->Frame();
  EXPECT_TRUE(painter->scene->sprayCan->active());
  EXPECT_FALSE(tool->sprayTool->object().Find("Hiss")->active());
  const float angle = painter->angles.x;
  person->Frame();
  EXPECT_EQ(painter->angles.x, angle) << "the car doesn't go on turning";
}

}  // namespace
