#include "engine/ui/Rows.h"

#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

class RowsTest : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Load(R"({"name": "Panel", "rect": {"size": [800, 800]}, "Rows": {}, "children": [
      {"name": "Low", "rect": {"offset": [0, -200]}},
      {"name": "Left", "rect": {"offset": [-100, 100]}},
      {"name": "Right", "rect": {"offset": [100, 110]}, "Group": {"alpha": 0.5}}]})");
  }

  void ShowAt(float time) {
    auto& rows = Get<Rows>("Panel");
    rows.time = time;
    rows.OnAnimated();
  }
  float HeightOf(const char* name) { return World::Find(Concat("Panel/", name))->rect()->offset.y; }
  float AlphaOf(const char* name) { return Get<Group>(Concat("Panel/", name)).alpha; }
};

TEST_F(RowsTest, TheLowerOnesFollow) {
  ShowAt(0);
  EXPECT_EQ(HeightOf("Low"), -260);
  EXPECT_EQ(AlphaOf("Low"), 0);
  ShowAt(0.1f);
  EXPECT_FLOAT_EQ(HeightOf("Left") - 100, HeightOf("Right") - 110) << "objects side by side appear together";
  EXPECT_GT(HeightOf("Left") - 100, HeightOf("Low") + 200);
  ShowAt(1);
  EXPECT_EQ(HeightOf("Left"), 100);
  EXPECT_EQ(HeightOf("Right"), 110);
  EXPECT_EQ(HeightOf("Low"), -200);
  EXPECT_EQ(AlphaOf("Right"), 0.5f) << "its own alpha";
}

TEST_F(RowsTest, EveryRowFindsItsPlaceHoweverItsWayWas) {
  ShowAt(0);
  ShowAt(0.1f);
  World::Find("Panel/Left")->rect()->SetOffset({0, 300});  // moved while the panel is still coming in
  World::Find("Panel")->SetActive(false);
  EXPECT_EQ(HeightOf("Left"), 300);
  EXPECT_EQ(HeightOf("Low"), -200);
  EXPECT_EQ(AlphaOf("Low"), 1);

  World::Find("Panel")->SetActive(true);
  ShowAt(0);
  ShowAt(1);
  EXPECT_EQ(HeightOf("Left"), 300);
}

}  // namespace
}  // namespace engine
