#include "game/core/LineUp.h"

#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace {

TEST(LineUp, TakesAsMuchRoomAsIsShown) {
  Statics::Reset();
  Object* parent = World::Create("Parent", nullptr, true);
  std::vector<Ref<RectTransform>> widgets;
  for (Vector2 size : {Vector2(100, 40), Vector2(60, 80), Vector2(20, 20), Vector2(40, 20)}) {
    widgets.push_back(World::Create("Widget", parent, true)->rect());
    widgets.back()->SetSize(size);
    widgets.back()->SetLocalPosition({7, 7, 0});
  }
  widgets[1]->object().SetActive(false);
  widgets.emplace_back();  // a widget that was destroyed

  EXPECT_EQ(LineUp(widgets, Line::Row, 10), 180);
  for (auto [i, x] : {std::pair{0, -40}, {2, 30}, {3, 70}})
    EXPECT_EQ(widgets[static_cast<size_t>(i)]->LocalPosition(), Vector3(x, 7, 0)) << "it stays at its height";

  EXPECT_EQ(LineUp(widgets, Line::Column, 10, 5), 100);
  for (auto [i, y] : {std::pair{0, 35}, {2, -5}, {3, -35}})
    EXPECT_EQ(widgets[static_cast<size_t>(i)]->LocalPosition().y, static_cast<float>(y))
        << "the first on top";
  EXPECT_EQ(LineUp(std::vector<RectTransform*>(), Line::Row, 10), 0);
  Statics::Reset();
}

}  // namespace
