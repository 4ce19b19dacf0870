#include "engine/draw/PicturesAhead.h"

#include "engine/draw/SpriteRenderer.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {
namespace {

using PicturesAheadTest = DrawTest;

TEST_F(PicturesAheadTest, ACopyDoesNotWaitForThePictureOfItsTemplate) {
  Object* hidden = World::Create("Template");
  hidden->SetActive(false);
  auto* part = World::Create("Part", hidden)->Add<SpriteRenderer>();
  part->sprite = LoadAsset<Sprite>("ui/badge_red");
  ASSERT_TRUE(part->texture()->isNew());
  World::Create("Board")->Add<PicturesAhead>()->templates = {hidden};
  World::RunFrame();
  EXPECT_FALSE(part->texture()->isNew());
}

}  // namespace
}  // namespace engine
