// Measures how hard a level or a stage is: the automatic player plays it, again and again, each time with
// another seed. It can't lose, so what counts is how many moves it needs.
//
// How well it plays is a matter of how many moves it notices: it takes the best of them. Between the best
// player, who notices every move, and the simple one, who notices three, lie most people. Who notices one
// plays at random, and tells what a level leaves to luck.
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
    bool isComplete = false;           // else it was given up, and the seed shows why
    std::vector<GameStats> gameStats;  // of each board

    // When the moves that the stage allows were spent, if they were.
    bool isWonWithinMoves = false;
    int movesLeft = 0;                                // below 0: so many more were needed
    std::vector<std::pair<GoalConfig, int>> missing;  // what was to be collected still, and how much
  };

  std::string levelName;
  int repeats = 0;
  std::vector<GameResult> gameResults;
};

// The boards of a stage; none when one of them is missing.
std::vector<LevelDefinition> LevelsOf(const Match3StagesDB::Stage& stage);

class LevelTester {
 public:
  struct Arguments {
    std::string levelName;
    std::vector<LevelDefinition> levels;  // the boards of the stage
    const Match3Settings* tuning = nullptr;
    int repeatTimes = 1;
    int randomSeed = 1;    // of the first game; the others count up
    int movesNoticed = 0;  // by the player, each time; 0 for all
    bool isFast = false;   // many more games a second, but pieces fall otherwise than where people see them
    bool isDebug = false;  // it tells what the player chose from
  };

  // One game to its end. Any number of them may be played at once.
  static GameResults::GameResult Play(const Arguments& arguments, int randomSeed);

  // All games, on as many threads as there are cores. Stopped early, it answers what is finished. Meanwhile
  // it counts the games.
  static GameResults Run(const Arguments& arguments, const std::atomic<bool>* isStopped = nullptr,
                         std::atomic<int>* gamesPlayed = nullptr);
};

// One line for each number of moves, with how many games needed so many: "17,2".
std::string MovesTable(const GameResults& results);

// What a designer wants to know besides: how many games would be won, and why the others would not.
std::string Summary(const GameResults& results);

// The same in a few numbers.
struct LevelFigures {
  double won = 0;        // percent of the games, within the moves
  double movesLeft = 0;  // on average, when won

  // Percent of the games that were lost.
  double nearlyWon = 0;  // with one offer of more moves they would have been won
  double hopeless = 0;   // not even with three

  explicit LevelFigures(const GameResults& results);
};

}  // namespace QvMatch3
