// Records every random draw of a board: "88 of 0-99".
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/match3/board/Match3Board.h"

namespace QvMatch3 {

struct ListedDraws : RandomProvider {
  std::vector<std::string> draws;

  int Range(int min, int max) override {
    int drawn = RandomProvider::Range(min, max);
    draws.push_back(Concat(drawn, " of ", min, "-", max - 1));
    return drawn;
  }
  float Range(float min, float max) override {
    float drawn = RandomProvider::Range(min, max);
    draws.push_back(Concat(drawn, " of ", min, "..", max));
    return drawn;
  }
};

// Restarts the board's random source from a seed, and records its draws from now on.
inline ListedDraws& ListDraws(Match3Board& board, int seed) {
  auto listed = std::make_unique<ListedDraws>();
  listed->SetSeed(seed);
  ListedDraws& draws = *listed;
  board.randomProvider = std::move(listed);
  return draws;
}

}  // namespace QvMatch3
