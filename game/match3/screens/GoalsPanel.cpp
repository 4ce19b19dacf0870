#include "game/match3/screens/GoalsPanel.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "game/core/LineUp.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

using Orvane::Utils::Localization;

void GoalsPanel::Show(const VisualStyleSet& style) {
  visibilityHelper_.Clear();
  visibilityHelper_.SetActive(widgetsToHide, false);
  style.Apply(visibilityHelper_);
  visibilityHelper_.Complete();
}

void GoalsPanel::Init(const StageState& stage) {
  coinsSoon_.Stop();
  Show(goalsDisplayStyle);
  stageState_ = &stage;
  goalsPool.Clear();
  uiGoalsList_.clear();
  for (const MultiLevelGoals::Goal& goal : stage.goals.allGoals) {
    auto* shown = goalsPool.Next<GoalsPanelGoal>(true);
    if (!shown) break;
    shown->Init(goal);
    uiGoalsList_.push_back(shown);
  }
  goalsPool.HideNotUsed();
  const float length = LineUp(uiGoalsList_, Line::Column);
  if (goalsContainer && goalsPool.parent && length > 0)  // shrinks them if there are many
    goalsPool.parent->SetLocalScale(Vector3(std::min(1.0f, goalsContainer->rect().width / length)));
  UpdateMovesCount();
  currentDisplayedScore_ = desiredScore_ = stage.userScore();
  QvUtil::ChangeText(pointsLabel, desiredScore_);
}

void GoalsPanel::UpdateMovesCount() {
  const int moves = stageState_->MovesRemaining() - stageState_->movesCelebrated;
  QvUtil::ChangeText(movesCountLabel, moves);
  QvUtil::ChangeText(
      movesWord, moves == 1 ? Localization::GetTranslation("move") : Localization::GetTranslation("moves"));
}

void GoalsPanel::UpdateScore() {
  desiredScore_ = stageState_->userScore();
}

// The score counts up at scoreSpeed, or faster while much is missing.
void GoalsPanel::OnFrame() {
  const Match3Settings* tuning = Match3Settings::instance();
  if (currentDisplayedScore_ >= desiredScore_ || !tuning) return;
  const double time = Clock::FrameTime(), missing = desiredScore_ - currentDisplayedScore_;
  const GeneralSettings& settings = tuning->generalSettings;
  const double step =
      std::max(settings.scoreSpeed * time, missing * std::min(settings.lerpSpeed * time, 1.0));
  currentDisplayedScore_ += std::min(step, missing);
  QvUtil::ChangeText(pointsLabel, std::lrint(currentDisplayedScore_));
}

void GoalsPanel::ShowCoins() {
  coinsSoon_.Start(DoShowCoins());
}

Steps GoalsPanel::DoShowCoins() {
  co_await Seconds{coinsShownAfter};
  Show(coinsDisplayStyle);
}

void GoalsPanel::SetCoinsCount(int64_t count) {
  QvUtil::ChangeText(coinsCountLabel, count);
}

void GoalsPanel::Hear(const ScreenNews& news, Match3Particles& effects) {
  const bool isCompleted = news.kind == ScreenNews::GoalCompleted;
  if (!isCompleted && news.kind != ScreenNews::GoalCollected) return;
  GoalsPanelGoal* shown = GetGoal(news.goal);
  if (!shown) return;
  shown->UpdateCollectedCount();
  effects.CreateParticlesWorld(shown->transform().Position(),
                               {isCompleted ? PositionType::GoalComplete : PositionType::OnUIGoalCollected});
}

GoalsPanelGoal* GoalsPanel::GetGoal(const CollectItemsGoal* goal) const {
  auto found = std::ranges::find_if(uiGoalsList_,
                                    [&](GoalsPanelGoal* shown) { return shown->goal()->IsCompatible(goal); });
  return found == uiGoalsList_.end() ? nullptr : *found;
}

std::optional<Vector3> GoalsPanel::PlaceOfTarget(const Shown& shown) const {
  const Component* target = shown.target == Shown::Target::Moves   ? static_cast<Component*>(movesCountLabel)
                            : shown.target == Shown::Target::Coins ? static_cast<Component*>(coinsTransform)
                                                                   : GetGoal(shown.goal);
  if (!target) target = goalsContainer;  // the piece belongs to no goal any more
  if (!target) return {};
  return target->transform().Position();
}

}  // namespace QvMatch3
