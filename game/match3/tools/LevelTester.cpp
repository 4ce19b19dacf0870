#include "game/match3/tools/LevelTester.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <thread>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/ValueTypes.h"

namespace QvMatch3 {
namespace {

constexpr int mostMoves = 500;
constexpr int movesOfAnOffer = 5;          // for a player who has none left
constexpr float secondsWithoutMove = 120;  // of game time; a refused move may be tried again and again

// In a fast game, a step is so long that every movement ends within it.
constexpr float fastFrame = 0.5f, fastStep = 166;

std::string Text(const char* format, double value) {
  char text[64];
  std::snprintf(text, sizeof text, format, value);
  return text;
}

}  // namespace

std::vector<LevelDefinition> LevelsOf(const Match3StagesDB::Stage& stage) {
  std::vector<LevelDefinition> levels;
  for (auto& reference : stage.allLevelReferences()) {
    const LevelDefinition* level = reference.level();
    if (!level) {
      Log::Error("a stage names the level ", reference.levelName.value_or(""), ", which doesn't exist");
      return {};
    }
    levels.push_back(*level);
  }
  return levels;
}

GameResults::GameResult LevelTester::Play(const Arguments& arguments, int randomSeed) {
  const float frame = arguments.isFast ? fastFrame : 1 / 60.0f;
  StagePlay stage(*arguments.tuning, arguments.levels,
                  {.setRandomSeed = true,
                   .randomSeed = randomSeed,
                   .timeScale = arguments.isFast ? fastStep / fastFrame : 1,
                   .isAIPlayer = true,
                   .aiMovesNoticed = arguments.movesNoticed,
                   .isAIDebug = arguments.isDebug,
                   .isHudDissabled = arguments.isFast,
                   .disableParticles = true});
  GameResults::GameResult result{.randomSeed = randomSeed};
  auto additionalMoves = [&] {  // given because all others were spent
    int sum = 0;
    for (auto& game : stage.games()) sum += game->board.additionalMoves;
    return sum;
  };

  int lastMoves = 0;
  float sinceMove = 0;
  bool isOutOfMoves = false;
  while (!stage.outcome() && lastMoves < mostMoves && sinceMove < secondsWithoutMove) {
    stage.OnFrame(frame);
    sinceMove = stage.state.userMovesCount() > lastMoves ? 0 : sinceMove + frame;
    lastMoves = stage.state.userMovesCount();
    if (isOutOfMoves || additionalMoves() == 0) continue;
    isOutOfMoves = true;
    for (const MultiLevelGoals::Goal* goal : stage.state.goals.GetActiveGoals())
      result.missing.push_back({goal->config, goal->RemainingCount()});
  }
  result.numberOfMoves = lastMoves;
  result.isComplete = stage.outcome() == GameEndNews::Won;
  result.isWonWithinMoves = result.isComplete && !isOutOfMoves;
  result.movesLeft = stage.state.MovesRemaining() - additionalMoves();
  for (auto& game : stage.games()) result.gameStats.push_back(game->board.gameStats);
  return result;
}

GameResults LevelTester::Run(const Arguments& arguments, const std::atomic<bool>* isStopped,
                             std::atomic<int>* gamesPlayed) {
  GameResults results{.levelName = arguments.levelName, .repeats = arguments.repeatTimes};
  std::vector<GameResults::GameResult> games(static_cast<size_t>(std::max(0, arguments.repeatTimes)));
  std::vector<char> isFinished(games.size());
  std::atomic<size_t> next = 0;
  auto work = [&] {
    std::optional<Log::Silence> silence;  // each game logs its moves
    if (!arguments.isDebug) silence.emplace();
    for (size_t i; (i = next++) < games.size() && !(isStopped && *isStopped);) {
      games[i] = Play(arguments, arguments.randomSeed + static_cast<int>(i));
      isFinished[i] = true;
      if (gamesPlayed) ++*gamesPlayed;
    }
  };
  std::vector<std::jthread> threads;
  const size_t count = std::min<size_t>(games.size(), std::max(1u, std::thread::hardware_concurrency()));
  for (size_t i = 1; i < count; ++i) threads.emplace_back(work);
  work();
  threads.clear();  // waits for them
  for (size_t i = 0; i < games.size(); ++i) {
    if (isFinished[i]) results.gameResults.push_back(std::move(games[i]));
  }
  return results;
}

std::string MovesTable(const GameResults& results) {
  std::map<int, int> countGamesPerMoves;
  for (auto& game : results.gameResults) {
    if (game.isComplete) ++countGamesPerMoves[game.numberOfMoves];
  }
  std::string text;
  for (auto [moveCount, count] : countGamesPerMoves) text += Concat(moveCount, ",", count, "\n");
  return text;
}

std::string Summary(const GameResults& results) {
  const auto games = static_cast<double>(std::max<size_t>(1, results.gameResults.size()));
  const LevelFigures figures(results);
  double moves = 0, cascades = 0, shuffles = 0;
  std::map<std::pair<ChipType, ItemColor>, std::pair<int, int>> missing;  // number of games, number of items
  std::string unfinished;
  for (auto& game : results.gameResults) {
    moves += game.numberOfMoves;
    for (const GameStats& stats : game.gameStats) {
      cascades += stats.matchesFromInertion;
      shuffles += stats.shuffles;
    }
    for (auto& [goal, count] : game.missing) {
      auto& [gamesWithIt, items] = missing[{goal.chipType, goal.itemColor}];
      ++gamesWithIt;
      items += count;
    }
    if (!game.isComplete) unfinished += Concat(" ", game.randomSeed);
  }
  std::string text =
      Concat(Text("won within the moves %.1f %%", figures.won), Text(", %.1f moves left", figures.movesLeft),
             Text(", %.2f cascades a move", cascades / std::max(1.0, moves)),
             Text(", %.3f shuffles a game\n", shuffles / games));
  for (auto& [what, sum] : missing) {
    Json kind, color;
    ValueTypeOf<ChipType>().Write(&what.first, kind);
    ValueTypeOf<ItemColor>().Write(&what.second, color);
    text += Concat("missing in ", sum.first, " games: ", kind.get<std::string>(),
                   what.first == ChipType::Chip ? " " + color.get<std::string>() : "",
                   Text(", %.1f on average\n", static_cast<double>(sum.second) / sum.first));
  }
  if (!unfinished.empty()) text += "unfinished, by seed:" + unfinished + "\n";
  return text;
}

LevelFigures::LevelFigures(const GameResults& results) {
  int wins = 0, losses = 0;
  for (auto& game : results.gameResults) {
    if (game.isWonWithinMoves) {
      ++wins;
      movesLeft += game.movesLeft;
    } else {
      ++losses;
      nearlyWon += game.isComplete && game.movesLeft >= -movesOfAnOffer;
      hopeless += !game.isComplete || game.movesLeft < -3 * movesOfAnOffer;
    }
  }
  won = 100.0 * wins / std::max(1, wins + losses);
  movesLeft /= std::max(1, wins);
  nearlyWon *= 100.0 / std::max(1, losses);
  hopeless *= 100.0 / std::max(1, losses);
}

}  // namespace QvMatch3
