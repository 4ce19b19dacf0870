// Fields of every kind: read, written in the shortest form, read again, copied; and what a mistake says.
#include "engine/base/Fields.h"

#include <gtest/gtest.h>

#include "engine/base/Assets.h"
#include "engine/base/Content.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"

namespace engine {
namespace {

enum class Size : uint8_t { Small = 1, Large = 127 };

struct Part {
  float width = 1;
  std::optional<std::string> label;

  FIELDS(width, label)
};

struct Whole {
  bool flag = true;
  int32_t number = 3;
  int64_t large = 0;
  float real = 0.5f;
  std::string text = "usual";
  std::optional<std::string> maybe = "there";
  Size size = Size::Small;
  Vector2 flat{1, 2};
  Vector3 place{1, 2, 3};
  Color color;
  Curve curve = Curve::Linear(0, 0, 1, 1);
  Part part{.width = 7};
  std::optional<Part> extra, usual = Part{.width = 8};
  std::vector<Part> parts;
  std::vector<bool> flags;
  std::vector<std::string> texts{"a"};
  std::vector<std::vector<int>> rows;

  FIELDS(flag, number, large, real, text, maybe, size, flat, place, color, curve, part, extra, usual, parts,
         flags, texts, rows)
};

class Fields : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }

  static void Read(Whole& whole, const std::string& text) {
    FieldReader reader("file");
    ValueTypeOf<Whole>().Read(&whole, ParseJson(text), reader);
  }
  static std::string Write(const Whole& whole) {
    Json stored;
    ValueTypeOf<Whole>().Write(&whole, stored);
    return stored.dump();
  }
};

// A value that is stored in the shortest form is written exactly as it was read.
TEST_F(Fields, OfEveryKindComeBackAsTheyWereStored) {
  const char* cases[] = {
      "{}",
      R"({"flag":false})",
      R"({"number":-2147483648})",
      R"({"large":-9223372036854775808})",
      R"({"large":9223372036854775807})",
      R"({"real":0.1})",
      R"({"real":16777216})",
      R"({"text":""})",
      R"({"text":"家 \"quoted\"\n"})",
      R"({"maybe":null})",
      R"({"maybe":""})",
      R"({"size":"Large"})",
      R"({"flat":[0.1,-3]})",
      R"({"place":[0,0,1.5]})",
      R"({"color":[1,0.25,0,0.5]})",
      R"({"curve":null})",
      R"({"curve":[[0,0.5,0],[0.2,1.7,3,-1],[1,0,"step"]]})",
      R"({"part":{"width":1}})",
      R"({"part":{"label":""}})",
      R"({"usual":{"width":1}})",
      R"({"extra":{}})",
      R"({"extra":{"width":2}})",
      R"({"parts":[{},{"width":2}]})",
      R"({"flags":[true,false,true]})",
      R"({"texts":[]})",
      R"({"texts":["","b"]})",
      R"({"rows":[[1,2],[],[3]]})",
  };
  for (const char* stored : cases) {
    Whole whole, copy;
    Read(whole, stored);
    EXPECT_EQ(Write(whole), stored);
    EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
    copy.parts.resize(5);
    copy.extra.emplace();
    ValueTypeOf<Whole>().Copy(&copy, &whole, Copies());
    EXPECT_TRUE(ValueTypeOf<Whole>().Equal(&copy, &whole)) << stored;
  }
}

TEST_F(Fields, StoredValuesLieOverTheTypesOwnDefaultsAtEveryDepth) {
  Whole whole;
  Read(whole, R"({"part": {"label": "x"}, "color": "#ff000080", "size": 127,
                  "curve": [[0, 0], [1, 1]]})");
  EXPECT_EQ(whole.part.width, 7);
  EXPECT_EQ(whole.color.r, 1);
  EXPECT_NEAR(whole.color.a, 0.5f, 0.01f);
  EXPECT_EQ(whole.size, Size::Large);
  EXPECT_EQ(whole.curve, Curve::Linear(0, 0, 1, 1)) << "two keys without slopes make a straight line";
  EXPECT_EQ(whole.text, "usual");
}

TEST_F(Fields, AMistakeGivesOneLineAndLeavesTheValue) {
  struct {
    const char *stored, *line;
  } cases[] = {
      {R"({"flag": 1})", "file: flag: expected true or false"},
      {R"({"number": 1.5})", "file: number: expected a whole number"},
      {R"({"number": 2147483648})", "file: number: the number is too large"},
      {R"({"large": 9223372036854775808})", "file: large: the number is too large"},
      {R"({"large": 18446744073709551615})", "file: large: the number is too large"},
      {R"({"real": 1e60})", "file: real: expected a number"},
      {R"({"text": null})", "file: text: expected a text"},
      {R"({"size": 2})", "file: size: expected one of Small, Large"},
      {R"({"size": 300})", "file: size: expected one of Small, Large"},
      {R"({"size": -1})", "file: size: expected one of Small, Large"},
      {R"({"flat": [1]})", "file: flat: expected a list of 2 numbers"},
      {R"({"color": "#12345g"})",
       "file: color: expected a colour, as \"#RRGGBB\", \"#RRGGBBAA\" or four numbers"},
      {R"({"curve": [[1, 0], [1, 1]]})", "file: curve: the times of the keys must increase"},
      {R"({"curve": [[1]]})", "file: curve: a key has 2 to 4 numbers"},
      {R"({"part": 3})", "file: part: expected named fields"},
      {R"({"flags": [1]})", "file: flags: expected a list of true and false"},
      {R"({"rows": [[1], 2]})", "file: rows/1: expected a list"},
      {R"({"Flag": true})", "file: Flag: there is no such field"},
  };
  for (auto& [stored, line] : cases) {
    Whole whole;
    Read(whole, stored);
    EXPECT_EQ(Log::Lines(), (std::vector<Log::Line>{{Log::Level::Error, line}}));
    Log::Forget();
    whole.rows.clear();
    EXPECT_EQ(Write(whole), "{}") << stored;
  }
}

TEST_F(Fields, ANameGivenTwiceIsToldWithItsPlace) {
  struct {
    const char *text, *place;
  } cases[] = {
      {R"({"a": 1, "b": {"a": 1}, "a": 2})", "a: \"a\" is given twice"},
      {R"({"list": [{}, [], 3, {"in": {"x": 1, "x": 1}}]})", "list/3/in/x: \"x\" is given twice"},
  };
  for (auto& [text, place] : cases) {
    try {
      ParseJson(text);
      ADD_FAILURE() << text;
    } catch (const std::exception& error) {
      EXPECT_STREQ(error.what(), place);
    }
  }
}

TEST_F(Fields, TextThatNobodyCouldFollowIsRefused) {
  auto nested = [](size_t depth) { return std::string(depth, '[') + std::string(depth, ']'); };
  EXPECT_NO_THROW(ParseJson(nested(50)));
  EXPECT_THROW(ParseJson(nested(50'000)), std::runtime_error);
}

#define TEN(n) n##0, n##1, n##2, n##3, n##4, n##5, n##6, n##7, n##8, n##9
struct Many {
  int TEN(a), TEN(b), TEN(c), TEN(d), TEN(e), TEN(f), TEN(g), TEN(h), TEN(i), TEN(j), TEN(k), TEN(l);
  FIELDS(a0, a1, a2, a3, a4, a5, a6, a7, a8, a9, b0, b1, b2, b3, b4, b5, b6, b7, b8, b9, c0, c1, c2, c3, c4,
         c5, c6, c7, c8, c9, d0, d1, d2, d3, d4, d5, d6, d7, d8, d9, e0, e1, e2, e3, e4, e5, e6, e7, e8, e9,
         f0, f1, f2, f3, f4, f5, f6, f7, f8, f9, g0, g1, g2, g3, g4, g5, g6, g7, g8, g9, h0, h1, h2, h3, h4,
         h5, h6, h7, h8, h9, i0, i1, i2, i3, i4, i5, i6, i7, i8, i9, j0, j1, j2, j3, j4, j5, j6, j7, j8, j9,
         k0, k1, k2, k3, k4, k5, k6, k7, k8, k9, l0, l1, l2, l3, l4, l5, l6, l7, l8, l9)
};
struct More : Many {
  int last = 0;
  FIELDS_WITH(Many, last)
};

TEST_F(Fields, AListTakesMoreThanAHundredNamesAndTheBasesToo) {
  More more{};
  RecordType type = RecordType::Of(more);
  ASSERT_EQ(type.fields.size(), 121u);
  EXPECT_EQ(type.fields.front().name, "a0");
  EXPECT_EQ(type.fields.back().In(&more), &more.last);
}

}  // namespace
}  // namespace engine
