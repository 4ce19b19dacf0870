#include "game/match3/screens/StageGoals.h"

namespace QvMatch3 {

std::vector<GoalConfig> GoalsOf(const Match3StagesDB::Stage& stage) {
  std::vector<GoalConfig> goals;
  for (const auto& reference : stage.allLevelReferences()) {
    const LevelDefinition* level = reference.level();
    if (!level) continue;
    for (GoalConfig goal : level->goals.goals) {
      if (goal.isCollectAllPresentAtStart()) goal.collectCount = level->CountChips(goal.chipType);
      auto same =
          std::ranges::find_if(goals, [&](const GoalConfig& other) { return other.IsCompatible(goal); });
      if (same == goals.end()) {
        goals.push_back(goal);
      } else {
        same->collectCount += goal.collectCount;
      }
    }
  }
  return goals;
}

}  // namespace QvMatch3
