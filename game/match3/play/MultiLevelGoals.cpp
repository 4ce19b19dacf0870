#include "game/match3/play/MultiLevelGoals.h"

#include <algorithm>

namespace QvMatch3 {

int MultiLevelGoals::Goal::CountAtStart() const {
  int sum = 0;
  for (const CollectItemsGoal* goal : goals) sum += goal->CountAtStart();
  return sum;
}

int MultiLevelGoals::Goal::RemainingCount() const {
  int sum = 0;
  for (const CollectItemsGoal* goal : goals) sum += goal->RemainingCount();
  return sum;
}

void MultiLevelGoals::Add(const Match3Goals& goals) {
  goalsList_.push_back(&goals);
  for (const CollectItemsGoal& goal : goals.goals) GetOrCreateGoal(goal.config).goals.push_back(&goal);
}

MultiLevelGoals::Goal& MultiLevelGoals::GetOrCreateGoal(const GoalConfig& config) {
  auto found = std::ranges::find_if(allGoals, [&](Goal& goal) { return goal.config.IsCompatible(config); });
  return found == allGoals.end() ? allGoals.emplace_back(Goal{config, {}}) : *found;
}

int MultiLevelGoals::TotalMovesCount() const {
  int sum = 0;
  for (const Match3Goals* goals : goalsList_) sum += goals->TotalMovesCount();
  return sum;
}

float MultiLevelGoals::ShareLeft() const {
  float sum = 0;
  for (const Goal& goal : allGoals) {
    if (!goal.isComplete())
      sum += static_cast<float>(goal.RemainingCount()) /
             static_cast<float>(std::max(goal.CountAtStart(), goal.RemainingCount()));
  }
  return allGoals.empty() ? 0 : sum / static_cast<float>(allGoals.size());
}

const std::vector<MultiLevelGoals::Goal*>& MultiLevelGoals::GetActiveGoals() {
  activeGoals_.clear();
  for (Goal& goal : allGoals) {
    if (!goal.isComplete()) activeGoals_.push_back(&goal);
  }
  return activeGoals_;
}

}  // namespace QvMatch3
