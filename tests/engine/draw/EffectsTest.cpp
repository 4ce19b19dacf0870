// Particles, trails and lightning: how long they live, and where they are.
#include "engine/base/Clock.h"
#include "engine/base/Json.h"
#include "engine/draw/Lightning.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

// Moves an object, as late in the frame as a component can.
class Mover : public Component {
 public:
  Ref<Transform> moved;
  Vector3 place{0};

  void OnLateFrame() override { moved->SetLocalPosition(place); }
  FIELDS()
};

class EffectsTest : public testing::Test {
 protected:
  SteppedClock clock;
  Object* top = nullptr;

  EffectsTest() {
    Log::Keep();
    Clock::Use(&clock);
    RegisterDraw();
    top = World::Create("Top");
    Frame();
  }
  ~EffectsTest() override { Statics::Reset(); }

  void Frame(float seconds = 0.02f) {
    clock.seconds += seconds;
    Clock::BeginFrame();
    World::RunFrame();
    World::FreeDestroyed();
  }

  // One particle that does nothing by itself.
  ParticleSystem* Source() {
    auto* source = World::Create("Source", top)->Add<ParticleSystem>();
    source->rate = 0;
    source->bursts = {{}};
    source->speed = 0;
    source->lifetime = 10;
    return source;
  }

  // The area that the drawable covers in the world.
  static Rect Covered(Drawable& drawable) {
    MeshBuilder mesh;
    drawable.BuildMesh(mesh);
    if (mesh.VertexCount() == 0) return {};
    Vector2 low{1e9f}, high{-1e9f};
    for (const Vertex& vertex : mesh.mesh().vertices) {
      Vector2 place(drawable.transform().ToWorld(vertex.position));
      low = glm::min(low, place);
      high = glm::max(high, place);
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
  }

  static void ExpectNear(Vector2 place, Vector2 wanted) {
    EXPECT_NEAR(glm::distance(place, wanted), 0, 1e-3f) << place.x << " " << place.y;
  }
};

TEST_F(EffectsTest, AnEffectLivesEquallyLongWithAndWithoutAScreen) {
  auto framesAlive = [&](Renderer* renderer) {
    auto* source = Source();
    source->object().SetActive(false);
    source->delay = 0.1f;
    source->bursts = {{}, {0.2f, 3}};
    source->lifetime = 0.3f;
    EXPECT_FALSE(source->IsAlive());
    source->object().SetActive(true);
    EXPECT_TRUE(source->IsAlive()) << "as soon as SetActive returns";
    int frames = 0;
    for (; source->IsAlive() && frames < 100; ++frames) {
      Frame();
      if (renderer) renderer->Draw(64, 64);
    }
    EXPECT_EQ(source->ParticleCount(), 0);
    return frames;
  };
  int without = framesAlive(nullptr);
  EXPECT_NEAR(static_cast<float>(without) * 0.02f, 0.1f + 0.2f + 0.3f, 0.05f);
  Renderer nothing(Renderer::Output::Nothing);
  EXPECT_EQ(framesAlive(&nothing), without);
  OffscreenContext context(64, 64);
  Renderer window(Renderer::Output::Window);
  EXPECT_EQ(framesAlive(&window), without);
}

TEST_F(EffectsTest, AnEndlessOneEndsWhenItMayNotEmit) {
  auto* source = Source();
  source->loop = true;
  source->rate = 50;
  source->duration = 0.1f;
  source->lifetime = 0.1f;
  for (int i = 0; i < 100; ++i) Frame();
  EXPECT_NEAR(source->ParticleCount(), 5 + 1, 1);  // of the flow, and of the burst in each round
  source->emits = false;
  EXPECT_TRUE(source->IsAlive());
  for (int i = 0; i < 6; ++i) Frame();
  EXPECT_FALSE(source->IsAlive());
}

TEST_F(EffectsTest, ParticlesStayBehindOrGoAlong) {
  for (bool staysBehind : {true, false}) {
    auto* source = Source();
    source->staysBehind = staysBehind;
    source->transform().SetLocalPosition({10, 0, 0});
    source->transform().SetLocalScale({2, 2, 1});
    Frame();
    ExpectNear(Covered(*source).Center(), {10, 0});
    source->transform().SetLocalPosition({50, 5, 0});
    source->transform().SetLocalScale({3, 3, 1});
    source->transform().SetLocalEuler({0, 0, 90});
    Frame();
    ExpectNear(Covered(*source).Center(), staysBehind ? Vector2(10, 0) : Vector2(50, 5));
    EXPECT_NEAR(Covered(*source).width, staysBehind ? 2 : 3, 1e-3f);
  }
}

TEST_F(EffectsTest, SparksComeFromWhatAPictureShows) {
  Picture picture{64, 64, Pixels(64 * 64, Color32{0, 0, 0, 0})};
  for (int y = 0; y < 16; ++y) {  // its upper left corner, and a bit of the lower right one
    for (int x = 0; x < 32; ++x) picture.pixels[static_cast<size_t>(64 * y + x)] = {255, 255, 255, 255};
    for (int x = 56; x < 64; ++x)
      picture.pixels[static_cast<size_t>(64 * (48 + y) + x)] = {255, 255, 255, 255};
  }
  Texture shape(picture);
  shape.TakePixels(false);
  auto* source = Source();
  source->bursts = {{0, 500}};
  source->size = 0;
  source->area = {200, 100};
  source->shape = &shape;
  Frame();
  MeshBuilder mesh;
  source->BuildMesh(mesh);
  int left = 0;
  for (int i = 0; i < mesh.VertexCount(); i += 4) {
    const Vector2 place(mesh.GetVertex(i).position);
    const bool isLeft = Rect(-100, 25, 100, 25).Contains(place);
    EXPECT_TRUE(isLeft || Rect(75, -50, 25, 25).Contains(place)) << place.x << ' ' << place.y;
    left += isLeft;
  }
  EXPECT_NEAR(left, 400, 60) << "in proportion to the visible area";
}

TEST_F(EffectsTest, AFastSourceLeavesNoGaps) {
  auto* source = Source();
  source->bursts.clear();
  source->rate = 100;
  source->staysBehind = true;
  source->size = 0;
  Frame();
  source->transform().SetLocalPosition({100, 0, 0});
  Frame(0.1f);
  MeshBuilder mesh;
  source->BuildMesh(mesh);
  ASSERT_GE(mesh.VertexCount(), 4 * 10);
  for (int i = 4; i < mesh.VertexCount(); i += 4) {
    EXPECT_NEAR(mesh.GetVertex(i).position.x - mesh.GetVertex(i - 4).position.x, 10, 0.1f);
  }
}

TEST_F(EffectsTest, TheWayOfAParticleDoesNotDependOnTheFrameRate) {
  auto place = [&](int frames) {
    auto* source = Source();
    source->direction = 60;
    source->spread = 0;
    source->speed = 8;
    source->drag = 2;
    source->gravity = 9;
    Frame(0);
    for (int i = 0; i < frames; ++i) Frame(0.5f / static_cast<float>(frames));
    return Covered(*source).Center();
  };
  Vector2 slow = place(5);
  ExpectNear(place(50), slow);
  EXPECT_NEAR(slow.x, 8 * 0.5f * (1 - std::exp(-1.0f)) / 2, 1e-3f);
}

TEST_F(EffectsTest, GravityPullsDownHoweverTheSourceIsTurned) {
  for (bool staysBehind : {true, false}) {
    auto* source = Source();
    source->staysBehind = staysBehind;
    source->gravity = 10;
    source->transform().SetLocalEuler({0, 0, 90});
    source->transform().SetLocalScale({2, 2, 1});
    Frame();
    for (int i = 0; i < 10; ++i) Frame(0.1f);
    ExpectNear(Covered(*source).Center(), {0, -10});
  }
}

TEST_F(EffectsTest, EffectsAreDrawnAtThePlacesOfThisFrameWhoeverCameFirst) {
  auto* source = Source();
  source->staysBehind = true;
  auto* trail = World::Create("Trail", &source->object())->Add<Trail>();
  auto* lightning = World::Create("Lightning")->Add<Lightning>();
  lightning->source = &top->transform();
  lightning->destination = &source->transform();
  auto* mover = World::Create("Mover")->Add<Mover>();
  mover->moved = &source->transform();
  mover->place = {30, 0, 0};
  Frame();
  ExpectNear(Covered(*source).Center(), {30, 0});
  EXPECT_NEAR(Covered(*lightning).Max().x, 30, 0.2f);
  mover->place = {40, 0, 0};
  Frame();
  EXPECT_NEAR(Covered(*trail).x, 30, 1e-3f);
  EXPECT_NEAR(Covered(*trail).Max().x, 40, 1e-3f);
}

TEST_F(EffectsTest, NothingJoinsTheOldPlaceOfATrailWithTheNew) {
  auto* trail = World::Create("Trail", top)->Add<Trail>();
  Transform& place = trail->transform();
  auto move = [&](float from) {
    for (int i = 0; i < 5; ++i) {
      place.SetLocalPosition({from + static_cast<float>(i), 0, 0});
      Frame();
    }
  };
  move(0);
  EXPECT_NEAR(Covered(*trail).width, 4, 1e-3f);

  void (*jumps[])(Trail&) = {
      [](Trail& t) { t.Clear(); },
      [](Trail& t) { t.Hide(), t.Show(); },
      [](Trail& t) { t.object().SetActive(false), t.object().SetActive(true); },
  };
  float from = 100;
  for (auto jump : jumps) {
    place.SetLocalPosition({from, 0, 0});
    jump(*trail);
    move(from);
    EXPECT_NEAR(Covered(*trail).x, from, 1e-3f);
    from += 100;
  }

  trail->emits = false;
  EXPECT_TRUE(trail->IsAlive());
  for (int i = 0; i < 25; ++i) Frame();
  EXPECT_FALSE(trail->IsAlive());
}

TEST_F(EffectsTest, LightningIsRestlessButMeetsItsEnds) {
  auto* lightning = World::Create("Lightning")->Add<Lightning>();
  auto end = [&](Vector3 at) {
    Transform& place = World::Create("End")->transform();
    place.SetLocalPosition(at);
    return &place;
  };
  lightning->source = end({1, 1, 0});
  lightning->destination = end({7, 1, 0});
  lightning->width = 0;
  std::vector<Vertex> last;
  for (int i = 0; i < 10; ++i) {
    Frame();
    MeshBuilder mesh;
    lightning->BuildMesh(mesh);
    auto& points = mesh.mesh().vertices;
    ExpectNear(points.front().position, {1, 1});
    ExpectNear(points.back().position, {7, 1});
    Rect covered = Covered(*lightning);
    EXPECT_GT(covered.height, 0.02f);
    EXPECT_LE(covered.height, 2 * lightning->swerve);
    if (!last.empty()) EXPECT_NE(points[6].position, last[6].position);
    last = points;
  }
  lightning->destination->SetLocalPosition({1, 1, 0});  // it has not grown yet
  EXPECT_EQ(Covered(*lightning), Rect());
}

class Panel : public DrawGroup {
 public:
  float Alpha() const override { return 0.5f; }
  std::optional<Rect> Clip() const override { return Rect{-100, -100, 200, 200}; }
};

class EffectPictureTest : public DrawTest {};

TEST_F(EffectPictureTest, InTheInterfaceAnEffectFadesAndIsCutOffAtItsPlaceInTheTree) {
  Object* panel = World::Create("Panel");
  panel->Add<Panel>();
  Show({-100, -100, 200, 200}, red, panel);
  auto* effect = World::Create("Effect", panel)->Add<ParticleSystem>();
  effect->speed = 0;
  effect->size = 800;
  Show({50, -100, 50, 200}, blue);
  World::RunFrame();
  Picture picture = Draw();
  Color32 middle = At(picture, {0, 0});
  EXPECT_NEAR(middle.r, 191, 3);  // half of white over half of red
  EXPECT_NEAR(middle.g, 128, 3);
  EXPECT_EQ(At(picture, {75, 0}), Color32(blue));
  EXPECT_EQ(At(picture, {0, 150}), Color32(black));
}

TEST_F(EffectsTest, ContentNamesOneValueOrTwo) {
  auto read = [](auto value, const char* text) {
    FieldReader reader("test");
    ValueTypeOf<decltype(value)>().Read(&value, ParseJson(text), reader);
    Json stored;
    ValueTypeOf<decltype(value)>().Write(&value, stored);
    auto again = value;
    ValueTypeOf<decltype(value)>().Read(&again, stored, reader);
    EXPECT_EQ(again, value) << text;
    EXPECT_EQ(reader.errors(), 0);
    return value;
  };
  EXPECT_EQ(read(Between(), "3"), Between(3));
  EXPECT_EQ(read(Between(), "[2, 4.5]"), Between(2, 4.5f));
  EXPECT_FALSE(read(ColorBetween(), "\"#FF0000\"").isRandom);
  EXPECT_EQ(read(ColorBetween(), "[\"#FF0000\", \"#0000FF\"]"), (ColorBetween{red, blue, true}));
  auto keys = read(ColorKeys(), "[[0, \"#FF0000\"], [0.5, \"#0000FF\"]]");
  EXPECT_EQ(keys.At(0.25f), (Color{0.5f, 0, 0.5f, 1}));
  EXPECT_EQ(keys.At(0.75f), blue);
}

}  // namespace
}  // namespace engine
