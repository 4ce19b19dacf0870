// Places in the world, and rectangles: exact right after every write.
#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class Places : public testing::Test {
 protected:
  void SetUp() override { Statics::Reset(); }
  void TearDown() override { Statics::Reset(); }

  static void ExpectNear(Vector3 a, Vector3 b, float within = 1e-3f) {
    EXPECT_LT(glm::distance(a, b), within) << a.x << ' ' << a.y << ' ' << a.z;
  }

  static Object* Rectangle(Object* parent, Vector2 anchorMin, Vector2 anchorMax, Vector2 size) {
    Object* object = World::Create("R", parent, true);
    object->rect()->SetAnchors(anchorMin, anchorMax);
    object->rect()->SetSize(size);
    return object;
  }
};

TEST_F(Places, AnObjectStaysWhereItIsWhenItChangesItsParent) {
  Object *object = World::Create("O"), *parent = World::Create("P");
  Transform &o = object->transform(), &p = parent->transform();
  o.SetPosition({3, 4, 5});
  o.SetLocalEuler({0, 0, 30});
  o.SetLocalScale({2, 3, 4});
  p.SetPosition({10, 0, 0});
  p.SetLocalEuler({0, 0, 120});  // a quarter turn from the object: their axes change places
  p.SetLocalScale({2, 5, 1});
  for (Object* next : {parent, static_cast<Object*>(nullptr)}) {
    object->SetParent(next);
    ExpectNear(o.Position(), {3, 4, 5});
    ExpectNear(o.WorldScale(), {2, 3, 4});
    ExpectNear(o.Rotation() * Vector3(1, 0, 0), {std::cos(glm::radians(30.f)), 0.5f, 0});
  }
  object->SetParent(parent, false);
  ExpectNear(o.LocalPosition(), {3, 4, 5});
}

// A panel opens from nothing, and something is put into it before it can be seen.
TEST_F(Places, NothingGetsLostBelowAParentWithoutSize) {
  Object *panel = World::Create("P"), *part = World::Create("O");
  panel->transform().SetLocalScale({0, 0, 1});
  part->transform().SetPosition({3, 4, 5});
  part->SetParent(panel);
  panel->transform().SetLocalScale({1, 1, 1});
  ExpectNear(part->transform().Position(), {0, 0, 5});
  ExpectNear(part->transform().WorldScale(), {1, 1, 1});
}

TEST_F(Places, WorldValuesFollowEveryWriteAboveThem) {
  Object *top = World::Create("T"), *below = World::Create("B", World::Create("M", top));
  below->transform().SetLocalPosition({1, 0, 0});
  auto place = [&] { return below->transform().Position(); };
  ExpectNear(place(), {1, 0, 0});
  uint32_t version = below->transform().version();
  EXPECT_EQ(below->transform().version(), version);
  top->SetActive(false);
  top->transform().SetLocalEuler({0, 90, 0});
  ExpectNear(place(), {0, 0, -1});
  top->transform().Rotate({0, -90, 0});
  top->transform().SetLocalScale(Vector3(2));
  ExpectNear(place(), {2, 0, 0});
  below->transform().SetPosition({4, 4, 4});
  ExpectNear(below->transform().LocalPosition(), {2, 2, 2});
  EXPECT_NE(below->transform().version(), version);
}

TEST_F(Places, RectanglesHangOnTheirAnchors) {
  Object* panel = Rectangle(nullptr, {0, 0}, {1, 1}, {-80, -120});
  EXPECT_EQ(panel->rect()->rect(), (Rect{-500, -900, 1000, 1800})) << "the whole screen without a margin";

  Object* corner = Rectangle(panel, {1, 1}, {1, 1}, {100, 50});
  corner->rect()->SetPivot({1, 1});
  ExpectNear(corner->transform().Position(), {500, 900, 0});
  corner->rect()->SetOffset({-20, -10});
  auto corners = corner->rect()->WorldCorners();
  ExpectNear(corners[0], {380, 840, 0});
  ExpectNear(corners[1], {380, 890, 0});
  ExpectNear(corners[2], {480, 890, 0});
  ExpectNear(corners[3], {480, 840, 0});

  panel->rect()->SetSize({-280, -120});  // 200 narrower
  ExpectNear(corner->transform().Position(), {380, 890, 0});

  Object* bar = Rectangle(panel, {0, 0.5f}, {1, 0.5f}, {-100, 30});
  bar->rect()->SetPivot({0, 0.5f});
  EXPECT_EQ(bar->rect()->rect(), (Rect{0, -15, 700, 30}));
  ExpectNear(bar->transform().Position(), {-400, 0, 0});
  bar->rect()->SetActualSize({300, 60});
  EXPECT_EQ(bar->rect()->rect(), (Rect{0, -30, 300, 60}));
  bar->transform().SetPosition({7, 8, 9});
  ExpectNear(bar->transform().Position(), {7, 8, 9});
}

}  // namespace
}  // namespace engine
