// Plays levels and stages by itself, and tells how hard they are: "levels --help" says more.
#include <charconv>
#include <cstdio>
#include <string>

#include "engine/base/Log.h"
#include "engine/base/Options.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/stages/Stages.h"
#include "game/match3/tools/LevelTester.h"
#include "game/match3/tuning/TuningToPlay.h"

using namespace QvMatch3;

namespace {

constexpr std::pair<const char*, int> players[] = {
    {"random", 1}, {"simple", noticedBySimplePlayer}, {"between", 8}, {"best", 0}};

// Returns false if there is nothing to play.
bool AddStage(int number, std::vector<LevelTester::Arguments>& all) {
  auto* list = Assets::Load<Match3StagesDB>(TypeName<Match3StagesDB>());
  if (!list || number < 1 || number > static_cast<int>(list->stages.size())) return false;
  all.push_back({.levelName = Concat("stage ", number),
                 .levels = LevelsOf(list->stages[static_cast<size_t>(number - 1)])});
  return !all.back().levels.empty();
}

bool AddLevels(const std::string& part, std::vector<LevelTester::Arguments>& all) {
  const size_t before = all.size();
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    if (level.name->find(part) != std::string::npos)
      all.push_back({.levelName = *level.name, .levels = {level}});
  }
  return all.size() > before;
}

// A stage by its number, levels by a part of their name.
bool Add(const std::string& word, std::vector<LevelTester::Arguments>& all) {
  int number = 0;
  const char* end = word.data() + word.size();
  return std::from_chars(word.data(), end, number).ptr == end ? AddStage(number, all) : AddLevels(word, all);
}

// Prints how often a level is won by luck, by the simple player, by a better one, and by the best.
void PrintLine(LevelTester::Arguments arguments) {
  int moves = 0;
  std::string names;
  for (const LevelDefinition& level : arguments.levels) {
    moves += level.goals.movesCount;
    names += Concat(names.empty() ? "" : " + ", *level.name);
  }
  std::printf("%-9s %-28s %2d moves", arguments.levelName.c_str(), names.c_str(), moves);
  for (auto [player, noticed] : players) {
    arguments.movesNoticed = noticed;
    const LevelFigures figures(LevelTester::Run(arguments));
    std::printf(" | %s %5.1f %%", player, figures.won);
    if (noticed != noticedBySimplePlayer) continue;
    std::printf(", %4.1f left; lost: %2.0f %% nearly won, %2.0f %% hopeless", figures.movesLeft,
                figures.nearlyWon, figures.hopeless);
  }
  std::printf("\n");
  std::fflush(stdout);
}

}  // namespace

int main(int count, char** words) {
  RegisterBoardAssets();
  RegisterStages();
  int games = 100, seed = 1, noticed = 0;
  bool isFast = false, isTable = false;
  std::vector<LevelTester::Arguments> all;
  engine::Options options(
      "Plays levels automatically, as players see them, and reports how hard they are. Plays all levels, "
      "unless you name some.");
  options.AddOthers(
      "LEVEL", [&](const std::string& word) { return Add(word, all); },
      "a level by its name or part of it, or a stage by its number");
  options.Add("--stages", isTable, "prints a line for each stage in order, played by four players");
  options.AddCount("--games NUMBER", games, "plays each this many times, instead of 100");
  options.Add("--seed NUMBER", seed, "plays different games");
  options.AddCount("--notices NUMBER", noticed,
                   "the player picks the best of this many moves: 1 plays at random, 3 simply, 8 well; "
                   "normally it sees all moves");
  options.Add("--fast", isFast, "faster but less exact: loses more games than players would");
  if (auto result = options.Read(count, words)) return *result;
  for (int number = 1; isTable && AddStage(number, all);) ++number;
  if (!all.empty() && all.back().levels.empty()) return 1;  // LevelsOf has said why
  if (all.empty()) AddLevels("", all);

  const Match3Settings* tuning = TuningToPlay();
  if (!tuning) return 1;

  Log::Keep();  // otherwise each of a thousand games would print its messages
  for (LevelTester::Arguments& arguments : all) {
    arguments.tuning = tuning;
    arguments.repeatTimes = games;
    arguments.randomSeed = seed;
    arguments.isFast = isFast;
    arguments.movesNoticed = noticed;
    if (isTable) {
      PrintLine(arguments);
      continue;
    }
    const GameResults results = LevelTester::Run(arguments);
    std::printf("%s\n%s%s\n", results.levelName.c_str(), MovesTable(results).c_str(),
                Summary(results).c_str());
    std::fflush(stdout);
  }
}
