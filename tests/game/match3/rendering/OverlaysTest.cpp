#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/rendering/BoardOverlays.h"
#include "game/match3/rendering/RunningStrip.h"
#include "game/match3/rendering/SlotsRendererPool.h"
#include "game/match3/rendering/SolidPieceRenderer.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/match3/rendering/RenderingTest.h"

namespace QvMatch3 {
namespace {

class OverlaysTest : public RenderingTest {
 public:
  OverlaysTest() : RenderingTest(540, 960) {}

  // How many cells a cover shows, with four quarters to a cell. 0 if the cover is hidden.
  static int Covered(const BorderTilemapRenderer& cover) {
    return cover.object().active() ? static_cast<int>(cover.shape().vertices.size() / 16) : 0;
  }
};

TEST_F(OverlaysTest, FollowWhatLiesOnTheBoard) {
  TestGame game({"Rf Gf B  Y:", "Y  Bs Gs2 R"});
  game.level.burriedElements.elements = {{.position = {1, 0}, .size = {1, 2}}};  // two cells wide
  Object* covers = Place("Covers");
  auto& snow = *covers->Find("Snow")->Get<BorderTilemapRenderer>();
  auto& holes = *covers->Find("BuriedHoles")->Get<BorderTilemapRenderer>();
  auto& bubbles = *covers->Find("Bubbles")->Get<BorderTilemapRenderer>();

  // The game's slates are tiles. They could be covers, too, with one for each level.
  auto addCover = [&] {
    Object* cover = World::Create("Cover", covers);
    cover->SetActive(false);
    auto* renderer = cover->Add<BorderTilemapRenderer>();
    renderer->tilemap = holes.tilemap;
    return renderer;
  };
  auto& overlay = *covers->Get<HiddenElementBorderRenderer>();
  auto &slates = *addCover(), &upper = *addCover();
  overlay.level1Renderer = &slates;
  overlay.level2Renderer = &upper;
  auto render = [&] {
    for (BoardOverlay* overlay : covers->GetAllBelow<BoardOverlay>()) overlay->Render(game.board());
  };
  auto covered = [&] {
    return std::vector{Covered(snow), Covered(slates), Covered(upper), Covered(holes), Covered(bubbles)};
  };
  auto take = [&]<class Blocker>(int x, int y, Blocker* blocker) { game.At(x, y).RemoveComponent(blocker); };
  render();
  EXPECT_EQ(covered(), (std::vector{2, 2, 1, 2, 1}));

  // As many covered cells as before, in other places.
  auto* bubble = game.At(3, 1).GetSlotComponent<BubblesPieceBlocker>();
  take(3, 1, bubble);
  game.At(0, 0).AddComponent(bubble);
  game.At(2, 0).GetSlotComponent<SlotColorSlate>()->level = 1;
  take(0, 1, game.At(0, 1).GetSlotComponent<SnowCover>());
  render();
  EXPECT_EQ(covered(), (std::vector{1, 2, 0, 2, 1}));
  EXPECT_EQ(bubbles.shape().vertices[0].position, Vector3(-2, -1, 0));

  // Snow that has gone once does not come back.
  auto* last = game.At(1, 1).GetSlotComponent<SnowCover>();
  take(1, 1, last);
  render();
  game.At(1, 1).AddComponent(last);
  render();
  EXPECT_EQ(Covered(snow), 0);

  // A board on which nothing changes builds no shape.
  Draw();
  render();
  Draw();
  EXPECT_EQ(renderer->counts().meshesBuilt, 0);
}

// With a tutorial for the first move, and a hint for the second.
TEST_F(OverlaysTest, PointAtMoves) {
  TestGame game({"R G R R B", "G R G B Y", "Y P B G P", "P B Y P G", "B Y P G Y"});
  game.level.tutorialMatches = {{true, {{0, 4}, {2, 4}, {3, 4}}, {1, 3}, {1, 4}}};
  Show({-540, -960, 1080, 1920}, Color{0.95f, 0.66f, 0.48f, 1});
  LevelDefinitionTilesSlotsProvider floor(game.level);
  Place("Floor", cell)->Get<TilesFrame>()->Show(floor);
  Object* highlights = Place("Highlights", cell);
  auto framed = [&] {
    for (BoardOverlay* overlay : highlights->GetAllBelow<BoardOverlay>()) overlay->Render(game.board());
    int hints = 0;
    for (TilesBorderRenderer* border : highlights->GetAllBelow<TilesBorderRenderer>()) {
      hints += border->object().active() && border->object().name == "HintFrame";
    }
    return std::pair{highlights->Find("Tutorial")->active(), hints};
  };
  game.game().StartGame({});
  game.Step();
  EXPECT_EQ(framed(), std::pair(true, 0));
  Picture picture = Draw();
  Save(picture, "Tutorial");
  EXPECT_LT(At(picture, {2 * cell, 2 * cell}).r, 60);
  EXPECT_GT(At(picture, {-2 * cell, 2 * cell}).r, 70);  // one of the four cells that are open

  game.Swap({1, 3}, {1, 4});
  game.Settle();
  EXPECT_EQ(framed(), std::pair(false, 0));
  for (int i = 0; i < 400 && !framed().second; ++i) game.Step();
  EXPECT_EQ(framed(), std::pair(false, 1));
  Save(Draw(), "Hint");
}

// Arrows end within their cell, while the cells of a belt join.
TEST_F(OverlaysTest, ArrowsFadeWhereTheyEnd) {
  auto& strip = *World::Create("Strip")->Add<RunningStrip>();
  for (float run : {0.0f, 0.1f, 0.5f, 0.96f}) {
    for (float fade : {0.0f, 0.2f}) {
      strip.Clear();
      strip.AddCell({0, 0}, {0, 1}, run, {}, fade);
      for (const Vertex& vertex : strip.shape().vertices) {
        const float fromEnd = 0.5f - std::abs(vertex.position.y);
        if (fromEnd == 0) EXPECT_EQ(vertex.color.a, fade == 0 ? 255 : 0) << run;
        if (fromEnd >= fade) EXPECT_EQ(vertex.color.a, 255) << run;
        const float hasRun = vertex.position.y + 0.5f - vertex.uv[0].y;
        EXPECT_NEAR(std::remainder(hasRun - run, 1), 0, 1e-5f) << "the picture is in one piece";
      }
    }
  }
}

TEST_F(OverlaysTest, FramesAreUsedAgain) {
  Object* frame = World::Create("Frame");
  frame->Add<TilesBorderRenderer>();
  frame->SetActive(false);
  SlotsRendererPool& pool = *World::Create("Pool")->Add<SlotsRendererPool>();
  pool.prefab = frame;
  TilesBorderRenderer *first = pool.Next(), *second = pool.Next();
  EXPECT_NE(first, second);
  EXPECT_TRUE(first->object().active());

  pool.ReturnRenderer(first);
  pool.ReturnRenderer(second);
  pool.ReturnRenderer(first);  // already in the pool
  pool.ReturnRenderer(nullptr);
  EXPECT_FALSE(first->object().active());
  EXPECT_EQ(pool.Next(), second);
  EXPECT_EQ(pool.Next(), first);
  pool.ReturnRenderer(first);
  first->object().Destroy();
  EXPECT_NE(pool.Next(), nullptr);
}

TEST_F(OverlaysTest, SolidPiecesShowTheLookOfTheirKind) {
  Object *rocket = World::Create("Rocket"), *bomb = World::Create("Bomb");
  auto& piece = *World::Create("Piece")->Add<SolidPieceRenderer>();
  piece.chipTypeSettings = {{ChipType::HorizontalRocket, rocket, Vector3(0)},
                            {ChipType::VerticalRocket, rocket, {0, 0, 90}},
                            {ChipType::Bomb, bomb, Vector3(0)}};
  piece.Init(ChipType::VerticalRocket);
  EXPECT_TRUE(rocket->active());
  EXPECT_FALSE(bomb->active());
  EXPECT_NEAR(rocket->transform().ToWorld({1, 0, 0}).y, 1, 1e-5);
  piece.Init(ChipType::HorizontalRocket);
  EXPECT_TRUE(rocket->active());
  EXPECT_NEAR(rocket->transform().ToWorld({1, 0, 0}).x, 1, 1e-5);
  piece.Init(ChipType::DiscoBall);
  EXPECT_FALSE(rocket->active() || bomb->active());
}

}  // namespace
}  // namespace QvMatch3
