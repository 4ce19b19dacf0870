#include "game/match3/screens/AdaptiveHints.h"

#include "engine/base/Static.h"

namespace QvMatch3 {
namespace {

struct Choice {
  bool (*isOn)() = nullptr;
};
Static<Choice> choice;

bool IsHard(const Match3StagesDB::Stage& stage) {
  return stage.difficulty() != Match3StagesDB::Stage::Difficulty::Normal;
}

}  // namespace

void SlowHintsWhereHard(LevelDefinition& level, const Match3StagesDB::Stage& stage) {
  if (IsHard(stage) && !level.suggestMoveSetting)
    level.suggestMoveSetting = ShowPotentialMatchSetting::AllowToThink;
}

void LetAdaptHints(bool (*isOn)()) {
  choice->isOn = isOn;
}

bool AreHintsAdapted() {
  return choice->isOn && choice->isOn();
}

void AdaptHints(LevelDefinition& level, const Match3StagesDB::Stage& stage) {
  const int index = stage.index, played = stage.timesPlayed();
  if (index < 16 || (IsHard(stage) && (index < 30 || played > 0))) return;
  if (index < 30 && played > 1) return;

  level.suggestMoveSetting = ShowPotentialMatchSetting::FastMedium;
  const bool isBetter = index < 30 ? index % 3 == 0 : played <= 2 && (index > 70 || index % 2 == 0);
  if (isBetter && level.suggestMoveType == SuggestMoveType::Normal)
    level.suggestMoveType = SuggestMoveType::GoodOnFirstAndLast2;
}

}  // namespace QvMatch3
