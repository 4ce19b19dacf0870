// What widgets do under a finger.
#include "engine/ui/BackKey.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

// Records the texts that calls pass to it.
class Notes : public Component {
 public:
  std::string text;

  void Write(std::string said) { text += said + ";"; }
  void HideButton() { World::Find("Button")->SetActive(false); }

  HANDLERS(Write, HideButton)
};

class Widgets : public UiTest {
 protected:
  void SetUp() override {
    UiTest::SetUp();
    Register<Notes>();
  }

  std::string Noted() { return std::exchange(Get<Notes>("Notes").text, {}); }
};

constexpr Vector2 middle{540, 960};
const std::string notes = R"(, {"name": "Notes", "Notes": {}})";

class ButtonTest : public Widgets {
 protected:
  void Show(std::string fields) {
    Load(R"({"name": "Button", "rect": {}, "scale": [2, 2, 1], "Image": {}, "Button": {)" + fields + "}}" +
         notes);
  }
  float Scale() { return World::Find("Button")->transform().scale.x; }
};

const std::string twoCalls = R"x("onClick": ["Notes: Write(clicked)", "Notes: Write(twice)"])x";

TEST_F(ButtonTest, GivesWayUnderTheFingerAndSpringsBack) {
  Show(twoCalls);
  InputModule::Press(0, middle);
  Frames(0.07f);
  EXPECT_NEAR(Scale(), 2 * 0.92f, 0.001f);
  Frames(1);
  EXPECT_NEAR(Scale(), 2 * 0.92f, 0.001f);

  InputModule::Release(0, middle);
  EXPECT_EQ(Noted(), "clicked;twice;");  // in the very call
  float largest = 0;
  for (int i = 0; i < 20; ++i) {
    Frame();
    largest = std::max(largest, Scale());
  }
  EXPECT_NEAR(largest, 2 * 1.05f, 0.005f);
  EXPECT_EQ(Scale(), 2);
}

TEST_F(ButtonTest, AQuickTapIsSeenToo) {
  Show("");
  Click(middle);
  float smallest = 2;
  for (int i = 0; i < 10; ++i) {
    Frame();
    smallest = std::min(smallest, Scale());
  }
  EXPECT_NEAR(smallest, 2 * 0.92f, 0.001f);
}

TEST_F(ButtonTest, DisabledItKeepsStillAndSilent) {
  Show(twoCalls + R"(, "interactable": false)");
  Click(middle);
  Frames(0.05f);
  EXPECT_EQ(Noted(), "");
  EXPECT_EQ(Scale(), 2);
}

TEST_F(ButtonTest, WearsTheLookOfItsState) {
  Texture* textures[3];
  for (int i = 0; i < 3; ++i) {
    textures[i] = Assets::Add(Concat(i), std::make_unique<Texture>(Picture{1, 1, {Color32{}}}));
    Assets::Add(Concat(i), std::make_unique<Sprite>(textures[i]));
  }
  Show(R"("pressed": {"sprite": "1"}, "disabled": {"sprite": "2"})");
  auto& image = Get<Image>("Button");
  image.SetSprite(LoadAsset<Sprite>("0"));
  EXPECT_EQ(image.texture(), textures[0]);
  InputModule::Press(0, middle);
  EXPECT_EQ(image.texture(), textures[1]);
  InputModule::Release(0, middle);
  Frames(0.1f);
  EXPECT_EQ(image.texture(), textures[0]);
  Get<Button>("Button").SetInteractable(false);
  EXPECT_EQ(image.texture(), textures[2]);
}

TEST_F(ButtonTest, HiddenByItsOwnClickItComesBackAtRest) {
  Show(R"("onClick": "Notes: HideButton")");
  InputModule::Press(0, middle);
  Frames(0.1f);
  InputModule::Release(0, middle);
  World::Find("Button")->SetActive(true);
  EXPECT_EQ(Scale(), 2);
  Frames(0.1f);
  EXPECT_EQ(Scale(), 2);
}

TEST_F(ButtonTest, AnAnimationMayScaleItMeanwhile) {
  Show("");
  InputModule::Press(0, middle);
  for (float breath : {2.0f, 2.02f, 2.04f, 2.06f, 2.04f, 2.02f, 2.0f, 2.02f}) {
    World::Find("Button")->transform().SetLocalScale({breath, breath, 1});
    Frame();
  }
  EXPECT_NEAR(Scale(), 2.02f * 0.92f, 0.001f);
}

class SliderTest : public Widgets {
 protected:
  // A slider from 0 to 50, in the middle of the screen. The knob can move by 400.
  void SetUp() override {
    Widgets::SetUp();
    Load(R"({"name": "Slider", "rect": {"size": [400, 100]}, "TouchArea": {},
             "Slider": {"max": 50, "value": 10, "fill": "./Fill", "knob": "./Knob", "onChange": "Notes: Write"},
             "children": [
               {"name": "Fill", "rect": {"anchorMin": [0, 0], "anchorMax": [0, 1], "size": [0, 0]}, "Image": {}},
               {"name": "Knob", "rect": {"anchor": [0, 0.5], "size": [80, 80]}, "Image": {}}]})" +
         notes);
  }
  float FillWidth() { return World::Find("Slider/Fill")->rect()->rect().width; }
  float KnobX() { return World::Find("Slider/Knob")->transform().Position().x; }
};

TEST_F(SliderTest, ItsPartsShowTheValue) {
  EXPECT_EQ(FillWidth(), 80);
  EXPECT_EQ(KnobX(), -120);
  Get<Slider>("Slider").SetValue(70);  // limited to the end of the slider
  EXPECT_EQ(FillWidth(), 400);
  EXPECT_EQ(KnobX(), 200);
  EXPECT_EQ(Noted(), "50;");
  Get<Slider>("Slider").SetValue(0);
  EXPECT_FALSE(Get<Image>("Slider/Fill").visible);
}

TEST_F(SliderTest, TheKnobFollowsTheFinger) {
  InputModule::Press(0, middle + Vector2(-100, 0));  // 20 beside its middle: it does not jump
  EXPECT_EQ(Noted(), "");
  InputModule::Move(0, middle + Vector2(20, 300));
  EXPECT_EQ(KnobX(), 0);
  InputModule::Release(0, middle + Vector2(9000, 0));
  EXPECT_EQ(Noted(), "25;50;");
  Click(middle + Vector2(-200, 0));
  EXPECT_EQ(Noted(), "0;");
}

TEST_F(SliderTest, BetweenEqualEndsItStaysEmpty) {
  auto& slider = Get<Slider>("Slider");
  slider.min = slider.max = 50;
  slider.SetValue(70);
  EXPECT_EQ(slider.value, 50);
  EXPECT_EQ(FillWidth(), 0);
  Click(middle + Vector2(100, 0));
  EXPECT_EQ(slider.value, 50);
}

TEST_F(SliderTest, AsAProgressBarItIgnoresTheFinger) {
  Get<Slider>("Slider").interactable = false;
  Click(middle);
  EXPECT_EQ(KnobX(), -120);
}

class ScrollViewTest : public Widgets {
 protected:
  // A window of 400 onto a row of five buttons of 200, its left end first. Nothing moves up or down.
  void SetUp() override {
    Widgets::SetUp();
    std::string buttons;
    for (int i = 0; i < 5; ++i) {
      buttons += Concat(
          i ? "," : "", R"({"name": "B)", i, R"(", "rect": {"anchor": [0, 0.5], "offset": [)", 100 + i * 200,
          R"(, 0], "size": [200, 200]}, "Image": {}, "Button": {"onClick": "Notes: Write()", i, R"x()"}})x");
    }
    Load(R"({"name": "View", "rect": {"size": [400, 200]}, "ScrollView": {"content": "./Row"}, "children": [
             {"name": "Row", "rect": {"anchor": [0, 0.5], "pivot": [0, 0.5], "size": [1000, 200]}, "children": [)" +
         buttons + "]}]}" + notes);
  }

  float Place() { return World::Find("View/Row")->rect()->offset.x; }

  void Drag(float way, int frames) {
    InputModule::Press(0, middle);
    for (int i = 1; i <= frames; ++i) {
      InputModule::Move(0, middle + Vector2(way * static_cast<float>(i) / static_cast<float>(frames), 0));
      Frame();
    }
  }
};

TEST_F(ScrollViewTest, FollowsTheFingerAndClicksNothing) {
  Drag(-300, 30);
  EXPECT_NEAR(Place(), -300, 21);  // less the distance that the finger moved before the drag began
  Frames(0.3f);                    // held still, so that nothing glides on
  float place = Place();
  InputModule::Release(0, middle + Vector2(-300, 0));
  Frames(1);
  EXPECT_NEAR(Place(), place, 1);
  EXPECT_EQ(Noted(), "");
  Click(middle);
  EXPECT_EQ(Noted(), "2;");
}

TEST_F(ScrollViewTest, ThrownItGlidesAndATouchStopsIt) {
  Drag(-200, 10);
  InputModule::Release(0, middle + Vector2(-200, 0));
  Frames(0.1f);
  EXPECT_LT(Place(), -250);
  InputModule::Press(0, middle);
  float place = Place();
  Frames(0.2f);
  EXPECT_EQ(Place(), place);
}

TEST_F(ScrollViewTest, PutSomewhereItStaysThereWhateverItDid) {
  auto& view = Get<ScrollView>("View");
  Drag(-200, 10);
  InputModule::Release(0, middle + Vector2(-200, 0));
  Frames(0.1f);  // it glides
  view.ScrollTo({0, 1});
  Frames(1);
  EXPECT_EQ(Place(), 0);
  view.ScrollTo({1, 1});
  Frames(1);
  EXPECT_EQ(Place(), -600);

  Drag(100, 10);
  view.ScrollTo({0.5f, 1});
  InputModule::Move(0, middle + Vector2(90, 0));
  EXPECT_NEAR(Place(), -310, 0.1f) << "the drag continues from the new place";
}

TEST_F(ScrollViewTest, RestsOnItsPartsAndGoesOnWithAQuickFinger) {
  auto& view = Get<ScrollView>("View");
  view.centresParts = true;
  view.ScrollTo({0.5f, 1});
  Frames(1);
  const auto swipe = [&](float way, int frames, float seconds) {
    Drag(way, frames);
    InputModule::Release(0, middle + Vector2(way, 0));
    Frames(seconds);
    return Place();
  };
  EXPECT_EQ(swipe(40, 60, 1), -300) << "a short, slow drag doesn't reach the next part";
  EXPECT_EQ(swipe(-110, 60, 1), -500);
  EXPECT_EQ(swipe(40, 4, 1), -300);
  EXPECT_EQ(swipe(-40, 4, 1), -500);
  swipe(40, 4, 0.05f);
  EXPECT_EQ(swipe(40, 4, 1), -100) << "the second swipe came while the content was still moving";
  EXPECT_EQ(swipe(900, 4, 1), 0);
  view.ScrollTo({0.2f, 1});
  Frames(1);
  EXPECT_EQ(Place(), -120) << "after ScrollTo, the content stays in its place";
}

TEST_F(ScrollViewTest, BeyondItsEndsItGivesWaySoftlyAndComesBack) {
  Drag(300, 10);
  EXPECT_GT(Place(), 50);
  EXPECT_LT(Place(), 200);
  InputModule::Release(0, middle + Vector2(300, 0));
  Frames(1);
  EXPECT_EQ(Place(), 0);

  Drag(-4000, 4);
  InputModule::Release(0, middle + Vector2(-4000, 0));
  Frames(2);
  EXPECT_EQ(Place(), -600);
  EXPECT_EQ(World::Find("View/Row")->rect()->offset.y, 0);
}

TEST_F(ScrollViewTest, WhatIsScrolledOutCanNotBeTouched) {
  Click(middle + Vector2(199, 0));
  Click(middle + Vector2(201, 0));  // the third button continues here, but is cut off by the window's edge
  EXPECT_EQ(Noted(), "1;");
}

TEST_F(ScrollViewTest, ASmallerContentStaysWhereItIs) {
  for (float width : {300.0f, 0.0f}) {
    World::Find("View/Row")->rect()->SetSize({width, 100});
    World::Find("View/Row")->rect()->SetOffset({50, 0});
    Drag(300, 10);
    EXPECT_EQ(Place(), 50) << width;
    InputModule::Release(0, middle + Vector2(300, 0));
    Frames(1);
    EXPECT_EQ(Place(), 50) << width;
  }
}

TEST_F(ScrollViewTest, AProgressBarInItDoesNotHoldIt) {
  Load(R"({"name": "List", "rect": {"size": [800, 400]}, "ScrollView": {"content": "./Row"}, "children": [
             {"name": "Row", "rect": {"size": [1600, 400]}, "children": [{"place": "ui/ProgressBar"}]}]})");
  Drag(-100, 10);
  EXPECT_LT(World::Find("List/Row")->rect()->offset.x, -50);
}

TEST_F(Widgets, AScrollViewWithoutARectangleSaysSo) {
  Load(R"({"name": "View", "ScrollView": {"content": "./Row"}, "children": [
             {"name": "Row", "rect": {}, "TouchArea": {}}]})");
  EXPECT_TRUE(Log::Has("View: TouchArea needs a rectangle"));
  InputModule::Press(0, middle);
  InputModule::Move(0, middle + Vector2(40, 0));
  Frames(0.1f);
  EXPECT_EQ(Log::Lines().size(), 1u);
}

class TextFieldTest : public Widgets {
 protected:
  void SetUp() override {
    Widgets::SetUp();
    Load(R"({"name": "Field", "rect": {"size": [400, 100]}, "TouchArea": {},
             "TextField": {"limit": 5, "label": "./Text", "caret": "./Text/Caret", "hint": "./Hint",
                           "onSubmit": "Notes: Write"},
             "children": [{"name": "Hint", "rect": "fill", "Label": {"text": "Your name"}},
                          {"name": "Text", "rect": "fill", "Label": {}, "children": [
                            {"name": "Caret", "rect": {"size": [4, 40]}, "Image": {}}]}]})" +
         notes);
  }
  const std::string& Text() { return Get<TextField>("Field").text; }
  float CaretX() { return World::Find("Field/Text/Caret")->transform().Position().x; }
};

TEST_F(TextFieldTest, TakesWhatIsTypedWhileItHasTheCaret) {
  InputModule::Type("no");
  EXPECT_EQ(Text(), "");
  Click(middle);
  ASSERT_EQ(TextField::Current(), &Get<TextField>("Field"));
  EXPECT_FALSE(World::Find("Field/Hint")->active());
  InputModule::Type("Zoë\n小明!");  // no line ends, and five characters, whatever their bytes
  EXPECT_EQ(Text(), "Zoë小明");
  EXPECT_EQ(Get<Label>("Field/Text").text, Text());
  InputModule::Key(KeyCode::Enter);
  EXPECT_EQ(Noted(), "Zoë小明;");
  EXPECT_EQ(TextField::Current(), nullptr);
}

TEST_F(TextFieldTest, KeysMoveAndDeleteWholeCharacters) {
  struct Case {
    std::vector<KeyCode> keys;
    std::string text;
  };
  using enum KeyCode;
  const Case cases[] = {
      {{Backspace}, "aë"},
      {{Left, Backspace}, "a小"},
      {{Left, Left, Delete}, "a小"},
      {{Home, Delete}, "ë小"},
      {{Delete}, "aë小"},
      {{Home, Left, Backspace}, "aë小"},
      {{Home, End, Backspace}, "aë"},
      {{Left, Left, Left, Right, Backspace}, "ë小"},
  };
  for (const Case& tested : cases) {
    Get<TextField>("Field").SetText("aë小");
    Get<TextField>("Field").Enter();
    for (KeyCode key : tested.keys) InputModule::Key(key);
    EXPECT_EQ(Text(), tested.text);
  }
}

TEST_F(TextFieldTest, ATapSetsTheCaretAndATouchElsewhereEnds) {
  Get<TextField>("Field").SetText("mmmm");
  Click(middle);
  EXPECT_NEAR(CaretX(), 0, 1);
  InputModule::Type("i");
  EXPECT_EQ(Text(), "mmimm");
  InputModule::Press(0, {5, 5});
  EXPECT_EQ(TextField::Current(), nullptr);
}

TEST_F(TextFieldTest, TheBackKeyEndsTheTypingFirst) {
  Click(middle);
  InputModule::Key(KeyCode::Back);
  EXPECT_EQ(TextField::Current(), nullptr);
  EXPECT_FALSE(BackKey::WentDown());
  InputModule::Key(KeyCode::Back);
  EXPECT_TRUE(BackKey::WentDown());
}

}  // namespace
}  // namespace engine
