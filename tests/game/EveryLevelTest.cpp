// Everything on a board has a picture. A thing that is missing in the board's list of templates, or a goal
// that is missing in the tuning's list of icons, would be invisible.
#include <gtest/gtest.h>

#include "tests/game/LevelInWindow.h"
#include "tests/game/WholeGame.h"

namespace QvMatch3 {
namespace {

class EveryLevel : public WholeGame {
 protected:
  static bool HasPicture(const Object& object) {
    return std::ranges::any_of(object.GetAllBelow<Drawable>(), [](const Drawable* drawable) {
      auto* sprite = dynamic_cast<const SpriteRenderer*>(drawable);
      return drawable->object().active() && drawable->visible &&
             (sprite ? bool(sprite->sprite) : drawable->texture() != nullptr);
    });
  }
};

TEST_F(EveryLevel, ShowsAllItsPiecesAndGoals) {
  LevelInWindow window({.level = "boxes", .randomSeed = 7}, 108, 192);
  BoardView& view = *window.scene().board->view;
  GoalsPanel& panel = *window.scene().goalsPanel;
  const Match3Settings& tuning = *Match3Settings::instance();
  ASSERT_GT(LevelDB::instance()->levels.size(), 90u);
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    SCOPED_TRACE(level.name.value());
    StagePlay stage(tuning, {level}, {.randomSeed = 7});
    for (Shown* shown : stage.game().board.shown.All()) shown->brightness = 1;  // lights are dark at first
    view.Init(stage.game());
    panel.Init(stage.state);
    for (const Shown* shown : stage.game().board.shown.All()) {
      const TransformBehaviour* piece = view.Find(*shown);
      EXPECT_TRUE(!piece || HasPicture(piece->object()))
          << engine::ToText(shown->look.pieceType) << " " << engine::ToText(shown->look.chipType) << " "
          << engine::ToText(shown->look.itemColor);
    }
    for (const CollectItemsGoal& goal : stage.game().goals.goals) {
      const GoalsPanelGoal* shown = panel.GetGoal(&goal);
      ASSERT_TRUE(shown);
      EXPECT_TRUE(shown->genericChipImage->object().active() && shown->genericChipImage->sprite)
          << engine::ToText(goal.config.chipType) << " " << engine::ToText(goal.config.itemColor);
    }
    EXPECT_EQ(Log::Count(Log::Level::Error), 0)
        << "every piece has a template, unless it is invisible on purpose";
    if (HasFailure()) break;
  }
  view.Init(window.game());
  panel.Init(window.scene().stage().state);

  // Things that appear only after a move.
  for (const PieceLook& look : {PieceLook{.pieceType = PieceType::RocketPiece},
                                {.pieceType = PieceType::PowerupChip, .chipType = ChipType::Bomb},
                                {.pieceType = PieceType::SeekingMissile},
                                {.pieceType = PieceType::HammerAnimation},
                                {.pieceType = PieceType::FlyingSaucer, .chipType = ChipType::Bomb},
                                {.pieceType = PieceType::Coin},
                                {.pieceType = PieceType::PointsDisplay}}) {
    const Shown& shown = window.game().pieces.Show(look, Vector3(0));
    view.Refresh();
    EXPECT_TRUE(view.Find(shown)) << engine::ToText(look.pieceType);
  }
}

}  // namespace
}  // namespace QvMatch3
