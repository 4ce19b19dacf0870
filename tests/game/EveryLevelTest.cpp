// Everything on a board has a picture, and is seen only where it belongs. A thing that is missing in the
// board's list of templates, or a goal that is missing in the tuning's list of icons, would be invisible.
#include <gtest/gtest.h>

#include <map>

#include "game/match3/kinds/Lists.h"
#include "game/match3/pieces/Chip.h"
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

  // The last two slots of a thing that falls or rides on a belt; `from` is null for a new one.
  struct Way {
    const Slot* from = nullptr;
    const Slot* to = nullptr;

    bool IsStraight() const {
      const IntVector2 step = to->position - from->position;
      return std::max(std::abs(step.x), std::abs(step.y)) <= 1 || Contains(from->jumpDestinationSlots, to);
    }
  };

  // Whether all that can be seen of a thing lies in its slot, in the one that it comes from, or between them.
  static bool IsSeenOnlyOn(const Way& way, const TransformBehaviour& thing) {
    constexpr float size = 0.4f;  // from its centre to its sides
    const Rect clip = thing.frameCut->Clip().value_or(Rect{-1, -1, 2, 2});
    const Vector2 place = thing.transform().LocalPosition();
    const Vector2 low = place + glm::max(clip.Min(), Vector2(-size));
    const Vector2 high = place + glm::min(clip.Max(), Vector2(size));
    if (low.x >= high.x || low.y >= high.y) return true;  // nothing can be seen

    auto isWithin = [&](const Slot& one, const Slot& other) {
      const Vector2 a = one.localPositionOfCenter(), b = other.localPositionOfCenter();
      const Vector2 least = glm::min(a, b) - 0.51f, most = glm::max(a, b) + 0.51f;
      return low.x > least.x && low.y > least.y && high.x < most.x && high.y < most.y;
    };
    if (isWithin(*way.to, *way.to)) return true;
    return way.from && (isWithin(*way.from, *way.from) || (way.IsStraight() && isWithin(*way.from, *way.to)));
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

// Nothing slides over the board's frame at a pipe, or over the cell behind a generator. At rest, nothing of a
// thing is cut off any more.
TEST_F(EveryLevel, ShowsWhatFallsAndRidesOnlyOnItsWay) {
  LevelInWindow window({.level = "boxes", .randomSeed = 7}, 108, 192);
  BoardView& view = *window.scene().board->view;
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    StagePlay stage(*Match3Settings::instance(), {level}, {.randomSeed = 7, .isAIPlayer = true});
    Match3Game& game = stage.game();
    view.Init(game);
    std::map<int64_t, Way> ways;  // by the records' numbers
    for (int frame = 0; frame < 200; ++frame) {
      for (const Shown* shown : game.board.shown.All()) {
        const SlotComponent* component = shown->component;
        const TransformBehaviour* thing = view.Find(*shown);
        if (!thing || !component || !component->slot) continue;
        const Slot& slot = *component->slot;
        Way& way = ways[shown->number];
        if (way.to != &slot) way = {way.to, &slot};
        if (!component->isMovedByGravity() && !component->isMovingWithConveyor()) continue;
        if (slot.chip() && slot.chip()->hasGrowingElement)
          continue;  // may fall in the step in which it is made

        const bool isOnItsWay = slot.isMoving() || game.isConveyorMoving();
        ASSERT_TRUE(thing->frameCut && (isOnItsWay ? IsSeenOnlyOn(way, *thing) : !thing->frameCut->Clip()))
            << engine::ToText(shown->look.pieceType) << " " << engine::ToText(shown->look.chipType) << " at "
            << slot.position.ToString() << " of " << level.name.value() << " in frame " << frame;
      }
      stage.OnFrame(1 / 30.0f);
      view.Refresh();
    }
  }
}

}  // namespace
}  // namespace QvMatch3
