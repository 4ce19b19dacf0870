// How figures are drawn: where, how often, and behind what.
#include "engine/model/ModelPicture.h"

#include "tests/engine/model/ModelFile.h"
#include "tests/engine/model/ModelsInWindow.h"

namespace engine {
namespace {

class ModelPictureTest : public ModelsInWindow {
 protected:
  Figure* figure = nullptr;
  ModelPicture* picture = nullptr;

  ModelPictureTest() {
    Flag().Save("flag");
    figure = World::Create("Figure")->Add<Figure>();
    figure->Show(LoadAsset<Model>("flag"));
    Object* eye = World::Create("Eye");
    eye->transform().SetLocalPosition({-1, 1, 14});
    eye->transform().SetLocalEuler({0, 180, 0});
    picture = World::Create("Picture")->Add<ModelPicture>();
    picture->eye = &eye->transform();
    picture->lamp = {0, 0, 1};
    picture->figures = {figure};
  }

  float PixelsOfAMetre() const {
    return glm::distance(picture->ToPicture({0, 0, 0}), picture->ToPicture({1, 0, 0})) *
           Screen::PixelsPerUnit();
  }

  bool IsSeen(const Picture& screen, Vector3 place) const {
    return At(screen, Vector2(picture->transform().ToWorld(Vector3(picture->ToPicture(place), 0)))) !=
           Color32(0, 0, 0);
  }
};

TEST_F(ModelPictureTest, AFigureIsSeenWhereItStands) {
  picture->transform().SetLocalPosition({40, -100, 0});
  picture->transform().SetLocalScale({0.75f, 0.75f, 1});
  for (const float turn : {0.0f, 40.0f}) {
    figure->transform().SetLocalPosition({turn / 40, 0, 0});
    figure->transform().SetLocalEuler({0, turn, 0});
    const Picture screen = Draw();
    const auto isSeen = [&](Vector3 place) { return IsSeen(screen, figure->transform().ToWorld(place)); };
    EXPECT_TRUE(isSeen({-0.1f, 0.03f, 0}));
    EXPECT_TRUE(isSeen({-2.85f, 0.03f, 0}));
    EXPECT_TRUE(isSeen({-1, 0.95f, 0}));
    EXPECT_FALSE(isSeen({0.1f, 0.03f, 0}));
    EXPECT_FALSE(isSeen({-3.1f, 0.03f, 0}));
    EXPECT_FALSE(isSeen({-1, 1.05f, 0}));
  }
}

TEST_F(ModelPictureTest, WhatRestsCostsNothingAndWhatMovesSlowlyLittle) {
  Pass(2);
  EXPECT_EQ(Pass(60), 0);
  figure->Play("Turn");
  EXPECT_EQ(Pass(60), 60);
  picture->rate = 5;
  EXPECT_EQ(Pass(60), 5);
  figure->Play("");
  Pass(60);
  int drawn = 0;
  for (int i = 1; i <= 60; ++i) {  // ten pixels in all
    figure->transform().SetLocalPosition({static_cast<float>(i) * 10 / 60 / PixelsOfAMetre(), 0, 0});
    drawn += Pass(12);
  }
  EXPECT_GT(drawn, 5);
  EXPECT_LE(drawn, 10) << "movements that are too small to see are skipped";
  figure->Play("Turn");
  picture->color.a = 0;
  Pass(12);
  EXPECT_EQ(Pass(60), 0) << "the picture is transparent";
}

// An upright board, two metres wide. Only the right half of its picture is opaque.
TEST_F(ModelPictureTest, AThingHidesWhatIsBehindItWhereItsPictureIs) {
  Picture half{2, 1, {Color32{0, 0, 0, 0}, Color32{}}};
  Texture texture(half);
  Sprite sprite(&texture);
  const auto put = [&](float z) {
    ModelPicture::Occluder board;
    for (const Vector2 corner : {Vector2(0, -1), {-2, -1}, {-2, 2}, {0, 2}}) {
      board.shape.solid.vertices.push_back({.position = Vector3(corner, z)});
    }
    board.shape.solid.triangles = {0, 1, 2, 0, 2, 3};
    const Vector2 low = picture->ToPicture({0, -1, z}), high = picture->ToPicture({-2, 2, z});
    board.layers = {{&sprite, {low.x, low.y, high.x - low.x, high.y - low.y}}};
    picture->occluders.clear();
    picture->occluders.push_back(std::move(board));
    picture->Redraw();
  };
  const Vector3 left{-0.4f, 0.05f, 0}, right{-1.6f, 0.05f, 0}, beside{-2.4f, 0.05f, 0};
  put(0.5f);
  Picture screen = Draw();
  EXPECT_TRUE(IsSeen(screen, left));
  EXPECT_FALSE(IsSeen(screen, right));
  EXPECT_TRUE(IsSeen(screen, beside));
  put(-0.5f);
  screen = Draw();
  EXPECT_TRUE(IsSeen(screen, right));
}

TEST_F(ModelPictureTest, ItIsPaintedAnewWhenTheDeviceHasGone) {
  const Vector3 middle{-1, 0.5f, 0};
  EXPECT_TRUE(IsSeen(Draw(), middle));
  MakeContext();
  EXPECT_TRUE(IsSeen(Draw(), middle));
}

TEST_F(ModelPictureTest, WithoutAScreenItMovesAsWell) {
  renderer = std::make_unique<Renderer>(Renderer::Output::Nothing);
  figure->Play("Rise", false);
  Pass(90);
  EXPECT_FLOAT_EQ(figure->ToWorld("pole")[3].y, 2);
}

}  // namespace
}  // namespace engine
