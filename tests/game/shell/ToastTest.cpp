#include "engine/ui/Group.h"
#include "game/shell/Shell.h"
#include "game/shell/Toast.h"
#include "tests/engine/ui/UiTest.h"

namespace {

using Orvane::Utils::Toast;

class Toasts : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    RegisterCore();
    RegisterScene();
    Content::AddFile("assets/Pops.json", R"({"type": "Animation", "states": [
      {"name": "Nothing", "tracks": [{"field": "Group.alpha", "curve": [[0, 0]]}]},
      {"name": "In", "tracks": [{"field": "Group.alpha", "curve": [[0, 1]]}]},
      {"name": "Out", "tracks": [{"field": "Group.alpha", "curve": [[0, 0]]}]}]})");
    Load(
        R"({"name": "Toast", "rect": {}, "Group": {}, "Animator": {"animation": "Pops", "unscaledTime": true},
             "Orvane.Utils.Toast": {"animator": ".", "text": "./Text", "panel": "./Panel"},
             "children": [{"name": "Panel", "rect": {}}, {"name": "Text", "rect": {}, "Label": {}}]})");
    Clock::SetTimeScale(0);
    Frame();
  }

  // The text that can be read after so many seconds.
  std::string After(float seconds) {
    Frames(seconds);
    return Get<Group>("Toast").alpha > 0 ? Get<Label>("Toast/Text").text : "";
  }
};

TEST_F(Toasts, OneGoesByItself) {
  EXPECT_EQ(After(0), "");
  Toast::ShowMessage("Hello");
  EXPECT_EQ(After(1.9f), "Hello");
  EXPECT_EQ(After(0.2f), "");
  Toast::ShowMessage("An answer", true);
  EXPECT_EQ(After(4.9f), "An answer");
  EXPECT_EQ(After(0.2f), "");
}

TEST_F(Toasts, SeveralComeOneAfterTheOther) {
  Toast::ShowMessage("One");
  Toast::ShowMessage("Two");
  Toast::ShowMessage("Two");
  EXPECT_EQ(After(0.9f), "One");
  EXPECT_EQ(After(0.2f), "Two");
  EXPECT_EQ(After(1.7f), "Two");
  Toast::ShowMessage("Two");
  EXPECT_EQ(After(1.9f), "Two") << "a repeated message stays longer";
  EXPECT_EQ(After(0.2f), "");
}

}  // namespace
