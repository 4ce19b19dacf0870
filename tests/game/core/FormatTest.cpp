// Texts and curves, case by case.
#include <gtest/gtest.h>

#include "engine/base/CssCubicBezier.h"
#include "game/core/QvFormat.h"

namespace {

TEST(Format, EscapesTextsForJson) {
  struct {
    std::string text, escaped;
  } cases[] = {{"abc", "abc"},
               {"", ""},
               {"a\nb\tc'é", "a\\nb\\tc\\u0027é"},
               {"\x01\x1f\b\f\r", "\\u0001\\u001f\\b\\f\\r"},
               {"<\"\\>", "\\u003c\\\"\\\\\\u003e"}};
  for (auto& c : cases) {
    EXPECT_EQ(QvFormat::JavaScriptStringEncode(c.text), c.escaped);
    EXPECT_EQ(QvFormat::JavaScriptStringEncode(c.text, true), '"' + c.escaped + '"');
  }
}

TEST(Format, WritesNumbersAsPlayersReadThem) {
  EXPECT_EQ(QvFormat::FormatPrice(-1'234'567'890'123), "-1234567890123");
  for (auto [share, percent] :
       {std::pair(0.5f, "50"), {0.999f, "99"}, {1.5f, "150"}, {0.257f, "25"}, {0.53f, "52"}}) {
    EXPECT_EQ(QvFormat::FormatPercent(share), percent);
  }
}

TEST(Format, GluesBetweenWhatIsThere) {
  using List = std::vector<std::string>;
  EXPECT_EQ(QvFormat::Implode(List{"", "a", "b"}, ","), "a,b");
  EXPECT_EQ(QvFormat::Implode(List{"a", "", "b"}, ","), "a,,b");
  EXPECT_EQ(QvFormat::Implode(List{}, ","), "");
}

TEST(Format, WritesTimesWithTheUnitsThatTheyReach) {
  constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;
  struct {
    int64_t seconds;
    const char* text;
  } cases[] = {{5, "00:05"},
               {59 * minute + 5, "59:05"},
               {hour + 2 * minute + 3, "01:02:03"},
               {day + 5 * minute, "01:00:05:00"},
               {100 * day, "100:00:00:00"}};
  for (auto& c : cases) EXPECT_EQ(QvFormat::FormatTimeSpan(c.seconds * 10'000'000 + 9'999'999), c.text);
}

TEST(Format, BearsWhateverATranslationSays) {
  struct {
    const char *format, *text;
  } cases[] = {{"{0} of {1}", "7 of x"},
               {"{1}{1}", "xx"},
               {"{2} {0", "{2} {0"},
               {"", ""},
               {"{} {-1} {01} { 0}", "{} {-1} {01} { 0}"},
               {"{{0}}", "{7}"},
               {"{99999999999999999999}", "{99999999999999999999}"}};
  for (auto& c : cases) EXPECT_EQ(QvFormat::Fill(c.format, {"7", "x"}), c.text);
}

TEST(Curves, EaseByTheirOwnParameter) {
  using namespace QvMath::Ease;
  for (auto& ease :
       {Linear, EaseInSine, EaseOutSine, EaseInOutSine, EaseInCubic, EaseOutCubic, EaseInOutCubic}) {
    EXPECT_EQ(ease.Eval(-1), 0);
    EXPECT_EQ(ease.Eval(2), 1);
  }
  EXPECT_FLOAT_EQ(Linear.Eval(0.25f), 0.296875f);
  EXPECT_FLOAT_EQ(EaseOutCubic.Eval(0.5f), 0.72875f);
}

}  // namespace
