// What the screen of a level shows around its board.
#include <gtest/gtest.h>

#include "engine/ui/Group.h"
#include "game/match3/screens/LevelScene.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

namespace QvMatch3 {
namespace {

class AroundABoard : public WholeGame {
 protected:
  std::unique_ptr<Person> person_;
  LevelScene* scene_ = nullptr;

  void Open(const std::string& level) {
    LevelScene::Choose({.level = level, .randomSeed = 7});
    person_ = std::make_unique<Person>("Level", 270, 480);
    ASSERT_TRUE(person_->WaitUntil([] { return World::Find("Level") != nullptr; }));
    scene_ = World::Find("Level")->Get<LevelScene>();
    person_->Frame();
  }
};

TEST_F(AroundABoard, ABannerIsThereForAsLongAsTheBoardIsShuffled) {
  Open("07-boxes");
  Match3Game& game = scene_->stage().game();
  const Object& banner = scene_->shuffleContainer->object();
  ASSERT_TRUE(person_->WaitUntil([&] { return game.board.isBoardSettled; }));
  for (int times = 0; times < 2; ++times) {
    EXPECT_FALSE(banner.active());
    game.ShuffleBoard();
    person_->Wait(1);
    EXPECT_TRUE(banner.active());
    EXPECT_EQ(banner.Get<Group>()->alpha, 1);
    if (times == 0) person_->TakePicture("shuffle");
    ASSERT_TRUE(person_->WaitUntil([&] { return !game.board.isShufflingBoard; }));
    EXPECT_LT(banner.Get<Group>()->alpha, 0.2f);
    person_->Wait(0.05);
  }
}

TEST_F(AroundABoard, TheFrameTellsHowHardAStageIs) {
  Open("29-pyramid");
  const Ref<Drawable> frame = World::Find("Board/Cells/Floor/Frame")->Get<Drawable>();
  Material* nightmare = frame->material;
  ASSERT_TRUE(nightmare);
  scene_->board->difficultyChanger->Apply(DifficultyChanger::Difficulty::Hard);
  EXPECT_TRUE(frame->material && frame->material != nightmare);
  scene_->board->difficultyChanger->Apply(DifficultyChanger::Difficulty::Normal);
  EXPECT_FALSE(frame->material);
}

}  // namespace
}  // namespace QvMatch3
