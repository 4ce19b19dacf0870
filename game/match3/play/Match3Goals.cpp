#include "game/match3/play/Match3Goals.h"

#include <algorithm>

#include "game/match3/play/BoardBuilder.h"

namespace QvMatch3 {

int CollectItemsGoal::CountAtStart() const {
  return config.isCollectAllPresentAtStart() ? goals_->GetChipTypeCounter(chipTypeDef()).countAtStart
                                             : config.collectCount;
}

int CollectItemsGoal::RemainingCount() const {
  return CountAtStart() - goals_->GetChipTypeCounter(chipTypeDef()).count;
}

void Match3Goals::Init(const LevelDefinition& level, Match3Game& game) {
  goalsDefinition = level.goals;
  for (const GoalConfig& config : level.goals.goals) goals.emplace_back(config, *this);
  AddToGoalsAtStart(game);
}

ChipTypeCounter& Match3Goals::GetChipTypeCounter(const ChipTypeDef& what) {
  auto found = std::ranges::find_if(
      chipTypeCounters_, [&](const ChipTypeCounter& counter) { return counter.chipTypeDef.IsEqual(what); });
  return found == chipTypeCounters_.end() ? chipTypeCounters_.emplace_back(ChipTypeCounter{what}) : *found;
}

void Match3Goals::OnPickupGoal(const CollectItemsGoal* goal) {
  if (goal) ++GetChipTypeCounter(goal->chipTypeDef()).count;
}

CollectItemsGoal* Match3Goals::GetActiveGoal(const ChipTypeDef& what) {
  auto found = std::ranges::find_if(
      goals, [&](const CollectItemsGoal& goal) { return goal.IsPartOfGoal(what) && !goal.IsComplete(); });
  return found == goals.end() ? nullptr : &*found;
}

bool Match3Goals::isAllGoalsComplete() const {
  return std::ranges::all_of(goals, &CollectItemsGoal::IsComplete);
}

}  // namespace QvMatch3
