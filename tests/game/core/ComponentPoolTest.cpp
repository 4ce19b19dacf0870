#include "game/core/ComponentPool.h"

#include "engine/ui/Label.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class Pool : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Load(R"({"name": "List", "scale": [2, 2, 2], "children": [
              {"name": "Row", "Label": {}, "rect": {"size": [300, 80]}}]})");
    pool.parent = &World::Find("List")->transform();
    pool.templateObject = World::Find("List/Row");
  }

  std::vector<Object*> Take(int count) {
    std::vector<Object*> taken;
    for (int i = 0; i < count; ++i) taken.push_back(pool.Next());
    return taken;
  }

  ComponentPool pool;
};

TEST_F(Pool, CopiesComeBackInTheOrderInWhichTheyWereHandedOut) {
  auto first = Take(3);
  pool.Clear();
  EXPECT_FALSE(pool.templateObject->activeSelf()) << "the template itself isn't shown";
  EXPECT_EQ(Take(3), first);
  Object* fourth = pool.Next();
  EXPECT_EQ(std::ranges::find(first, fourth), first.end());

  pool.Clear();
  Take(2);
  pool.Clear();  // two were used, two more were free
  first.push_back(fourth);
  EXPECT_EQ(Take(4), first);
}

TEST_F(Pool, OnlyWhatIsLeftOverIsHidden) {
  pool.Clear();
  auto rows = Take(3);
  for (Object* row : rows) row->SetActive(true);
  pool.Clear();
  EXPECT_TRUE(pool.Next()->activeSelf()) << "Next returns a copy as it was left";
  pool.HideNotUsed();
  EXPECT_TRUE(rows[0]->activeSelf());
  EXPECT_FALSE(rows[1]->activeSelf());
  EXPECT_FALSE(pool.Next()->activeSelf());
  EXPECT_TRUE(pool.Next<Label>(true)->object().activeSelf());
}

TEST_F(Pool, ACopyThatWasDestroyedIsNotHandedOut) {
  auto rows = Take(3);
  pool.Clear();
  rows[0]->Destroy();
  rows[1]->Destroy();
  pool.HideNotUsed();
  EXPECT_EQ(pool.Next(), rows[2]);
  EXPECT_TRUE(pool.Next());
}

TEST_F(Pool, CopiesKeepTheirPlaceInTheWorldUnlessToldOtherwise) {
  auto* row = pool.templateObject->rect();
  Vector3 scale = row->WorldScale();
  EXPECT_EQ(pool.Next()->transform().WorldScale(), scale);
  row->SetLocalScale(Vector3(3));
  row->SetLocalEuler({0, 0, 30});
  pool.resetScale = pool.resetRotation = true;
  Transform& copy = pool.Next()->transform();
  EXPECT_EQ(copy.scale, Vector3(1));
  EXPECT_EQ(copy.LocalRotation(), Quaternion(1, 0, 0, 0));
  EXPECT_EQ(pool.templateSizeDelta(), Vector2(300, 80));
  EXPECT_EQ(row->scale, Vector3(1));
}

TEST_F(Pool, WhatIsMadeForACallerIsHisAndWithoutATemplateThereIsNothing) {
  Object* own = pool.Instantiate();
  pool.Clear();
  EXPECT_NE(pool.Next(), own);
  pool.Clear();
  pool.templateObject = nullptr;
  EXPECT_FALSE(pool.Next());
  EXPECT_FALSE(pool.Next<Label>());
  EXPECT_FALSE(pool.Instantiate());
}

}  // namespace
