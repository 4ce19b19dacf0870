// Plays levels and stages by itself, and tells how hard they are.
//
//   levels                                  every level, 100 games each
//   levels 05-buried 12                     a level by its name or a part of it, a stage by its number
//   levels --games 1000 --seed 7 --seen     more games, other ones, and as people see them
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
  auto* stages = Assets::Load<Match3StagesDB>(TypeName<Match3StagesDB>());
  if (!stages || number < 1 || number > static_cast<int>(stages->stages.size())) return false;
  LevelTester::Arguments stage{.levelName = Concat("stage ", number)};
  for (auto& reference : stages->stages[static_cast<size_t>(number - 1)].allLevelReferences()) {
    const LevelDefinition* level = reference.level();
    if (!level) return false;
    stage.levels.push_back(*level);
  }
  all.push_back(stage);
  return true;
}

bool AddLevels(const std::string& part, std::vector<LevelTester::Arguments>& all) {
  const size_t before = all.size();
  for (const LevelDefinition& level : LevelDB::instance()->levels) {
    if (level.name->find(part) != std::string::npos)
      all.push_back({.levelName = *level.name, .levels = {level}});
  }
  return all.size() > before;
}

}  // namespace

int main(int count, char** words) {
  RegisterBoardAssets();
  RegisterStages();
  int games = 100, seed = 1;
  bool isSeen = false;
  std::vector<LevelTester::Arguments> all;
  for (int i = 1; i < count; ++i) {
    const std::string word = words[i];
    int number = 0;
    bool isUnderstood = true;
    if (word == "--seen") {
      isSeen = true;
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
    const GameResults results = LevelTester::Run(arguments);
    std::printf("%s\n%s%s\n", results.levelName.c_str(), MovesTable(results).c_str(),
                Summary(results).c_str());
    std::fflush(stdout);
  }
}
