// For whoever tries stages: moves the current one back and forth.
#pragma once

#include "engine/ui/Label.h"
#include "game/Engine.h"

namespace QvMatch3 {

class StageSelectionScreen : public Component {
 public:
  Ref<Label> stageLabel;
  std::string stageNameFormat;  // of the stage's index, its level's name, and that of the level database

  void Show();

  void ButtonCallback_OnLeft();  // from the first to the last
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
