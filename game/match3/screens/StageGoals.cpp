#include "game/match3/screens/StageGoals.h"

#include "game/match3/levels/LevelSupply.h"

namespace QvMatch3 {

std::vector<GoalConfig> GoalsOf(const Match3StagesDB::Stage& stage) {
  std::vector<GoalConfig> goals;
  for (const auto& reference : stage.allLevelReferences()) {
    const LevelDefinition* level = reference.level();
    if (!level) continue;
    for (GoalConfig goal : level->goals.goals) {
      if (goal.isCollectAllPresentAtStart())
        goal.collectCount =
            LevelSupply(*level, LevelFlow(*level)).CountAtStart(goal.chipType, goal.itemColor);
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
