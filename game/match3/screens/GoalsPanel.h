// Shows the open goals of a stage, the moves left, and the score, which counts up. Soon after a win it shows
// the coins instead of the goals.
#pragma once

#include "game/core/ComponentPool.h"
#include "game/core/VisibilityHelper.h"
#include "game/core/VisualStyleSet.h"
#include "game/match3/board/Shown.h"
#include "game/match3/play/GameNews.h"
#include "game/match3/play/StageState.h"
#include "game/match3/rendering/Match3Particles.h"
#include "game/match3/screens/GoalsPanelGoal.h"

namespace QvMatch3 {

class GoalsPanel : public Component {
 public:
  std::vector<Ref<Transform>> widgetsToHide;
  VisualStyleSet goalsDisplayStyle, coinsDisplayStyle;
  ComponentPool goalsPool;  // of GoalsPanelGoal
  Ref<Label> movesCountLabel, movesWord;
  Ref<RectTransform> goalsContainer;  // the space for the goals; they shrink to fit into it
  Ref<RectTransform> coinsTransform;  // where won coins fly to
  Ref<Label> coinsCountLabel;
  Ref<Label> pointsLabel;
  float coinsShownAfter = 0.6f;  // seconds after a win, in which the player sees the last goal's tick

  void Init(const StageState& stage);  // the stage must live as long as this is updated

  void UpdateMovesCount();
  void UpdateScore();
  void ShowCoins();
  void SetCoinsCount(int64_t count);

  void Hear(const ScreenNews& news, Match3Particles& effects);  // updates the goal, with a burst

  GoalsPanelGoal* GetGoal(const CollectItemsGoal* goal) const;     // may be null
  std::optional<Vector3> PlaceOfTarget(const Shown& shown) const;  // where pieces fly to, in the world

  void OnFrame() override;

  FIELDS(widgetsToHide, goalsDisplayStyle, coinsDisplayStyle, goalsPool, movesCountLabel, movesWord,
         goalsContainer, coinsTransform, coinsCountLabel, pointsLabel, coinsShownAfter)

 private:
  std::vector<GoalsPanelGoal*> uiGoalsList_;  // in the order of the goals
  const StageState* stageState_ = nullptr;
  VisibilityHelper visibilityHelper_;
  Runner coinsSoon_{*this};
  double currentDisplayedScore_ = 0;  // with fractions, while it counts up
  int desiredScore_ = 0;

  void Show(const VisualStyleSet& style);
  Steps DoShowCoins();
};

}  // namespace QvMatch3
