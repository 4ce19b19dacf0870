// What the screen of a level shows around its board.
#include <gtest/gtest.h>

#include "engine/ui/Group.h"
#include "tests/game/LevelInWindow.h"
#include "tests/game/WholeGame.h"

namespace QvMatch3 {
namespace {

class AroundABoard : public WholeGame {
 protected:
  std::optional<LevelInWindow> level_;

  void Open(const std::string& name) { level_.emplace(LevelScene::Choice{.level = name, .randomSeed = 7}); }
};

TEST_F(AroundABoard, ABannerIsThereForAsLongAsTheBoardIsShuffled) {
  Open("boxes");
  Match3Game& game = level_->game();
  const Object& banner = level_->scene().shuffleContainer->object();
  ASSERT_TRUE(level_->person.WaitUntil([&] { return game.board.isBoardSettled; }));
  for (int times = 0; times < 2; ++times) {
    EXPECT_FALSE(banner.active());
    game.ShuffleBoard();
    level_->person.Wait(1);
    EXPECT_TRUE(banner.active());
    EXPECT_EQ(banner.Get<Group>()->alpha, 1);
    if (times == 0) level_->person.TakePicture("shuffle");
    ASSERT_TRUE(level_->person.WaitUntil([&] { return !game.board.isShufflingBoard; }));
    EXPECT_LT(banner.Get<Group>()->alpha, 0.2f);
    level_->person.Wait(0.05);
  }
}

TEST_F(AroundABoard, TheFrameTellsHowHardAStageIs) {
  Open("pyramid");
  const Ref<Drawable> frame = World::Find("Board/Cells/Floor/Frame")->Get<Drawable>();
  Material* nightmare = frame->material;
  ASSERT_TRUE(nightmare);
  level_->scene().board->difficultyChanger->Apply(DifficultyChanger::Difficulty::Hard);
  EXPECT_TRUE(frame->material && frame->material != nightmare);
  level_->scene().board->difficultyChanger->Apply(DifficultyChanger::Difficulty::Normal);
  EXPECT_FALSE(frame->material);
}

}  // namespace
}  // namespace QvMatch3
