// The shapes of the image widgets, corner by corner.
#include <gtest/gtest.h>

#include <cmath>

#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "game/spare/BubbleImage.h"
#include "game/spare/DistortedImage.h"
#include "game/spare/DistortedSprite.h"

namespace {

class Outline : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    auto texture = std::make_unique<Texture>(Picture{32, 32, Pixels(32 * 32)});
    auto made = std::make_unique<Sprite>(Assets::Add("dashes", std::move(texture)));
    made->border = {8, 8, 8, 8};
    sprite = Assets::Add("dashes", std::move(made));
  }
  void TearDown() override { Statics::Reset(); }

  DistortedImage* MakeImage() {
    auto* image = World::Create("Image", nullptr, true)->Add<DistortedImage>();
    image->sprite = sprite;
    image->outlineWidth = 8;
    image->bl = {0, 0, 0};
    image->br = {100, 0, 0};
    image->tr = {100, 60, 0};
    image->tl = {0, 60, 0};
    image->innerColor = {0, 1, 0, 1};
    return image;
  }

  static void ExpectAt(const MeshBuilder& mesh, int vertex, Vector2 place) {
    Vector3 found = mesh.GetVertex(vertex).position;
    EXPECT_NEAR(found.x, place.x, 1e-3f) << vertex;
    EXPECT_NEAR(found.y, place.y, 1e-3f) << vertex;
  }
  static int Triangles(const MeshBuilder& mesh) { return static_cast<int>(mesh.mesh().triangles.size()) / 3; }

  Sprite* sprite = nullptr;
};

TEST_F(Outline, BordersRunInTilesOutsideTheEdges) {
  auto* image = MakeImage();
  MeshBuilder mesh;
  image->FillMeshDistortCorners(mesh);
  EXPECT_EQ(mesh.VertexCount(), 108);  // 7 + 4 + 7 + 4 tiles, 4 corners and the middle

  // The seventh tile below is the short one: a quarter of the texture's strip.
  ExpectAt(mesh, 24, {96, 0});
  ExpectAt(mesh, 26, {100, -8});
  EXPECT_FLOAT_EQ(mesh.GetVertex(25).uv[0].x, 0.25f + 0.5f * 0.25f);

  // The corner at the lower right, then the middle with its own colour.
  ExpectAt(mesh, 88, {100, 0});
  ExpectAt(mesh, 89, {100, -8});
  ExpectAt(mesh, 90, {108, -8});
  ExpectAt(mesh, 91, {108, 0});
  ExpectAt(mesh, 106, {100, 60});
  EXPECT_EQ(mesh.GetVertex(106).color, Color32(0, 255, 0));
}

TEST_F(Outline, CornersOfATrapeziumAreMitred) {
  DistortedImageRenderer renderer{
      .sprite = sprite, .tl = {20, 60, 0}, .tr = {80, 60, 0}, .bl = {0, 0, 0}, .br = {100, 0, 0}};
  MeshBuilder mesh;
  renderer.FillMeshDistortCorners(mesh);
  int corner = mesh.VertexCount() - 20 + 2;  // the outermost point at the lower right
  Vector2 place(mesh.GetVertex(corner).position);
  EXPECT_NEAR(place.y, -8, 1e-3f) << "on the outer line below";
  Vector2 slant = glm::normalize(Vector2(-20, 60)), outward(slant.y, -slant.x);
  EXPECT_NEAR(glm::dot(place - Vector2(100, 0), outward), 8, 1e-3f) << "and on the outer line to the right";
}

TEST_F(Outline, TheBandsHaveTheirCountsAndPlaces) {
  auto* image = MakeImage();
  MeshBuilder mesh;
  image->CreateMesh2(mesh);
  EXPECT_EQ(mesh.VertexCount(), 62);
  EXPECT_EQ(Triangles(mesh), 30);
  ExpectAt(mesh, 0, {4, 4});
  ExpectAt(mesh, 3, {-4, -4});

  image->PopulateMesh5(mesh);
  EXPECT_EQ(mesh.VertexCount(), 52);
  EXPECT_EQ(Triangles(mesh), 26);
  ExpectAt(mesh, 5, {4, 64});  // the left band reaches past its end

  image->PopulateMesh4(mesh);
  EXPECT_EQ(mesh.VertexCount(), 56);
  EXPECT_EQ(Triangles(mesh), 30);
  ExpectAt(mesh, 21, {4, 56});  // the left band ends on the upper corner piece
  ExpectAt(mesh, 22, {-4, 56});
}

TEST_F(Outline, ShapesThatCannotBeDrawnAreFinite) {
  auto* image = MakeImage();
  MeshBuilder mesh;
  auto expectFinite = [&](const char* what) {
    for (int i = 0; i < mesh.VertexCount(); ++i) {
      ASSERT_TRUE(std::isfinite(mesh.GetVertex(i).position.x + mesh.GetVertex(i).position.y)) << what;
    }
  };
  auto all = [&](const char* what) {
    for (auto fill : {&DistortedImage::FillMeshDistortCorners, &DistortedImage::CreateMesh2,
                      &DistortedImage::PopulateMesh5, &DistortedImage::PopulateMesh4}) {
      (image->*fill)(mesh);
      expectFinite(what);
    }
  };
  image->br = image->bl;
  all("two corners in one place");
  image->br = {50, 30, 0};
  image->bl = {0, 60, 0};
  all("edges in one line");
  sprite->border = {16, 16, 16, 16};
  all("a sprite without a middle");
  image->sprite = nullptr;
  all("no sprite");
  EXPECT_EQ(mesh.VertexCount(), 0);
}

TEST_F(Outline, ABubbleIsItsRectangleUntilItIsBlownUp) {
  auto* bubble = World::Create("Bubble", nullptr, true)->Add<BubbleImage>();
  bubble->sprite = sprite;  // 100 x 100 about the origin
  MeshBuilder mesh;
  bubble->BuildMesh(mesh);
  EXPECT_EQ(mesh.VertexCount(), 496);
  EXPECT_EQ(Triangles(mesh), 322);
  ExpectAt(mesh, 0, {-42, -42});
  ExpectAt(mesh, 1, {-50, -50});
  ExpectAt(mesh, 43, {42, -42});  // the next corner's inner point

  bubble->bottomLeft.maxScale = 1.5f;
  bubble->BuildMesh(mesh);
  ExpectAt(mesh, 1, {-54, -54});
  bubble->sprite = nullptr;
  bubble->BuildMesh(mesh);
  EXPECT_EQ(mesh.VertexCount(), 0);
}

TEST_F(Outline, ASceneOutlineChangesOnlyWhenAskedTo) {
  Object* object = World::Create("Marker");
  object->Add<MeshFilter>();
  auto* renderer = object->Add<MeshRenderer>();
  auto* marker = object->Add<DistortedSprite>();
  marker->distortedImageRenderer.sprite = sprite;
  marker->sortingSettings.order = 7;
  marker->SetCorners({0, 0, 0}, {0, 60, 0}, {100, 60, 0}, {100, 0, 0});
  marker->CreateGeometry();
  auto mesh = marker->meshFilter()->mesh;
  EXPECT_EQ(mesh->vertices.size(), 108u);
  EXPECT_EQ(renderer->sortingOrder, 7);

  marker->SetCorners({0, 0, 0}, {0, 16, 0}, {16, 16, 0}, {16, 0, 0});
  EXPECT_EQ(mesh->vertices.size(), 108u);
  marker->CreateGeometry();
  EXPECT_EQ(marker->meshFilter()->mesh, mesh);
  EXPECT_EQ(mesh->vertices.size(), 36u);
}

}  // namespace
