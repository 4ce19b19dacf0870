// Scene files: placed objects and their changes, and what a mistake in one says.
#include <gtest/gtest.h>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

class Sign : public Component {
 public:
  enum class Kind : int { Plain, Fancy };
  struct Style {
    float width = 1;
    Color color;
    FIELDS(width, color)
  };

  std::string text = "?";
  Kind kind = Kind::Plain;
  Style style;
  std::vector<Style> styles;
  std::optional<Style> extra;
  Ref<Sign> other;
  CallList onTap;
  int taps = 0;

  void Tap() { ++taps; }
  void TapTimes(int times) { taps += times; }
  void Say(std::string word) { text = word; }

  HANDLERS(Tap, TapTimes, Say)
  FIELDS(text, kind, style, styles, extra, other, onTap)
};

class SceneFile : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Register<Sign>();
    Content::AddFile("objects/Button.json", R"({
      "name": "Button", "rect": {"size": [600, 200]},
      "Sign": {"text": "button", "other": "Label", "onTap": "/: Tap"},
      "children": [{"name": "Label", "rect": "fill", "Sign": {"text": "label", "style": {"width": 3}}}]})");
    Content::AddFile("objects/Endless.json", R"({"children": [{"name": "Again", "place": "Endless"}]})");
  }
  void TearDown() override { Statics::Reset(); }

  void Load(std::string objects) {
    Content::AddFile("scenes/Test.json", Concat("{\"objects\": [", objects, "]}"));
    World::LoadNow("Test");
  }
};

TEST_F(SceneFile, APlacedObjectKeepsItsOwnReferencesAndTakesChanges) {
  Load(R"({"name": "Home", "Sign": {}, "children": [
             {"place": "Button", "name": "Play", "rect": {"offset": [0, -300]},
              "changes": {"Label": {"Sign": {"text": "Play", "kind": "Fancy", "other": "Home"}}}},
             {"place": "Button", "name": "Quit", "Sign": {"onTap": ["Home: Tap", "Home: Tap"]}}]})");
  ASSERT_EQ(Log::Lines(), std::vector<Log::Line>{});

  auto* home = World::Find("Home")->Get<Sign>();
  auto *play = World::Find("Home/Play")->Get<Sign>(), *label = World::Find("Home/Play/Label")->Get<Sign>();
  EXPECT_EQ(play->text, "button");
  EXPECT_EQ(play->other, label);
  EXPECT_EQ(label->text, "Play");
  EXPECT_EQ(label->kind, Sign::Kind::Fancy);
  EXPECT_EQ(label->style.width, 3) << "other fields keep their values";
  EXPECT_EQ(label->other, home) << "references in a change start at the file that contains the change";
  EXPECT_EQ(play->object().rect()->rect().width, 600);
  EXPECT_EQ(play->object().rect()->offset, Vector2(0, -300));

  play->onTap.Run();
  World::Find("Home/Quit")->Get<Sign>()->onTap.Run();
  EXPECT_EQ(play->taps, 1);
  EXPECT_EQ(home->taps, 2);
}

TEST_F(SceneFile, ACallBringsItsArgumentAsItStands) {
  Load(
      R"-({"name": "A", "Sign": {"onTap": ["A: TapTimes(16777217)", "A: TapTimes", "A: Say(007: (a) b)"]}})-");
  auto* sign = World::Find<Sign>();
  sign->onTap.Run(2.0f);
  EXPECT_EQ(sign->taps, 16777219) << "a call without an argument gets the caller's value";
  EXPECT_EQ(sign->text, "007: (a) b");
}

TEST_F(SceneFile, OneThatIsNoneLeavesTheOldSceneAlone) {
  Load(R"({"name": "A"})");
  Content::AddFile("scenes/Empty.json", "{}");
  EXPECT_EQ(World::LoadNow("Empty"), nullptr);
  EXPECT_TRUE(Log::Has("scenes/Empty.json: expected a list of \"objects\""));
  EXPECT_TRUE(World::Find("A"));
}

TEST_F(SceneFile, OfTwoChangesTheOuterFilesHolds) {
  Content::AddFile("objects/Card.json", R"({"name": "Card", "children": [
    {"place": "Button", "name": "Open", "changes": {"Label": {"Sign": {"text": "card", "kind": "Fancy"}}}}]})");
  Load(R"({"place": "Card", "changes": {"Open/Label": {"Sign": {"text": "scene"}}}})");
  auto* label = World::Find("Card/Open/Label")->Get<Sign>();
  EXPECT_EQ(label->text, "scene");
  EXPECT_EQ(label->kind, Sign::Kind::Fancy);
}

TEST_F(SceneFile, EveryMistakeGivesOneLineWithItsPlace) {
  struct {
    const char *object, *line;
  } cases[] = {
      {R"({"name": "A", "Sing": {}})", "A/Sing: there is no such component"},
      {R"({"name": "A", "Sign": {"txt": "x"}})", "scenes/Test.json: A/Sign/txt: there is no such field"},
      {R"({"name": "A", "Sign": {"text": 3}})", "A/Sign/text: expected a text"},
      {R"({"name": "A", "Sign": {"kind": "Round"}})", "A/Sign/kind: expected one of Plain, Fancy"},
      {R"({"name": "A", "Sign": {"kind": 7}})", "A/Sign/kind: expected one of Plain, Fancy"},
      {R"({"name": "A", "Sign": {"style": {"color": "red"}}})", "A/Sign/style/color: expected a colour"},
      {R"({"name": "A", "Sign": {"styles": [{}, {"widht": 1}]}})",
       "A/Sign/styles/1/widht: there is no such field"},
      {R"({"name": "A", "Sign": {"extra": {"width": true}}})", "A/Sign/extra/width: expected a number"},
      {R"({"name": "A", "Sign": {"other": "B/C"}})", "A/Sign/other: there is no object \"B/C\""},
      {R"({"name": "A", "children": [{"name": "B", "Sign": {"other": "A"}}]})", "B/Sign/other: \"A\" has no"},
      {R"({"name": "A", "Sign": {"onTap": "A: Tip"}})", "A/Sign/onTap: \"A\" has no Tip"},
      {R"({"name": "A", "Sign": {"onTap": "A Tap"}})",
       "A/Sign/onTap: expected a call, as \"path: Operation\""},
      {R"-({"name": "A", "Sign": {"onTap": "A: TapTimes(much)"}})-",
       "A/Sign/onTap: \"A\" has no TapTimes(much)"},
      {R"({"name": "A", "size": 3})", "A/size: objects have no such value"},
      {R"({"name": 3})", "name: expected a text"},
      {R"({"name": "A", "layer": 32})", "A/layer: a layer must be from 0 to 31"},
      {R"({"name": "A", "children": {}})", "A/children: expected a list"},
      {R"({"name": "A", "children": [3]})", "expected an object with named values"},
      {R"({"name": "A", "place": 3})", "\"place\" must be the name of an object file"},
      {R"({"name": "A", "place": "Endless"})", "objects/Endless.json contains itself"},
      {R"({"name": "A", "place": "Button", "changes": []})", "A/changes: expected changes"},
      {R"({"name": "A", "place": "Button", "changes": {"Label": {"place": "Button"}}})",
       "a change can't place"},
      {R"({"name": "A", "place": "Buton"})", "there is no objects/Buton.json"},
      {R"({"name": "A", "place": "Button", "changes": {"Lable": {}}})", "there is no Lable to change"},
      {R"({"name": "A", "name": "B"})", "\"name\" is given twice"},
      {R"({"name": "A",, })", "parse error at line 1"},
  };
  for (auto& [object, line] : cases) {
    Load(object);
    EXPECT_EQ(Log::Lines().size(), 1u) << object;
    EXPECT_TRUE(Log::Has(line)) << object << "\n said "
                                << (Log::Lines().empty() ? "nothing" : Log::Lines()[0].text);
    Log::Forget();
  }
  EXPECT_EQ(World::LoadNow("Nowhere"), nullptr);
  EXPECT_TRUE(Log::Has("there is no scenes/Nowhere.json"));
}

}  // namespace
}  // namespace engine
