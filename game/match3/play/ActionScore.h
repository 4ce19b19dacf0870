// The value of a move. Hints and the automatic player compare moves by it.
#pragma once

#include <array>
#include <string>

#include "engine/base/Text.h"
#include "game/Engine.h"

namespace QvMatch3 {

struct ActionScore {
  int goalsCount = 0;
  int powerupsCreated = 0;
  int obstaclesDestroyed = 0;

  bool isZero() const { return *this == ActionScore{}; }
  int GoalsAndObstaclesScore(int goalsFactor) const { return obstaclesDestroyed + goalsFactor * goalsCount; }
  // Scores are compared by these values: the first one that differs decides.
  std::array<int, 3> ByWeight() const { return {goalsCount, obstaclesDestroyed, powerupsCreated}; }

  std::string ToDebugString() const {
    return Concat("(goals: ", goalsCount, ", powerups: ", powerupsCreated,
                  ", obstacles: ", obstaclesDestroyed, ")");
  }

  ActionScore& operator+=(const ActionScore& other) {
    goalsCount += other.goalsCount;
    powerupsCreated += other.powerupsCreated;
    obstaclesDestroyed += other.obstaclesDestroyed;
    return *this;
  }
  bool operator==(const ActionScore&) const = default;
};

}  // namespace QvMatch3
