#include "game/match3/editor/LevelEditorChoosers.h"

#include "game/core/QvUtil.h"

namespace QvMatch3 {
namespace {

int Around(int place, int count) {
  return (place % count + count) % count;
}

}  // namespace

void LevelEditorChoosers::OnStarted() {
  QvUtil::SetActive(levelChoosers, viz().isShowLevelsVisible());
  QvUtil::SetActive(stageChoosers, viz().isShowStagesVisible());
  QvUtil::SetActive(difficultyChoosers, viz().isShowDifficiltiesVisible());
  QvUtil::SetActive(databaseChoosers, viz().isShowLevelsVisible() && viz().possibleLevelDB.size() > 1);
}

void LevelEditorChoosers::OnFrame() {
  const Stage* stage = viz().StageOfLevel();
  QvUtil::ChangeText(stageLabel, stage ? Concat("stage ", stage->index + 1) : "no stage");
  QvUtil::ChangeText(difficultyLabel, difficulty_ ? std::string(engine::ToText(*difficulty_)) : "all stages");
  QvUtil::ChangeText(databaseLabel, viz().levelDBName);
}

void LevelEditorChoosers::ButtonCallback_ChooseLevel(int steps) {
  editor->IfNothingIsLost([this, steps] {
    LevelDB& levels = viz().levelDB();
    const LevelDefinition& now = viz().level();
    const std::string named = (steps > 0 ? now.nextLevelName : now.prevLevelName).value_or("");
    if (levels.Get(named)) return void(editor->Open(named));
    const int place = Around(levels.currentLevelIndex() + steps, static_cast<int>(levels.levels.size()));
    editor->Open(levels.levels[static_cast<size_t>(place)].name.value_or(""));
    if (!named.empty()) editor->Say(Concat("There is no level \"", named, "\" to go to."));
  });
}

bool LevelEditorChoosers::IsOffered(const Stage& stage) const {
  const LevelEditorVisualizer& range = viz();
  const bool isInRange =
      !range.limitStages || (stage.index >= range.minStage && stage.index <= range.maxStage);
  return isInRange && (!difficulty_ || stage.difficulty() == *difficulty_);
}

void LevelEditorChoosers::ButtonCallback_ChooseStage(int steps) {
  editor->IfNothingIsLost([this, steps] {
    auto* stages = Match3StagesDB::instance();
    const int count = stages ? static_cast<int>(stages->stages.size()) : 0;
    const Stage* now = viz().StageOfLevel();
    int place = now ? now->index : steps > 0 ? -1 : count;
    for (int tried = 0; tried < count; ++tried) {
      place = Around(place + steps, count);
      const Stage& stage = stages->stages[static_cast<size_t>(place)];
      if (IsOffered(stage))
        return void(editor->Open(stage.allLevelReferences().front().levelName.value_or("")));
    }
  });
}

void LevelEditorChoosers::ButtonCallback_ChooseDifficulty() {
  if (!difficulty_) {
    difficulty_ = Stage::Difficulty::Normal;
  } else if (*difficulty_ == Stage::Difficulty::Nightmare) {
    difficulty_.reset();
  } else {
    difficulty_ = static_cast<Stage::Difficulty>(static_cast<int>(*difficulty_) + 1);
  }
}

void LevelEditorChoosers::ButtonCallback_ChooseDatabase() {
  editor->IfNothingIsLost([this] {
    const std::vector<std::string>& names = viz().possibleLevelDB;
    const std::string before = viz().levelDBName;
    const auto now = std::ranges::find(names, before) - names.begin();
    editor->LetGo();
    viz().levelDBName = names[static_cast<size_t>(now + 1) % names.size()];
    const bool isEmpty = viz().levelDB().levels.empty();
    if (isEmpty || !editor->Open(viz().level().name.value_or(""))) viz().levelDBName = before;
  });
}

}  // namespace QvMatch3
