// The goals of a whole stage. Goals of several boards that count the same things are combined into one.
#pragma once

#include <deque>
#include <vector>

#include "game/match3/play/Match3Goals.h"

namespace QvMatch3 {

class MultiLevelGoals {
 public:
  struct Goal {
    GoalConfig config;  // of the first board's goal
    std::vector<const CollectItemsGoal*> goals;

    int CountAtStart() const;
    int RemainingCount() const;
    bool isComplete() const { return RemainingCount() <= 0; }
    bool IsCompatible(const CollectItemsGoal* goal) const {
      return goal && goal->config.IsCompatible(config);
    }
  };

  std::deque<Goal> allGoals;  // in the order in which they first appear

  void Add(const Match3Goals& goals);  // in the order of the boards
  Goal& GetOrCreateGoal(const GoalConfig& config);
  int TotalMovesCount() const;
  float ShareLeft() const;  // 1 at the start, 0 when everything is collected; every goal has the same weight
  const std::vector<Goal*>& GetActiveGoals();  // each call refills the same list

 private:
  std::vector<const Match3Goals*> goalsList_;
  std::vector<Goal*> activeGoals_;
};

}  // namespace QvMatch3
