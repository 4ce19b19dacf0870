#include "game/core/VisibilityHelper.h"
#include "game/core/VisualStyleSet.h"
#include "tests/engine/ui/UiTest.h"

namespace {

class Blinks : public Component {
 public:
  int times = 0;
  void OnDisabled() override { ++times; }
};

class Visibility : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    a = World::Create("A", World::Create("Top"));
    b = World::Create("B", a->parent());
  }

  Object *a = nullptr, *b = nullptr;
  VisibilityHelper helper;
};

TEST_F(Visibility, AWidgetIsSwitchedOnceToWhatWasAskedLast) {
  auto* blinks = a->Add<Blinks>();
  VisualStyleSet look{
      {{.visual = &a->transform()}, {VisualStyleSet::ObjectStyle::Action::Hide, &b->transform()}, {}}};
  helper.SetActive(a, false);
  helper.SetActive(b, false);
  look.Apply(helper);
  helper.Complete();
  EXPECT_TRUE(a->activeSelf());
  EXPECT_FALSE(b->activeSelf());
  EXPECT_EQ(blinks->times, 0);
}

TEST_F(Visibility, WhatWasSeenComesBack) {
  b->SetActive(false);
  for (Object* widget : {a, b, static_cast<Object*>(nullptr)}) helper.SaveIsVisible(widget);
  a->parent()->SetActive(false);
  a->SetActive(false);
  for (int i = 0; i < 2; ++i) {
    helper.Complete();
    EXPECT_TRUE(a->activeSelf());
    EXPECT_FALSE(b->activeSelf());
    b->SetActive(true);
  }
}

TEST_F(Visibility, TheLastLineOfALookHolds) {
  using Style = VisualStyleSet::ObjectStyle;
  VisualStyleSet look{{{Style::Action::Show, &a->transform()}, {Style::Action::Hide, &a->transform()}}};
  look.Apply();
  EXPECT_FALSE(a->activeSelf());
  a->SetActive(true);
  look.Apply(helper);
  helper.Complete();
  EXPECT_FALSE(a->activeSelf());
}

}  // namespace
