#include "engine/base/Random.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/rendering/BorderTilemapRenderer.h"
#include "game/match3/rendering/TilesFrame.h"
#include "tests/game/match3/rendering/RenderingTest.h"

namespace QvMatch3 {
namespace {

constexpr BorderShape shape{.slotSize = 1, .borderSize = 0.5f, .borderOffset = 0.1f};

std::vector<Rect> BorderOf(ListSlotsProvider cells, const BorderShape& shape) {
  MeshBuilder mesh;
  AddBorder(mesh, cells, shape);
  std::vector<Rect> quads;
  for (int i = 0; i < mesh.VertexCount(); i += 4) {
    Vector2 low = mesh.GetVertex(i).position, high = mesh.GetVertex(i + 2).position;
    quads.push_back({low.x, low.y, high.x - low.x, high.y - low.y});
  }
  return quads;
}

// A place belongs to the frame if the outline of the cells is within the frame's width of it.
bool IsInFrame(const ListSlotsProvider& cells, Vector2 place) {
  auto isThere = [&](Vector2 at) {
    Vector2 cell = glm::floor(at - cells.StartPosition(1));
    return cells.GetSlot({static_cast<int>(cell.x), static_cast<int>(cell.y)}).isOccupied;
  };
  bool inside = isThere(place);
  float reach = inside ? shape.borderOffset : shape.borderSize - shape.borderOffset;
  for (float x : {-reach, 0.0f, reach}) {
    for (float y : {-reach, 0.0f, reach}) {
      if (isThere(place + Vector2(x, y)) != inside) return true;
    }
  }
  return false;
}

TEST(BorderMesh, FramesAnySetOfCellsWithoutAGap) {
  Random random(7);
  for (int round = 0; round < 60; ++round) {
    std::vector<std::string> rows(5, std::string(5, '.'));
    for (std::string& row : rows) {
      for (char& cell : row) cell = random.Range(0, 3) ? 'X' : '.';
    }
    ListSlotsProvider cells = Cells(rows);
    std::vector<Rect> quads = BorderOf(cells, shape);
    for (float x = -3.475f; x < 3.5f; x += 0.05f) {
      for (float y = -3.475f; y < 3.5f; y += 0.05f) {
        bool isDrawn = std::ranges::any_of(quads, [&](const Rect& quad) { return quad.Contains({x, y}); });
        ASSERT_EQ(isDrawn, IsInFrame(cells, {x, y})) << x << ' ' << y << ' ' << testing::PrintToString(rows);
      }
    }
  }
}

TEST(BorderMesh, ConnectsCellsThatTouchAtACornerOrFramesEachAlone) {
  BorderShape apart = shape;
  apart.dontConnectDiagonalSlots = true;
  EXPECT_EQ(BorderOf(Cells({"X"}), shape).size(), 8u);
  EXPECT_EQ(BorderOf(Cells({".X", "X."}), apart).size(), 16u);
  EXPECT_EQ(BorderOf(Cells({".X", "X."}), shape).size(),
            16u);  // one outer corner less on each cell, but two inner ones
  EXPECT_EQ(BorderOf(Cells({"X.", "XX"}), shape).size(), 8u + 5 + 1);
  EXPECT_EQ(BorderOf(Cells({"..."}), shape).size(), 0u);
}

TEST(BorderMesh, FloorsThatDontConnectStayWithinTheFrame) {
  auto area = [](ListSlotsProvider cells, bool dontConnect) {
    BorderShape floor = shape;
    floor.dontConnectDiagonalSlots = dontConnect;
    MeshBuilder mesh;
    AddFloor(mesh, cells, floor);
    float area = 0;
    for (int i = 0; i < mesh.VertexCount(); i += 4) {
      Vector2 size = mesh.GetVertex(i + 2).position - mesh.GetVertex(i).position;
      area += size.x * size.y;
    }
    return area;
  };
  EXPECT_NEAR(area(Cells({"XX", "XX"}), false), 4, 1e-4);
  EXPECT_NEAR(area(Cells({"X"}), true), 0.8 * 0.8, 1e-4);
  EXPECT_NEAR(area(Cells({"X.", "XX"}), true), 0.8 + 2 * 0.9 * 0.8,
              1e-4);  // the corner between two neighbours is open
}

// The column of the tilemap that each quarter of the middle cell shows, from the lower left to the upper
// right.
TEST(BorderTilemap, ChoosesEachQuarterByItsNeighbours) {
  struct Case {
    std::vector<std::string> rows;
    std::vector<int> columns;
  };
  const Case cases[] = {
      {{"XXX", "XXX", "XXX"}, {0, 0, 0, 0}}, {{"XX.", "XXX", ".XX"}, {1, 0, 0, 1}},
      {{"XXX", ".XX", "XXX"}, {2, 0, 2, 0}}, {{"X.X", "XXX", "XXX"}, {0, 0, 3, 3}},
      {{"...", ".X.", "..."}, {4, 4, 4, 4}}, {{"X.X", ".XX", "XXX"}, {2, 0, 4, 3}},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(testing::PrintToString(c.rows));
    BorderTilemap tilemap;
    BorderTilemapRenderer renderer;
    renderer.tilemap = &tilemap;
    ListSlotsProvider cells = Cells(c.rows);
    renderer.ShowBorder(cells);
    std::vector<int> columns(4, -1);
    const std::vector<Vertex>& vertices = renderer.shape().vertices;
    for (size_t i = 0; i < vertices.size(); i += 4) {
      Vector2 place = (vertices[i].position + vertices[i + 2].position) / 2.0f;
      if (std::abs(place.x) > 0.5f || std::abs(place.y) > 0.5f) continue;  // of another cell
      size_t quarter = (place.x > 0) + 2 * (place.y > 0);
      EXPECT_EQ(static_cast<size_t>(vertices[i].uv[0].y * 4), quarter);
      columns[quarter] = static_cast<int>(vertices[i].uv[0].x * 5);
    }
    EXPECT_EQ(columns, c.columns);
  }
}

// Pictures to look at.
class FloorTest : public RenderingTest {
 public:
  FloorTest() : RenderingTest(1080, 1920) { Show({-540, -960, 1080, 1920}, Color{0.95f, 0.66f, 0.48f, 1}); }
};

TEST_F(FloorTest, FramesAnySetOfCells) {
  struct Case {
    const char* name;
    std::vector<std::string> rows;
  };
  const std::string full = "XXXXXXXXX", cut = ".XXXXXXX.";
  const Case cases[] = {
      {"Full", {full, full, full, full, full, full, full, full, full}},
      {"Corners", {cut, full, full, full, full, full, full, full, cut}},
      {"Holes", {full, full, full, "XX..XXXXX", "XX..X.XXX", full, "XXXXXX.XX", "XXXXX.XXX", full}},
      {"Islands",
       {"XXX...XXX", "XXX...XXX", "XXX..XXXX", "XXX..XXXX", "XXX..XXXX", "XX...XXXX", "X...XXXXX",
        "...XXXXXX", "XX.XXX.XX"}},
  };
  auto* frame = Place("Floor", cell)->Get<TilesFrame>();
  for (const Case& c : cases) {
    ListSlotsProvider cells = Cells(c.rows);
    frame->Show(cells);
    Draw();
    Save(renderer->ReadScreen(), Concat("Floor", c.name));
  }
}

TEST_F(FloorTest, StandsUnderItsPieces) {
  const std::vector<std::string> rows = {".RYBGOPY.", "BOGRYGBRG", "YPBOBGROY", "GROYPBYGP", "RBGPYROBY",
                                         "OYPBRGYPG", "YGRYBOBRP", "OBYPBGOPR", ".RPRGYGB."};
  ListSlotsProvider cells;
  cells.Init({9, 9});
  auto* frame = Place("Floor", cell)->Get<TilesFrame>();
  Object* board = World::Create("Board");
  board->transform().SetLocalScale(Vector3(cell));
  board->Add<SoftBodies>();
  const std::string colors = "RGBYPO";  // as ItemColor has them
  for (int i = 0; i < 81; ++i) {
    char sign = rows[static_cast<size_t>(8 - i / 9)][static_cast<size_t>(i % 9)];
    if (sign == '.') continue;
    cells.AddSlot({{i % 9, i / 9}, true});
    AddPiece(board, {i % 9 - 4, i / 9 - 4, 0}, static_cast<ItemColor>(colors.find(sign)));
  }
  frame->Show(cells);
  Draw();
  EXPECT_LE(renderer->counts().drawCalls, 3);  // one of them is the test's own background
}

TEST_F(FloorTest, CoversAnySetOfCells) {
  const std::string full = "XXXXXXXXX", none = ".........";
  ListSlotsProvider floor = Cells(std::vector<std::string>(13, full));
  ListSlotsProvider cells = Cells({"XXXX.", "XX.XX", "XXXX.", "..X.X"});
  Place("Floor", cell)->Get<TilesFrame>()->Show(floor);
  int place = 0;
  for (const char* cover : {"snow_cover", "bubble_cover", "buried_hole", "belt_hole"}) {
    auto* renderer = World::Create(cover)->Add<BorderTilemapRenderer>();
    renderer->tilemap = LoadAsset<BorderTilemap>(Concat("covers/", cover));
    ASSERT_TRUE(renderer->tilemap);
    renderer->sortingLayer = SortingLayer("pieces");
    renderer->transform().SetLocalScale(Vector3(cell));
    renderer->transform().SetLocalPosition({place % 2 ? 220 : -220, 4.5f * cell - cell * 4 * (place / 2), 0});
    renderer->ShowBorder(cells);
    ++place;
  }
  Draw();
}

}  // namespace
}  // namespace QvMatch3
