// Input that only a desktop has: a mouse that can do more than a finger, and shortcuts.
#include "engine/scene/Screen.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Shortcut.h"
#include "engine/ui/TextField.h"
#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

std::string story;

class Mouse : public Component, public MouseHandler {
 public:
  void OnMouseOver(const PointerEvent&) override { Tell("over"); }
  void OnMouseLeft(const PointerEvent&) override { Tell("left"); }
  void OnRightButton(const PointerEvent& event) override {
    Tell(event.isShiftHeld ? "right+shift" : "right");
  }
  void OnWheel(const PointerEvent& event) override { Tell(Concat("wheel", event.wheel)); }
  void Pressed() { Tell("key"); }

  HANDLERS(Pressed)

 private:
  void Tell(std::string_view what) { story += Concat(object().name, ".", what, " "); }
};

class Desk : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Register<Mouse>();
    RegisterScene();
    story.clear();
  }
};

TEST_F(Desk, TheMouseIsHeardWhereItIs) {
  Load(R"({"name": "A", "rect": {"offset": [-200, 0]}, "Image": {}, "Mouse": {},
           "children": [{"name": "Inner", "rect": {"size": [50, 50]}, "Image": {}}]},
          {"name": "B", "rect": {"offset": [200, 0]}, "Image": {}, "Mouse": {}})");
  const Vector2 middle = Screen::Size() / 2.0f, a = middle - Vector2(200, 0), b = middle + Vector2(200, 0);
  InputModule::Hover(a);
  InputModule::Hover(b);
  InputModule::Hover(middle);
  InputModule::Wheel(b, -2);
  InputModule::PressRight(a);
  InputModule::SetShift(true);
  InputModule::PressRight(a);
  EXPECT_EQ(story, "A.over A.left B.over B.left B.wheel-2 A.right A.right+shift ");
}

TEST_F(Desk, KeysBelongToTheFieldThatIsTypedInto) {
  Load(R"({"name": "A", "rect": {}, "Mouse": {}, "Shortcut": {"keys": "Ctrl+S", "onPressed": "A: Pressed"}},
          {"name": "Lid", "active": false, "rect": "fill", "TouchArea": {}},
          {"name": "Field", "rect": {}, "TextField": {}})");
  InputModule::Letter('s', true);
  InputModule::Letter('s', false);
  InputModule::Letter('x', true);
  EXPECT_EQ(story, "A.key ");
  World::Find("Lid")->SetActive(true);
  InputModule::Letter('s', true);
  World::Find("Lid")->SetActive(false);
  EXPECT_EQ(story, "A.key ") << "something covers the object";
  Get<TextField>("Field").Enter();
  InputModule::Letter('s', true);
  EXPECT_EQ(story, "A.key ");
}

TEST_F(Desk, ALetterIsHeldUntilItsKeyComesUp) {
  Load(R"({"name": "Field", "rect": {}, "TextField": {}})");
  InputModule::Letter('w', true);
  EXPECT_FALSE(InputModule::IsHeld('w')) << "with Ctrl it is a shortcut";
  InputModule::Letter('w', false);
  EXPECT_TRUE(InputModule::IsHeld('w'));
  EXPECT_FALSE(InputModule::IsHeld('v'));
  InputModule::LetterUp('w');
  EXPECT_FALSE(InputModule::IsHeld('w'));
  Get<TextField>("Field").Enter();
  InputModule::Letter('w', false);
  EXPECT_FALSE(InputModule::IsHeld('w')) << "it was typed into the field";
}

TEST_F(Desk, ASceneGetsTheSidesOfAWideWindow) {
  Screen::FitInto({1920, 1080});
  EXPECT_EQ(Screen::Size(), Vector2(1440, 1920));
  Load(R"({"name": "A", "ScreenSides": {}})");
  EXPECT_EQ(Screen::Size(), Vector2(3413, 1920));
  EXPECT_EQ(Screen::In({1920, 1080}), (Rect{0, 0, 1920, 1080}));
  Screen::FitInto({1366, 768});
  EXPECT_EQ(Screen::Size(), Vector2(3415, 1920));
  World::Find("A")->SetActive(false);
  EXPECT_EQ(Screen::Size(), Vector2(1440, 1920));
}

}  // namespace
}  // namespace engine
