// The repeated hop with which powerups and pickups draw attention. With a delay for each column, it runs
// across the board as a wave, based on the board's time. Only the look of the pieces changes.
#pragma once

#include "game/match3/tuning/ChipJumpSettings.h"

namespace QvMatch3 {

class Match3Board;
struct Shown;

class ChipJumpBehaviour {
 public:
  bool isActive = true;

  explicit ChipJumpBehaviour(const ChipJumpSettings& settings) : settings_(&settings) {}

  void Update(const Match3Board& board, Shown& shown, float deltaTime);

 private:
  const ChipJumpSettings* settings_;
  float time_ = 0;  // since the start of the hop
  bool hasStarted_ = false;
};

}  // namespace QvMatch3
