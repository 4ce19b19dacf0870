#include "engine/draw/Drawable.h"
#include "engine/draw/Glyphs.h"
#include "engine/draw/TextLayout.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

// A text in its object's units.
class Text : public Drawable {
 public:
  TextLayout layout;

  Texture* texture() const override { return Glyphs::texture(); }
  void BuildMesh(MeshBuilder& mesh) override { layout.Build(mesh); }

 protected:
  Material& UsualMaterial() const override { return Glyphs::material(); }
};

class Plate : public Drawable {
 public:
  Rect rect;
  void BuildMesh(MeshBuilder& mesh) override { mesh.AddRect(rect, {0, 0, 1, 1}); }
};

Color Hex(uint32_t rgb) { return {(rgb >> 16) / 255.0f, (rgb >> 8 & 255) / 255.0f, (rgb & 255) / 255.0f, 1}; }

class TextTest : public DrawTest {
 public:
  Text* Show(std::string_view text, const TextStyle& style, const TextFrame& frame) {
    auto* shown = World::Create("Text")->Add<Text>();
    shown->layout = TextLayout(text, style, frame);
    return shown;
  }
  void Show(const Rect& rect, Color color) {
    auto* plate = World::Create("Plate")->Add<Plate>();
    plate->rect = rect;
    plate->color = color;
  }
};

TEST_F(TextTest, ShowsEveryScript) {
  Show({-540, -960, 1080, 1920}, Hex(0xFFEBCB));
  Show({-540, 300, 1080, 660}, Hex(0xD9608F));
  TextStyle title{.font = LoadAsset<Font>("CherryBomb"), .size = 132};
  title.bottomColor = Hex(0xFFE9B8);
  title.outlineColor = Hex(0x5A1030);
  title.outlineWidth = 8;
  title.shadowColor = {0.16f, 0.06f, 0.18f, 0.6f};
  title.shadowOffset = {0, -8};
  title.shadowBlur = 10;
  Show("Domivo 24", title, {{-520, 760, 1040, 180}});
  title.size = 84;
  Show("Уровень 128", title, {{-520, 630, 1040, 120}});
  Show("第128关 完成！", title, {{-520, 500, 1040, 120}});
  Show("المستوى 128", title, {{-520, 370, 1040, 120}});

  TextStyle heading{.font = LoadAsset<Font>("CherryBomb"), .size = 48, .color = Hex(0x8A4A3A)};
  Show("Heading: “AVATAR To Ty” 0123456789", heading, {{-520, 220, 1040, 60}});
  TextStyle body{.font = LoadAsset<Font>("Quicksand-Bold"), .size = 38, .color = Hex(0x8A4A3A)};
  Show("Match three houses to find the way home, and mind the gap between the two of them.", body,
       {{-480, 80, 960, 120}});
  Show("Соберите три домика, чтобы найти дорогу домой, — и не теряйте времени.", body, {{-480, -40, 960, 120}});
  Show("把三个房子连在一起，就能找到回家的路。然后在那里坐一会儿，喝杯茶吧！", body, {{-480, -160, 960, 120}});
  Show("اجمع ثلاثة منازل للعثور على الطريق إلى البيت (في 25 خطوة) يا Max الآن.", body, {{-480, -280, 960, 120}});
  for (int i = 0; i < 6; ++i) {
    body.size = 18 + 4 * static_cast<float>(i);
    Show("Small sizes stay readable: 0123456789", body, {{-480, -320 - 50 * static_cast<float>(i), 960, 50}, Align::Left});
  }
  TextStyle badge{.font = LoadAsset<Font>("CherryBomb"), .size = 40};
  badge.outlineColor = Hex(0x3E1C56);
  badge.outlineWidth = 8;
  Show("18  +  x3", badge, {{-500, -760, 400, 100}});
  Draw();
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
}

}  // namespace
}  // namespace engine
