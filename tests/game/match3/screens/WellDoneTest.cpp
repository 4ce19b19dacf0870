#include "game/match3/screens/WellDoneScreen.h"
#include "tests/game/shell/ShellTest.h"

namespace {

using QvMatch3::WellDoneContainer;
using QvMatch3::WellDoneScreen;

class WellDone : public ShellTest {
 protected:
  void SetUp() override {
    ShellTest::SetUp();
    Register<WellDoneContainer>();
    Register<WellDoneScreen>();
    Content::AddFile("assets/Banner.json", R"({"type": "Animation", "states": [
      {"name": "In", "duration": 0.2}, {"name": "Out", "duration": 0.3}]})");
    Load(R"({"name": "Nav", "QvMatch3.NavigationManager": {"objectsList": [{"object": "Screens/WellDone"}]}},
            {"name": "Screens", "children": [
              {"name": "Home"},
              {"name": "WellDone",
               "QvMatch3.WellDoneScreen": {"container": "./Banner", "mainTextLabel": "./Banner/Text"},
               "children": [{"name": "Banner", "active": false, "Animator": {"animation": "Banner"},
                 "QvMatch3.WellDoneContainer": {"inStateName": "In", "outStateName": "Out", "centerDuration": 0.5,
                                                "animator": ".", "director": "."},
                 "children": [{"name": "Text", "rect": {}, "Label": {}}]}]}]})");
  }
};

TEST_F(WellDone, TheBannerCallsBackOnceItIsGone) {
  using Type = WellDoneContainer::AnimationType;
  nav().Push(World::Find("Screens/WellDone"), true);
  auto& banner = Get<WellDoneContainer>("Screens/WellDone/Banner");
  banner.Hide();
  struct {
    Type type;
    float centre, duration;
  } cases[] = {{Type::InAndOout, 0.5f, 1},
               {Type::InAndOout, 0, 0.5f},
               {Type::SingleAnimation, 0.5f, 0.2f},
               {Type::Director, 0.5f, 0.2f},
               {static_cast<Type>(9), 0.5f, 0.2f}};
  for (auto& c : cases) {
    int heard = 0;
    banner.animationType = c.type;
    banner.centerDuration = c.centre;
    banner.Show({[&] {
      ++heard;
      EXPECT_FALSE(banner.object().active());
    }});
    Frames(c.duration - 0.02f);
    EXPECT_EQ(heard, 0) << c.duration;
    Frames(0.1f);
    EXPECT_EQ(heard, 1) << c.duration;
  }
  banner.Show({});
  Frames(0.4f);
  EXPECT_FALSE(banner.object().active()) << "the banner also ends without a callback";
}

TEST_F(WellDone, TheScreenStaysUntilWhoShowedItClosesIt) {
  auto& screen = *nav().GetObject<WellDoneScreen>();
  std::string heard;
  for (const char* text : {"Room Complete", "Car Complete"}) {
    screen.Show({text, [&] { heard += TopScreen(); }});
    EXPECT_EQ(Seen(), "HomeWellDone");
    EXPECT_EQ(Get<Label>("Screens/WellDone/Banner/Text").text, text);
    Frames(1.2f);
    EXPECT_EQ(heard, "WellDone");
    nav().Remove(&screen, true);
    heard = "";
  }
}

}  // namespace
