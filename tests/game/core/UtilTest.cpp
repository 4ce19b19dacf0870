#include "game/core/QvUtil.h"

#include "tests/engine/ui/UiTest.h"

namespace {

class Util : public UiTest {};

// Counts how often it is shown and hidden.
class Switched : public Component {
 public:
  int shown = 0, hidden = 0;

  void OnEnabled() override { ++shown; }
  void OnDisabled() override { ++hidden; }
};

TEST_F(Util, ShowsAndHidesByAnObjectsOwnFlag) {
  Object* top = World::Create("Top");
  Object* below = World::Create("Below", top);
  auto* switched = below->Add<Switched>();
  QvUtil::Show(below);
  EXPECT_EQ(switched->shown, 1) << "it was switched on already";
  QvUtil::Hide(top);
  QvUtil::Hide(switched);
  QvUtil::Show(top);
  EXPECT_FALSE(below->active()) << "it was also hidden itself";
  EXPECT_EQ(switched->shown, 1);

  std::vector<Ref<Transform>> some{nullptr, &top->transform()};
  QvUtil::Hide(some);
  EXPECT_FALSE(top->activeSelf());
  QvUtil::Show(static_cast<Object*>(nullptr));
  QvUtil::ChangeText(nullptr, 7);
}

TEST_F(Util, TellsWhatIsText) {
  for (const char* empty : {"", "   ", "\t\n", "\u00a0\u3000"}) EXPECT_FALSE(QvUtil::HasText(empty)) << empty;
  for (const char* text : {"a", " b", "\u3000字"}) EXPECT_TRUE(QvUtil::HasText(text)) << text;
  EXPECT_EQ(QvUtil::FirstCharToUpper("élan vital"), "Élan vital");
  EXPECT_EQ(QvUtil::FirstCharToUpper(""), "");
}

TEST_F(Util, MeasuresAngles) {
  struct {
    Vector2 from, to;
    float angle;
  } turns[] = {{{1, 0}, {0, 1}, 90},
               {{0, 1}, {1, 0}, -90},
               {{1, 0}, {-1, 0}, 180},
               {{2, 2}, {3, 3}, 0},
               {{0, 0}, {1, 0}, 0}};
  for (auto& t : turns)
    EXPECT_NEAR(QvUtil::SignedAngle(t.from, t.to), t.angle, 0.05f) << t.to.x << " " << t.to.y;

  struct {
    Vector3 direction;
    float angle;
  } directions[] = {{{1, 1, 0}, 45}, {{-1, 1, 0}, -45}, {{1, -1, 0}, -135}, {{0, 2, 0}, 0}, {{0, 0, 0}, 0}};
  for (auto& d : directions) EXPECT_NEAR(QvUtil::VisualRotationAngleUpAxis(d.direction), d.angle, 0.05f);
}

TEST_F(Util, MeasuresAreasWithTheirTurn) {
  std::vector<Vector2> clockwise{{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  EXPECT_EQ(QvUtil::SignedArea(clockwise), 1);
  std::ranges::reverse(clockwise);
  EXPECT_EQ(QvUtil::SignedArea(clockwise), -1);
  EXPECT_EQ(QvUtil::SignedArea({{3, 4}}), 0);
  EXPECT_EQ(QvUtil::SignedArea({}), 0);
}

TEST_F(Util, FindsTheLayerOfAMask) {
  for (auto [mask, layer] : {std::pair(1, 0), {8, 3}, {12, 3}, {0, 31}, {-5, 31}})
    EXPECT_EQ(QvUtil::ToLayer(mask), layer);
  Object* top = World::Create("Top");
  Object* below = World::Create("Below", World::Create("Between", top));
  QvUtil::SetLayerMaskRecursively(top, 8);
  EXPECT_EQ(top->layer, 3);
  EXPECT_EQ(below->layer, 3);
}

TEST_F(Util, AShuffleDrawsOnceForEachElementOverTheWholeList) {
  struct Draws {
    std::vector<int> draws{2, 2, 0};
    size_t next = 0;
    int Range(int low, int high) {
      EXPECT_EQ(low, 0);
      EXPECT_EQ(high, 3);
      return draws.at(next++);
    }
  } random;
  std::vector<char> letters{'a', 'b', 'c'};
  QvUtil::Shuffle(letters, random);  // c b a, c a b, b a c
  EXPECT_EQ(letters, (std::vector{'b', 'a', 'c'}));
  EXPECT_EQ(random.next, 3u);
}

TEST_F(Util, AnIntersectionHasEveryPair) {
  std::vector<int> common{9};
  QvUtil::Intersection({1, 2, 2}, {2, 2, 3}, common);
  EXPECT_EQ(common, (std::vector{2, 2, 2, 2}));
}

TEST_F(Util, CopiesATransformAcrossParents) {
  Object* parent = World::Create("Parent");
  parent->transform().SetLocalPosition({10, 0, 0});
  Object* from = World::Create("From", parent);
  from->transform().SetLocalPosition({1, 2, 3});
  from->transform().SetLocalScale({4, 5, 6});
  from->transform().SetLocalEuler({0, 0, 90});
  Object* to = World::Create("To");
  QvUtil::CopyWorldTransform(from->transform(), to->transform());
  EXPECT_EQ(to->transform().LocalPosition(), Vector3(11, 2, 3));
  EXPECT_EQ(to->transform().scale, Vector3(4, 5, 6));
  EXPECT_NEAR(ToEuler(to->transform().Rotation()).z, 90, 0.01f);
}

TEST_F(Util, ColoursRepeat) {
  EXPECT_EQ(QvUtil::colorProvider.GetColor(-3), (Color{1, 0, 0, 1}));
  EXPECT_EQ(QvUtil::colorProvider.GetColor(9), (Color{0, 1, 0, 1}));
}

class Rectangles : public UiTest {
 protected:
  static RectTransform& Make(Vector2 place, Vector2 size, Object* parent = nullptr) {
    RectTransform& rect = *World::Create("Rect", parent, true)->rect();
    rect.SetSize(size);
    rect.SetPosition(Vector3(place, 0));
    return rect;
  }
  static void ExpectAt(const RectTransform& rect, Vector3 place) {
    EXPECT_NEAR(glm::distance(rect.Position(), place), 0, 1e-3f)
        << rect.Position().x << " " << rect.Position().y;
  }

  const UIUtil& util = QvUtil::uiUtil;
};

TEST_F(Rectangles, AreMeasuredInTheWorld) {
  RectTransform &a = Make({100, 0}, {20, 10}), &b = Make({-50, 30}, {10, 10});
  a.SetLocalScale({2, 3, 1});
  EXPECT_EQ(util.GetWorldDimensions(a), Vector2(40, 30));
  auto box = util.GetAABB({&a, nullptr, &b});
  EXPECT_EQ(box.first, Vector2(-55, -15));
  EXPECT_EQ(box.second, Vector2(120, 35));
  EXPECT_GT(util.GetAABB({}).first.x, util.GetAABB({}).second.x);
}

TEST_F(Rectangles, ArePlacedInEachOther) {
  RectTransform &space = Make({0, 0}, {200, 100}), &thing = Make({500, 500}, {20, 10});
  util.PositionRectInsideRect(space, thing, {50, 100});
  ExpectAt(thing, {-50, 50, 0});
  util.PositionRectInsideRect(space, thing, {300, 0});
  ExpectAt(thing, {200, -50, 0});

  util.RestrictRectTransform(thing, space);
  ExpectAt(thing, {90, -45, 0});
  thing.SetSize({300, 10});
  util.RestrictRectTransform(thing, space);
  ExpectAt(thing, {-50, -45, 0});  // too wide: it sticks out to the left
}

TEST_F(Rectangles, StretchOverWhatTheCameraSees) {
  auto* camera = World::Create("Camera")->Add<Camera>();
  RectTransform& wide = Make({0, 0}, {2160, 1920});
  RectTransform& thing = Make({0, 0}, {20, 10}, &wide.object());
  util.AnchorRectInsideScreen(thing, *camera);
  EXPECT_NEAR(thing.anchorMax.x, 0.5f, 1e-4f);
  EXPECT_NEAR(thing.anchorMax.y, 1, 1e-4f);
  EXPECT_NEAR(thing.rect().width, 1080, 0.1f);
  EXPECT_NEAR(thing.WorldCorners()[0].x, -1080, 0.1f);
}

}  // namespace
