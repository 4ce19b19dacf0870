// For testers: changes the current stage.
#pragma once

#include "engine/ui/Label.h"
#include "game/Engine.h"

namespace QvMatch3 {

class StageSelectionScreen : public Component {
 public:
  Ref<Label> stageLabel;
  std::string stageNameFormat;  // takes the stage's index, and the names of its level and its level database

  void Show();

  void ButtonCallback_OnLeft();  // goes from the first stage to the last
  void ButtonCallback_OnRight();
  void ButtonCallback_OnBack();

  void OnEnabled() override { ShowStage(); }

  HANDLERS(ButtonCallback_OnLeft, ButtonCallback_OnRight, ButtonCallback_OnBack)
  FIELDS(stageLabel, stageNameFormat)

 private:
  void MoveTo(int passedStages);
  void ShowStage();
};

}  // namespace QvMatch3
