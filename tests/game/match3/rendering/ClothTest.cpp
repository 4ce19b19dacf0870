#include "game/match3/rendering/ClothDemo.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "tests/game/match3/rendering/RenderingTest.h"

namespace QvMatch3 {
namespace {

using QvCloth::AttachPos;
using QvCloth::ClothSettings;
using QvCloth::PointWorld;
using QvCloth::SquareCloth;

// A piece that falls by three cells, frame by frame.
struct Fall {
  static constexpr float cells = 3, gravity = 40, fastest = 14;

  float time = 0, way = 0, speed = 0, landed = 0;

  float Go(float frame) {  // returns the distance fallen in this frame
    time += frame;
    speed = std::min(fastest, speed + gravity * frame);
    float step = std::min(speed * frame, cells - way);
    way += step;
    if (way >= cells && !landed) landed = time;
    return step;
  }
};

float Height(const PointWorld& world, int sheet) {
  int rows = world.cloth().settings.rowCount, columns = world.cloth().settings.columnCount;
  return world.Point(sheet, world.cloth().GetPointIndex(columns / 2, rows)).y -
         world.Point(sheet, columns / 2).y;
}

TEST(PointWorld, AFallingSheetStretchesFlattensWhereItLandsAndSettles) {
  for (float framesPerSecond : {60.0f, 90.0f, 144.0f}) {
    SCOPED_TRACE(framesPerSecond);
    PointWorld world{ClothSettings{}};
    const int sheet = world.Add();
    const float size = world.cloth().settings.size.y, frame = 1 / framesPerSecond;
    float tallest = 0, lowest = size;
    Fall fall;
    while (!fall.landed || fall.time < fall.landed + 0.17f) {
      world.Move(sheet, {0, -fall.Go(frame)});
      world.Step(frame);
      (fall.landed ? lowest : tallest) =
          fall.landed ? std::min(lowest, Height(world, sheet)) : std::max(tallest, Height(world, sheet));
    }
    EXPECT_NEAR(tallest / size, 1.09, 0.03);
    EXPECT_NEAR(lowest / size, 0.89, 0.03);
    EXPECT_LT(world.Unrest(sheet), 0.01f);
  }
}

TEST(PointWorld, SheetsKeepTheirOwnMotionWhenOthersComeAndGo) {
  ClothSettings settings;
  settings.stiffnessRandom = 0;
  PointWorld alone(settings), many(settings);
  for (int i = 0; i < 20; ++i) many.Add();
  int sheet = 19;
  alone.Add();
  for (int i = 0; i < 30; ++i) {
    alone.Move(0, {0.1f, -0.02f * static_cast<float>(i)});
    many.Move(sheet, {0.1f, -0.02f * static_cast<float>(i)});
    many.Move(i % 3, {0.3f, 0.2f});
    alone.Step(0.0167f);
    many.Step(0.0167f);
    if (i == 10) {
      many.Remove(sheet = 3);  // the last sheet takes its number
      many.Add();
    }
  }
  for (size_t i = 0; i < alone.cloth().points.size(); ++i) {
    EXPECT_EQ(alone.Point(0, static_cast<int>(i)), many.Point(sheet, static_cast<int>(i))) << i;
  }
}

TEST(SquareCloth, PinsWhatItsAttachmentSays) {
  auto pins = [](AttachPos attachPos, int columns, int rows) {
    ClothSettings settings{.rowCount = rows, .columnCount = columns, .attachPos = attachPos};
    return SquareCloth(settings).fixedPoints;
  };
  using Points = std::vector<int>;
  EXPECT_EQ(pins(AttachPos::Top, 6, 3), (Points{21, 27}));
  EXPECT_EQ(pins(AttachPos::Center, 4, 4), (Points{12}));
  EXPECT_EQ(pins(AttachPos::Center, 3, 3), (Points{5, 9, 6, 10}));
  EXPECT_EQ(pins(AttachPos::BottomCenter, 3, 2), (Points{1, 2}));
  SquareCloth cloth{ClothSettings{}};
  EXPECT_EQ(cloth.springs.size(), 102u);
  EXPECT_EQ(cloth.constraints.size(), 72u);
}

class ClothTest : public RenderingTest {
 public:
  static constexpr float frame = 1 / 60.0f;

  SteppedClock clock;
  Object* board = nullptr;
  SoftBodies* bodies = nullptr;

  ClothTest() : RenderingTest(540, 960) {
    Clock::Use(&clock);
    Show({-540, -960, 1080, 1920}, Color{0.35f, 0.2f, 0.41f, 1});
    board = World::Create("Board");
    bodies = board->Add<SoftBodies>();
    board->transform().SetLocalScale(Vector3(2 * cell));
  }
  ~ClothTest() override { Clock::Use(nullptr); }

  void Frame() {
    clock.seconds += frame;
    Clock::BeginFrame();
    World::RunFrame();
  }
};

// A picture to look at: frames side by side, in which the piece falls, lands and settles.
TEST_F(ClothTest, FallsLikeASoftThing) {
  ClothDemo* piece = AddPiece(board, {0, 1.5f, 0}, ItemColor::Red);
  Frame();
  constexpr int width = 130, first = (540 - width) / 2;
  Picture film;
  film.height = height;
  std::vector<Picture> frames;
  Fall fall;
  for (int i = 0; i < 38; ++i) {
    piece->transform().SetLocalPosition({0, 1.5f - fall.way, 0});
    Frame();
    fall.Go(frame);
    if (i < 14 ? i % 3 == 0 : i >= 20) frames.push_back(Draw());
  }
  film.width = width * static_cast<int>(frames.size());
  for (int y = 0; y < height; ++y) {
    for (const Picture& picture : frames) {
      for (int x = 0; x < width; ++x) film.pixels.push_back(picture.At(first + x, y));
    }
  }
  Save(film, "FallOfAPiece");
}

TEST_F(ClothTest, APieceAtRestIsExactlyItsPicture) {
  ClothDemo* piece = AddPiece(board, {0, 0, 0}, ItemColor::Blue);
  Frame();
  Picture before = Draw();
  EXPECT_EQ(bodies->AwakeCount(), 0);

  piece->transform().SetLocalPosition({0, 0.2f, 0});
  Frame();
  EXPECT_EQ(bodies->AwakeCount(), 1);
  EXPECT_NE(Draw().pixels, before.pixels);
  piece->transform().SetLocalPosition({0, 0, 0});
  int frames = 0;
  while (bodies->AwakeCount() && ++frames < 60) Frame();
  EXPECT_LT(frames, 20);
  EXPECT_EQ(Draw().pixels, before.pixels);

  Frame();
  Draw();
  EXPECT_EQ(renderer->counts().meshesBuilt, 0);
}

TEST_F(ClothTest, FeelsNothingOfAJumpOrWhenItIsStiff) {
  ClothDemo* piece = AddPiece(board, {0, 0, 0}, ItemColor::Green);
  piece->transform().SetLocalPosition({0, 1, 0});
  piece->Init();
  Frame();
  EXPECT_TRUE(piece->isSleeping());

  piece->directlyFollow = true;
  piece->transform().SetLocalPosition({0, 2, 0});
  Frame();
  EXPECT_TRUE(piece->isSleeping());

  piece->directlyFollow = false;
  piece->transform().SetLocalPosition({0, 1, 0});
  Frame();
  EXPECT_FALSE(piece->isSleeping());
  piece->object().SetParent(nullptr);  // the piece flies off, and the board is destroyed
  board->Destroy();
  EXPECT_TRUE(piece->isSleeping());
  Frame();
  Draw();
  piece->object().Destroy();
}

}  // namespace
}  // namespace QvMatch3
