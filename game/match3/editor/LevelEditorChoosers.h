// Goes from one level to another: to the one that a level names, or in the order of names, or in the order of
// the stages. The stages can be limited to one difficulty.
#pragma once

#include "game/match3/editor/LevelEditor.h"

namespace QvMatch3 {

class LevelEditorChoosers : public Component {
 public:
  Ref<LevelEditor> editor;
  Ref<Label> stageLabel, difficultyLabel, databaseLabel;
  std::vector<Ref<Object>> levelChoosers, stageChoosers, difficultyChoosers;
  std::vector<Ref<Object>> databaseChoosers;  // shown if there are several

  void ButtonCallback_ChooseLevel(int steps);
  void ButtonCallback_ChooseStage(int steps);
  void ButtonCallback_ChooseDifficulty();
  void ButtonCallback_ChooseDatabase();

  void OnStarted() override;
  void OnFrame() override;

  HANDLERS(ButtonCallback_ChooseLevel, ButtonCallback_ChooseStage, ButtonCallback_ChooseDifficulty,
           ButtonCallback_ChooseDatabase)
  FIELDS(editor, stageLabel, difficultyLabel, databaseLabel, levelChoosers, stageChoosers, difficultyChoosers,
         databaseChoosers)

 private:
  using Stage = Match3StagesDB::Stage;

  std::optional<Stage::Difficulty> difficulty_;  // of the stages to choose from; missing: all

  LevelEditorVisualizer& viz() const { return *editor->visualizer; }
  bool IsOffered(const Stage& stage) const;
};

}  // namespace QvMatch3
