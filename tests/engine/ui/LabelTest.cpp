// How texts lie in their rectangles.
#include "engine/ui/Label.h"

#include "engine/ui/BesideText.h"
#include "tests/engine/ui/UiTest.h"

namespace engine {
namespace {

class LabelTest : public UiTest {
 protected:
  Label& Show(std::string fields) {
    Load(
        R"({"name": "Label", "rect": {"size": [320, 120]}, "Label": {"font": "Quicksand-Bold", "size": 40, )" +
        fields + "}}");
    return Get<Label>("Label");
  }
};

TEST_F(LabelTest, WrapsAndShrinksUntilItFits) {
  struct Case {
    std::string fields;
    int lines;
    bool full;  // whether the letters keep their size
    bool fits;
  };
  const std::string few = R"("text": "Pack something extra?")",
                    chinese = R"("text": "关卡之前要带上什么东西呢")";
  const std::string many =
      R"("text": "Pack something extra? It will wait for you on the board until you need it.")";
  const Case cases[] = {
      {R"("text": "Play")", 1, true, true},
      {few, 2, true, true},
      {few + R"(, "wrap": false)", 1, false, true},
      {few + R"(, "wrap": false, "shrink": false)", 1, true, false},
      {chinese, 2, true, true},  // breaks without blanks
      {many, 3, false, true},
      {many + R"(, "shrink": false)", 5, true, false},
      {many + R"(, "smallestSize": 36)", 5, false, false},
  };
  for (const Case& tested : cases) {
    SCOPED_TRACE(tested.fields);
    TextLayout layout = Show(tested.fields).Layout();
    Rect bounds = layout.bounds();
    EXPECT_EQ(layout.LineCount(), tested.lines);
    EXPECT_EQ(layout.size() == 40, tested.full) << layout.size();
    EXPECT_EQ(bounds.width < 321 && bounds.height < 121, tested.fits) << bounds.width << " " << bounds.height;
  }
}

// Each digit has a width of its own.
TEST_F(LabelTest, ANumberKeepsItsSizeWhileItCounts) {
  Load(R"({"name": "Timer", "rect": {"size": [130, 40]},
           "Label": {"text": "01:11:11:11", "font": "CherryBomb", "size": 27, "wrap": false}})");
  auto& label = Get<Label>("Timer");
  const float size = label.Layout().size();
  EXPECT_LT(size, 27);
  for (const char* text : {"01:11:11:10", "02:00:48:56", "40:08:38:44"}) {
    label.SetText(text);
    EXPECT_FLOAT_EQ(label.Layout().size(), size) << text;
    EXPECT_LE(label.Layout().bounds().width, 130.1f) << text;
  }
}

TEST_F(LabelTest, ItsStyleStandsInItsFields) {
  Label& label = Show(R"("text": "24", "color": "#FF0000", "outlineWidth": 6, "align": "Right")");
  EXPECT_EQ(label.style.color, (Color{1, 0, 0, 1}));
  EXPECT_EQ(label.color, Color{});  // the tint, which would colour the outline too
  EXPECT_EQ(label.style.outlineWidth, 6);
  Rect bounds = label.Layout().bounds();
  EXPECT_NEAR(bounds.x + bounds.width, 160, 2);
}

// The label is authored 30 to the right of the middle: half of the coin's width and of the gap.
TEST_F(LabelTest, APictureAndItsTextAreCentredAsOne) {
  Load(R"({"name": "Price", "rect": {"size": [400, 100]}, "children": [
      {"name": "Label", "rect": {"offset": [30, 0], "size": [300, 100]}, "Label": {"text": "9", "font": "CherryBomb"}},
      {"name": "Coin", "rect": {"size": [40, 40]}, "BesideText": {"label": "Price/Label", "gap": 20}}
  ]})");
  auto& label = Get<Label>("Price/Label");
  for (const char* text : {"9", "1,900", "12,500,000"}) {
    label.SetText(text);
    Frame();
    Rect words = label.Layout().bounds();
    float left = World::Find("Price/Coin")->transform().LocalPosition().x - 20, right = 30 + words.Max().x;
    EXPECT_NEAR(30 + words.x - (left + 40), 20, 0.01f) << text;
    EXPECT_NEAR(left + right, 0, 1) << text;
  }
}

}  // namespace
}  // namespace engine
