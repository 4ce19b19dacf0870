// Measures how hard a level or a stage is. The automatic player plays it again and again, each time with
// another seed. That player can't lose, so the result is how many moves it needs.
//
// How well it plays depends on how many possible moves it notices, because it takes the best of those. Most
// people are between the best player, who notices every move, and the simple one, who notices three. A player
// who notices one plays at random, and shows how much of a level is luck.
#pragma once

#include <atomic>
#include <string>
#include <vector>

#include "game/match3/play/GameStats.h"
#include "game/match3/play/StagePlay.h"
#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

constexpr int noticedBySimplePlayer = 3;

struct GameResults {
  struct GameResult {
    int randomSeed = 0;
    int numberOfMoves = 0;
    bool isComplete = false;           // otherwise it was given up; replay its seed to see why
    std::vector<GameStats> gameStats;  // of each board

    // Measured against the moves that the stage allows.
    bool isWonWithinMoves = false;
    int movesLeft = 0;                                // negative if more were needed
    std::vector<std::pair<GoalConfig, int>> missing;  // what was missing when the moves ran out, and how much
  };

  std::string levelName;
  int repeats = 0;
  std::vector<GameResult> gameResults;
};

// The boards of a stage; empty, with an error in the log, if one of them is missing.
std::vector<LevelDefinition> LevelsOf(const Match3StagesDB::Stage& stage);

class LevelTester {
 public:
  struct Arguments {
    std::string levelName;
    std::vector<LevelDefinition> levels;  // the boards of the stage
    const Match3Settings* tuning = nullptr;
    int repeatTimes = 1;
    int randomSeed = 1;    // of the first game; the others count up
    int movesNoticed = 0;  // how many of the possible moves the player notices; 0: all
    bool isFast = false;   // many more games a second, but pieces fall differently than on the screen
    bool isDebug = false;  // logs the moves that the player chose from
  };

  // Plays one game to its end. Any number of them may be played at once.
  static GameResults::GameResult Play(const Arguments& arguments, int randomSeed);

  // Plays all games, on as many threads as there are cores. If it is stopped early, it returns the games that
  // are finished. Meanwhile gamesPlayed counts them.
  static GameResults Run(const Arguments& arguments, const std::atomic<bool>* isStopped = nullptr,
                         std::atomic<int>* gamesPlayed = nullptr);
};

// One line for each number of moves, and how many games needed it: "17,2".
std::string MovesTable(const GameResults& results);

// A summary for designers: how many games would be won, and what was missing in the others.
std::string Summary(const GameResults& results);

// The same in a few numbers.
struct LevelFigures {
  double won = 0;        // percent of the games, within the moves
  double movesLeft = 0;  // on average, when won

  // Percent of the lost games.
  double nearlyWon = 0;  // one offer of more moves would have won them
  double hopeless = 0;   // not even three would have

  explicit LevelFigures(const GameResults& results);
};

}  // namespace QvMatch3
