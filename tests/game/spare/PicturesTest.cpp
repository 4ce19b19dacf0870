// The image widgets as they are drawn. The parts of the sprite have different colours: corners red, borders
// blue with a light outer edge, middle green.
#include "engine/ui/Canvas.h"
#include "game/spare/BubbleImage.h"
#include "game/spare/DistortedImage.h"
#include "game/spare/DistortedSprite.h"
#include "tests/engine/draw/DrawTest.h"

namespace {

class Widgets : public DrawTest {
 protected:
  static constexpr int side = 96, border = 32;

  Widgets() : DrawTest(540, 960) {
    Picture picture{side, side, Pixels(side * side)};
    for (int y = 0; y < side; ++y) {
      for (int x = 0; x < side; ++x) {
        bool inX = x >= border && x < side - border, inY = y >= border && y < side - border;
        int depth = std::min({x, y, side - 1 - x, side - 1 - y});
        Color32 color = inX && inY   ? Color32(0, 160, 0)
                        : inX || inY ? Color32(0, 0, 255)
                                     : Color32(255, 0, 0);
        if (depth < 6) color = {255, 255, 160};
        if ((inX != inY) && (inX ? x : y) == border) color = {0, 0, 0};  // where a tile starts
        picture.pixels[static_cast<size_t>(y * side + x)] = color;
      }
    }
    auto made = std::make_unique<Sprite>(Assets::Add("parts", std::make_unique<Texture>(std::move(picture))));
    made->border = {border, border, border, border};
    sprite = Assets::Add("parts", std::move(made));
    canvas = World::Create("Canvas", nullptr, true);
    canvas->Add<Canvas>();
  }

  template <class T>
  T& Make(Vector2 place, Vector2 size) {
    Object* object = World::Create("Image", canvas, true);
    object->rect()->SetSize(size);
    object->rect()->SetOffset(place);
    T& image = *object->Add<T>();
    image.sprite = sprite;
    return image;
  }

  static void SetCorners(DistortedImage& image) {
    image.bl = {-300, -140, 0};
    image.br = {300, -180, 0};
    image.tr = {200, 160, 0};
    image.tl = {-240, 120, 0};
    image.innerColor = {1, 1, 1, 0.5f};
    image.outlineWidth = border;
  }

  Object* canvas = nullptr;
  Sprite* sprite = nullptr;
};

TEST_F(Widgets, ABubbleBulges) {
  auto& plain = Make<BubbleImage>({0, 500}, {500, 300});
  plain.color = {1, 1, 1, 1};
  auto& bubble = Make<BubbleImage>({0, -100}, {500, 300});
  for (auto* corner : {&bubble.bottomLeft, &bubble.bottomRight, &bubble.topRight, &bubble.topLeft}) {
    corner->controlPoint1 = {-0.15f, 0.3f};
    corner->controlPoint2 = {0.15f, 0.3f};
    corner->maxScale = 1.4f;
  }
  Picture picture = Draw();
  EXPECT_EQ(At(picture, {0, 500}), Color32(0, 160, 0));
  EXPECT_EQ(At(picture, {0, 660}), Color32(0, 0, 0)) << "outside of the rectangle";
  EXPECT_EQ(At(picture, {-225, 375}), Color32(255, 0, 0));
  EXPECT_NE(At(picture, {0, 70}), Color32(0, 0, 0)) << "bulged out of it";
}

TEST_F(Widgets, ADistortedImageFollowsItsCorners) {
  auto& tiled = Make<DistortedImage>({0, 400}, {100, 100});
  auto& band = Make<DistortedImage>({0, -400}, {100, 100});
  SetCorners(tiled);
  SetCorners(band);
  band.implementation = DistortedImage::Implementation::CreateMesh2;
  Picture picture = Draw();
  EXPECT_NEAR(At(picture, {0, 400}).g, 80, 2) << "the middle has a colour of its own";
  EXPECT_EQ(At(picture, {0, 400 - 160 - 12}), Color32(0, 0, 255)) << "the border lies outside";
  EXPECT_EQ(At(picture, {0, -400 - 160 - 24}), Color32(0, 0, 0)) << "the band on the edge";

  tiled.color = {1, 1, 0.5f, 1};
  Color32 strip = At(Draw(), {0, 400 - 160 - 12});
  EXPECT_NEAR(strip.b, 128, 1) << "a new colour shows in the next picture";
}

TEST_F(Widgets, AMarkerIsADashedLineInTheScene) {
  Object* object = World::Create("Marker");
  object->Add<MeshFilter>();
  object->Add<MeshRenderer>()->OwnMaterial().texture = sprite->texture;
  auto* marker = object->Add<DistortedSprite>();
  marker->distortedImageRenderer.sprite = sprite;
  marker->distortedImageRenderer.color = {1, 1, 1, 1};
  marker->SetCorners({-300, -300, 0}, {-200, 300, 0}, {200, 300, 0}, {300, -200, 0});
  marker->CreateGeometry();
  Picture picture = Draw();
  EXPECT_EQ(At(picture, {0, 0}), Color32(0, 0, 0)) << "its middle is transparent";
  EXPECT_NE(At(picture, {10, 312}), Color32(0, 0, 0));
}

}  // namespace
