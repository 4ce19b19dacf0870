#include "engine/draw/Sprite.h"

#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/draw/Draw.h"
#include "engine/draw/MeshBuilder.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sorting.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class SpriteTest : public testing::Test {
 public:
  SpriteTest() {
    Log::Keep();
    RegisterDraw();
  }
  ~SpriteTest() override { Statics::Reset(); }
};

TEST_F(SpriteTest, TakesItsFactsFromTheFileBesideThePicture) {
  Content::AddFile("pictures/ui/disc.json",
                   R"({"border": [1, 2, 3, 4], "middle": "tile", "pixelsPerUnit": 64})");
  auto* sprite = LoadAsset<Sprite>("ui/disc");
  ASSERT_TRUE(sprite);
  EXPECT_EQ(sprite->size(), Vector2(128));
  EXPECT_EQ(sprite->border, (Sprite::Edges{1, 2, 3, 4}));
  EXPECT_EQ(sprite->margin, Sprite::Edges{});
  EXPECT_TRUE(sprite->tileMiddle);
  EXPECT_EQ(sprite->bounds(), (Rect{-1, -1, 2, 2}));
  EXPECT_EQ(LoadAsset<Sprite>("ui/missing"), nullptr);

  Content::AddFile("pictures/ui/white.json", R"({"boarder": [1, 2, 3, 4], "middle": "round"})");
  ASSERT_TRUE(LoadAsset<Sprite>("ui/white"));
  EXPECT_TRUE(Log::Has("pictures/ui/white.json: boarder"));
  EXPECT_EQ(Log::Count(Log::Level::Error), 2);
}

TEST_F(SpriteTest, ARunWithoutAScreenDecodesNoPicture) {
  auto* shown = World::Create("Sprite")->Add<SpriteRenderer>();
  shown->sprite = LoadAsset<Sprite>("ui/disc");
  Renderer renderer(Renderer::Output::Nothing);
  renderer.Draw(0, 0);
  EXPECT_EQ(renderer.counts().drawables, 1);
  EXPECT_TRUE(shown->sprite->texture->isNew());
  EXPECT_TRUE(renderer.ReadScreen().pixels.empty());
}

TEST_F(SpriteTest, APartOfATextureKnowsWhereItIs) {
  Texture texture(Picture{100, 50, Pixels(5000)});
  Sprite part(&texture, {20, 10, 40, 20});
  EXPECT_EQ(part.Uv(), (Rect{0.2f, 0.2f, 0.4f, 0.4f}));
  EXPECT_EQ(part.Uv({10, 0, 10, 20}), (Rect{0.3f, 0.2f, 0.1f, 0.4f}));
}

TEST_F(SpriteTest, SortingLayersGoByName) {
  EXPECT_LT(SortingLayer("board"), SortingLayer("pieces"));
  EXPECT_LT((Sorting{SortingLayer("board"), 100}), (Sorting{SortingLayer("dialogs"), -100}));
  Sorting sorting;
  FieldReader reader("test");
  ValueTypeOf<Sorting>().Read(&sorting, ParseJson(R"({"layer": "effects", "order": 3})"), reader);
  EXPECT_EQ(sorting, (Sorting{SortingLayer("effects"), 3}));
  ValueTypeOf<Sorting>().Read(&sorting, ParseJson(R"({"layer": "cellar"})"), reader);
  EXPECT_TRUE(Log::Has("test: layer: there is no sorting layer \"cellar\""));
}

TEST(MeshBuilderTest, AppendsToWhatIsThere) {
  MeshBuilder mesh;
  mesh.AddRect({0, 0, 2, 2}, {0, 0, 1, 1});
  std::array<Vertex, 4> corners{};
  corners[3].position = {7, 8, 9};
  mesh.AddQuad(corners);
  EXPECT_EQ(mesh.VertexCount(), 8);
  EXPECT_EQ(mesh.GetVertex(7).position, Vector3(7, 8, 9));
  Mesh filled;
  mesh.FillMesh(filled);
  EXPECT_EQ(filled.triangles, (std::vector<uint32_t>{0, 1, 2, 2, 3, 0, 4, 5, 6, 6, 7, 4}));
}

}  // namespace
}  // namespace engine
