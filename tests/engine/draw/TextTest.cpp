#include "engine/base/Content.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/TextLayout.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

class Text : public Drawable {
 public:
  TextLayout layout;

  Texture* texture() const override { return Glyphs::texture(); }
  void BuildMesh(MeshBuilder& mesh) override { layout.Build(mesh); }

 protected:
  Material& UsualMaterial() const override { return Glyphs::material(); }
};

Color Hex(int rgb) {
  auto part = [&](int shift) { return static_cast<float>(rgb >> shift & 255) / 255; };
  return {part(16), part(8), part(0), 1};
}

class TextPictureTest : public DrawTest {
 public:
  TextPictureTest() : DrawTest(1080, 1920) {}

  static Text* Write(std::string_view text, const TextStyle& style, const TextFrame& frame) {
    auto* shown = World::Create("Text")->Add<Text>();
    shown->layout = TextLayout(text, style, frame);
    return shown;
  }
};

// Saves a picture in pictures/ for people to look at. The checks only test where there are letters.
TEST_F(TextPictureTest, ShowsEveryScript) {
  Show({-540, -960, 1080, 1920}, Hex(0xFFEBCB));
  Show({-540, 300, 1080, 660}, Hex(0xD9608F));

  TextStyle title{.font = LoadAsset<Font>("CherryBomb"), .size = 132, .bottomColor = Hex(0xFFE9B8)};
  title.outlineColor = Hex(0x5A1030);
  title.outlineWidth = 8;
  title.shadowColor = {0.16f, 0.06f, 0.18f, 0.6f};
  title.shadowOffset = {0, -8};
  title.shadowBlur = 10;
  Write("Domivo 24", title, {{-520, 760, 1040, 180}});
  title.size = 84;
  Write("Уровень 128", title, {{-520, 630, 1040, 120}});
  Write("第128关 完成！", title, {{-520, 500, 1040, 120}});
  Write("المستوى 128", title, {{-520, 370, 1040, 120}});

  TextStyle heading{.font = LoadAsset<Font>("CherryBomb"), .size = 48, .color = Hex(0x8A4A3A)};
  Write("Heading: “AVATAR To Ty” 0123456789", heading, {{-520, 220, 1040, 60}});
  TextStyle body{.font = LoadAsset<Font>("Quicksand-Bold"), .size = 38, .color = Hex(0x8A4A3A)};
  const char* sentences[] = {
      "Match three houses to find the way home, and mind the gap between the two of them.",
      "Соберите три домика, чтобы найти дорогу домой, — и не теряйте времени.",
      "把三个房子连在一起，就能找到回家的路。然后在那里坐一会儿，喝杯茶吧！",
      "اجمع ثلاثة منازل للعثور على الطريق إلى البيت (في 25 خطوة) يا Max الآن.",
  };
  float y = 80;
  for (const char* sentence : sentences) {
    Write(sentence, body, {{-480, y, 960, 120}});
    y -= 120;
  }
  for (body.size = 18; body.size <= 38; body.size += 4) {
    Write("Small sizes stay readable: 0123456789", body, {{-480, y + 70, 960, 50}, Align::Left});
    y -= 50;
  }
  TextStyle badge{.font = LoadAsset<Font>("CherryBomb"), .size = 40};
  badge.outlineColor = Hex(0x3E1C56);
  badge.outlineWidth = 8;
  Write("18  +  x3", badge, {{-500, -850, 400, 100}});

  Picture picture = Draw();
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
  auto has = [&](const Rect& area, const Color& color) {
    for (float x = area.x; x < area.x + area.width; ++x) {
      for (float y = area.y; y < area.y + area.height; ++y) {
        if (At(picture, {x, y}) == Color32(color)) return true;
      }
    }
    return false;
  };
  for (float line : {760, 630, 500, 370})
    EXPECT_TRUE(has({-250, line, 500, 120}, title.outlineColor)) << line;
  for (float line : {80, -40, -160, -280}) EXPECT_TRUE(has({-400, line, 800, 120}, body.color)) << line;
}

// How far the ink of "I" reaches to the left of where it begins without an outline.
TEST_F(TextPictureTest, OutlinesAreAsWideAsTheySayAndNotCutOff) {
  Show({-540, -960, 1080, 1920}, white);
  for (float size : {40, 132}) {
    TextStyle style{.size = size, .color = black};
    Text* text = Write("I", style, {{-100, -100, 200, 200}});
    auto left = [&] {
      Picture picture = Draw();
      float x = -100;
      while (At(picture, {x, 0}).r > 127) ++x;
      return x;
    };
    float plain = left();
    style.outlineWidth = 10;
    text->layout = TextLayout("I", style, {{-100, -100, 200, 200}});
    text->Redraw();
    EXPECT_NEAR(plain - left(), 10, 1) << size;
    text->object().Destroy();
  }
}

// There is room for some 800 Chinese characters. When it is used up, new characters replace all others.
TEST_F(TextPictureTest, TextStaysRightWhenItsLettersHadToMakeRoom) {
  TextStyle style{.size = 132};
  Write("HOME", style, {{-400, 600, 800, 200}});
  Picture before = Draw();
  auto* chinese = LoadAsset<Font>("NotoSansCJKsc-Bold");
  std::string characters;
  for (int c = 0x4E00; c < 0x9FA5; ++c) {
    if (!chinese->Has(static_cast<char32_t>(c))) continue;
    for (int byte : {0xE0 | c >> 12, 0x80 | (c >> 6 & 0x3F), 0x80 | (c & 0x3F)}) {
      characters += static_cast<char>(byte);
    }
  }
  Text* others = nullptr;
  int version = Glyphs::version();
  for (size_t i = 0; i < characters.size() && Glyphs::version() == version; i += 600) {
    if (others) others->object().Destroy();
    others = Write(characters.substr(i, 600), {.size = 40}, {{-500, -900, 1000, 1400}});
    Draw();
  }
  EXPECT_GT(Glyphs::version(), version);
  others->object().Destroy();
  EXPECT_EQ(Draw().pixels, before.pixels);
  MakeContext();
  EXPECT_EQ(Draw().pixels, before.pixels);
}

// Texts from a server come with tabs, and with line ends of two characters.
TEST_F(TextPictureTest, ControlCharactersShowNothing) {
  Show({-540, -960, 1080, 1920}, white);
  for (const char* font : {"CherryBomb", "Quicksand-Bold", "NotoSans-Bold"}) {
    TextStyle style{.font = LoadAsset<Font>(font), .size = 100, .color = black};
    Write("\t\r\n\t\x01\r", style, {{-500, -500, 1000, 1000}});
  }
  Picture picture = Draw();
  EXPECT_EQ(std::ranges::count(picture.pixels, Color32(white)), std::ssize(picture.pixels));
}

TEST_F(TextPictureTest, AnySizeInAnyBoxIsDrawnSomehow) {
  for (float size : {0.001f, 40.0f, 1e6f}) {
    for (float room : {0.0f, -50.0f, 1e9f}) {
      for (const char* text : {"", "   ", "  an unbreakable  ", "مرحبا abc 三"}) {
        SCOPED_TRACE(Concat(text, " of ", size, " in ", room));
        TextFrame frame{{0, 0, room, room}, Align::Center, VerticalAlign::Middle, true, true, 0};
        TextLayout layout(text, {.size = size, .outlineWidth = 5}, frame);
        EXPECT_TRUE(std::isfinite(layout.bounds().width));
        EXPECT_TRUE(std::isfinite(layout.CaretAt(3).bottom.x));
        MeshBuilder mesh;
        layout.Build(mesh);
        EXPECT_TRUE(std::ranges::all_of(mesh.mesh().vertices, [](const Vertex& vertex) {
          return std::isfinite(vertex.position.x + vertex.position.y + vertex.uv[0].x + vertex.uv[0].y);
        }));
      }
    }
  }
}

// Layout needs no screen.
class TextTest : public testing::Test {
 public:
  TextTest() { Log::Keep(); }
  ~TextTest() override { Statics::Reset(); }

  TextStyle style{.size = 40};

  static std::vector<std::string> Lines(std::string_view text, const TextLayout& layout) {
    std::vector<std::string> lines;
    for (int i = 0; i < layout.LineCount(); ++i) {
      auto [begin, end] = layout.LineAt(i);
      lines.emplace_back(text.substr(begin, end - begin));
    }
    return lines;
  }
};

TEST_F(TextTest, BreaksLinesWhereTheScriptAllows) {
  struct Case {
    const char* text;
    float width;
    std::vector<std::string> lines;
  };
  const Case cases[] = {
      {"one two three", 200, {"one two ", "three"}}, {"one two three", 2000, {"one two three"}},
      {"one\ntwo\n", 2000, {"one", "two", ""}},      {"well-known", 150, {"well-", "known"}},
      {"unbreakable", 150, {"unbrea", "kable"}},     {"三个房子", 90, {"三个", "房子"}},
      {"三个。房子", 90, {"三", "个。", "房子"}},  // no line begins with a full stop
      {"我（们）好", 130, {"我", "（们）", "好"}},   {"", 100, {""}},
  };
  for (const Case& c : cases) {
    TextLayout layout(c.text, style, {{0, 0, c.width, 500}});
    EXPECT_EQ(Lines(c.text, layout), c.lines) << c.text;
  }
}

TEST_F(TextTest, ShrinksUntilItFitsWithoutBreakingWords) {
  TextFrame frame{{0, 0, 180, 60}, Align::Center, VerticalAlign::Middle, true, true};
  TextLayout layout("Congratulations everybody", style, frame);
  EXPECT_LT(layout.size(), style.size);
  EXPECT_GT(layout.size(), 15);
  EXPECT_LE(layout.bounds().width, 180.5f);
  EXPECT_LE(layout.bounds().height, 60.5f);
  EXPECT_EQ(TextLayout("Hi", style, frame).size(), style.size);

  frame.smallestSize = 30;
  EXPECT_NEAR(TextLayout("Congratulations everybody", style, frame).size(), 30, 0.1f);
}

TEST_F(TextTest, AlignsLinesInTheBox) {
  TextFrame frame{{100, 200, 400, 300}, Align::Left, VerticalAlign::Top};
  Rect leftTop = TextLayout("text", style, frame).bounds();
  frame.align = Align::Right;
  frame.verticalAlign = VerticalAlign::Bottom;
  Rect rightBottom = TextLayout("text", style, frame).bounds();
  EXPECT_NEAR(leftTop.x, 100, 0.01f);
  EXPECT_NEAR(leftTop.Max().y, 500, 0.01f);
  EXPECT_NEAR(rightBottom.Max().x, 500, 0.01f);
  EXPECT_NEAR(rightBottom.y, 200, 0.01f);
}

TEST_F(TextTest, TheCaretFollowsTheDirectionOfTheText) {
  TextFrame frame{{0, 0, 1000, 100}, Align::Left};
  std::string latin = "abc", arabic = "ابجد";
  TextLayout forwards(latin, style, frame), backwards(arabic, style, frame);
  EXPECT_NEAR(forwards.CaretAt(0).bottom.x, 0, 0.01f);
  EXPECT_LT(forwards.CaretAt(1).bottom.x, forwards.CaretAt(2).bottom.x);
  EXPECT_NEAR(backwards.CaretAt(arabic.size()).bottom.x, 0, 0.01f);
  EXPECT_GT(backwards.CaretAt(2).bottom.x, backwards.CaretAt(4).bottom.x);
  for (size_t place : {0, 1, 2, 3}) EXPECT_EQ(forwards.PlaceAt(forwards.CaretAt(place).bottom), place);
  for (size_t place : {0, 2, 4, 6, 8}) EXPECT_EQ(backwards.PlaceAt(backwards.CaretAt(place).bottom), place);
}

TEST_F(TextTest, KerningMovesLettersTogether) {
  auto width = [&](const char* text) {
    return TextLayout(text, {.font = LoadAsset<Font>("Quicksand-Bold"), .size = 100}, {{0, 0, 1000, 200}})
        .bounds()
        .width;
  };
  EXPECT_LT(width("AV"), width("A") + width("V") - 2);
}

TEST_F(TextTest, BytesThatAreNoTextDoNoHarm) {
  for (std::string text : {"\xff\xfe", "a\xc3", "\xe4\xb8", "\xf0\x9f\x98\x80", "\x80z", "\xed\xa0\x80"}) {
    TextLayout layout(text, style, {{0, 0, 300, 100}});
    EXPECT_EQ(layout.LineCount(), 1);
    layout.CaretAt(text.size());
  }
}

TEST_F(TextTest, AMissingOrDamagedFontGivesWayToTheNext) {
  EXPECT_EQ(LoadAsset<Font>("NoSuchFont"), nullptr);
  Content::AddFile("fonts/Broken.ttf", "this is no font");
  EXPECT_EQ(LoadAsset<Font>("Broken"), nullptr);
  EXPECT_EQ(LoadAsset<Font>("Broken"), nullptr);
  EXPECT_EQ(Log::Lines().size(), 1u);
  EXPECT_TRUE(Log::Has("fonts/Broken.ttf"));
  EXPECT_GT(TextLayout("text", style, {{0, 0, 300, 100}}).bounds().width, 10);

  Log::Forget();
  Statics::Reset();
  Log::Keep();
  Content::AddFile("fonts/NotoSansCJKsc-Bold.otf", "");
  EXPECT_GT(TextLayout("text 三", style, {{0, 0, 300, 100}}).bounds().width, 10);
  EXPECT_TRUE(Log::Has("fonts/NotoSansCJKsc-Bold.otf"));
}

}  // namespace
}  // namespace engine
