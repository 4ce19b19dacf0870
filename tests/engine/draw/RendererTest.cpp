#include "engine/draw/SpriteRenderer.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

class RendererTest : public DrawTest {
 public:
  SpriteRenderer* Show(const char* sprite, Vector2 place) {
    Object* object = World::Create(sprite);
    object->transform().SetLocalPosition(Vector3(place, 0));
    auto* shown = object->Add<SpriteRenderer>();
    shown->sprite = LoadAsset<Sprite>(sprite);
    shown->Redraw();
    return shown;
  }
};

TEST_F(RendererTest, ShowsSprites) {
  Show("ui/dialog", {0, 0});
  Show("ui/button_green", {0, 300});
  Show("ui/round_red", {200, -300});
  Draw();
  EXPECT_EQ(Log::Lines(), std::vector<Log::Line>{});
}

}  // namespace
}  // namespace engine
