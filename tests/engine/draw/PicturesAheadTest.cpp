#include "engine/draw/PicturesAhead.h"

#include <chrono>
#include <thread>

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
  auto* ahead = World::Create("Board")->Add<PicturesAhead>();
  ahead->templates = {hidden};
  ahead->pictures = {"icons/", "ui/badge_green"};
  World::RunFrame();
  auto isLoaded = [](const char* name) { return !LoadAsset<Texture>(name)->isNew(); };
  for (int i = 0; i < 2000 && !(isLoaded("icons/gear") && isLoaded("ui/badge_green")); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
    renderer->Draw(width, height);
    World::EndFrame();
  }
  EXPECT_FALSE(part->texture()->isNew());
  EXPECT_TRUE(isLoaded("icons/gear") && isLoaded("ui/badge_green"));
  ahead->object().Destroy();
  renderer->Draw(width, height);
  EXPECT_FALSE(part->texture()->isNew()) << "the pictures stay loaded";
}

}  // namespace
}  // namespace engine
