// Plays levels and stages by itself, and tells how hard they are.
//
//   levels                                  every level, 100 games each
//   levels 12-bone 12                       a level by its name or a part of it, a stage by its number
//   levels --games 1000 --seed 7 --seen     more games, other ones, and as people see them
//   levels --simple 12                      by the player who notices only three moves
//   levels --stages                         all stages in their order, a line each, by both players
#include <charconv>
#include <cstdio>
#include <cstring>
#include <string>

#include "engine/base/Log.h"
#include "game/match3/board/BoardAssets.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/stages/Stages.h"
#include "game/match3/tools/LevelTester.h"
#include "game/match3/tuning/TuningToPlay.h"

using namespace QvMatch3;

namespace {

bool ReadNumber(const char* text, int& number) {
  const char* end = text + std::strlen(text);
  return std::from_chars(text, end, number).ptr == end && text != end;
}

// False when there is nothing to play.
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

// What the best player makes of it, then the simple one.
void PrintLine(LevelTester::Arguments arguments) {
  int moves = 0;
  std::string names;
  for (const LevelDefinition& level : arguments.levels) {
    moves += level.goals.movesCount;
    names += Concat(names.empty() ? "" : " + ", *level.name);
  }
  std::printf("%-9s %-28s %2d moves", arguments.levelName.c_str(), names.c_str(), moves);
  for (bool isSimple : {false, true}) {
    arguments.isSimplePlayer = isSimple;
    const LevelFigures figures(LevelTester::Run(arguments));
    std::printf(" | %5.1f %% won, %4.1f left", figures.won, figures.movesLeft);
    if (isSimple)
      std::printf("; lost: %2.0f %% nearly won, %2.0f %% hopeless", figures.nearlyWon, figures.hopeless);
  }
  std::printf("\n");
  std::fflush(stdout);
}

}  // namespace

int main(int count, char** words) {
  RegisterBoardAssets();
  RegisterStages();
  int games = 100, seed = 1;
  bool isSeen = false, isSimplePlayer = false, isTable = false;
  std::vector<LevelTester::Arguments> all;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    int number = 0;
    bool isUnderstood = true;
    if (word == "--seen") {
      isSeen = true;
    } else if (word == "--simple") {
      isSimplePlayer = true;
    } else if (word == "--stages") {
      isTable = true;
      for (number = 1; AddStage(number, all);) ++number;
    } else if (word == "--games" || word == "--seed") {
      isUnderstood = ++i < count && ReadNumber(words[i], word == "--games" ? games : seed);
    } else {
      isUnderstood = ReadNumber(words[i], number) ? AddStage(number, all) : AddLevels(word, all);
    }
    if (isUnderstood) continue;
    std::fprintf(stderr, "There is no level, stage or option \"%s\".\n", word.c_str());
    return 1;
  }
  if (all.empty()) AddLevels("", all);

  const Match3Settings* tuning = TuningToPlay();
  if (!tuning) return 1;

  Log::Keep();  // games tell of themselves, a thousand times over
  for (LevelTester::Arguments& arguments : all) {
    arguments.tuning = tuning;
    arguments.repeatTimes = games;
    arguments.randomSeed = seed;
    arguments.isSeen = isSeen;
    arguments.isSimplePlayer = isSimplePlayer;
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
