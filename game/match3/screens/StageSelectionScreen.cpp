#include "game/match3/screens/StageSelectionScreen.h"

#include <algorithm>

#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/shell/NavigationManager.h"

namespace QvMatch3 {

void StageSelectionScreen::Show() {
  OpenScreen(this);
}

void StageSelectionScreen::ShowStage() {
  const Match3StagesDB::Stage& stage = Match3StagesDB::instance()->currentStage();
  const auto& level = stage.levelReference;
  QvUtil::ChangeText(
      stageLabel, QvFormat::Fill(stageNameFormat, {std::to_string(stage.index), level.levelName.value_or(""),
                                                   level.levelDBName.value_or("")}));
}

void StageSelectionScreen::MoveTo(int passedStages) {
  auto* stages = Match3StagesDB::instance();
  const int last = static_cast<int>(stages->stages.size()) - 1;
  stages->SetPassedStages(std::clamp(passedStages, 0, std::max(last, 0)));
  ShowStage();
}

void StageSelectionScreen::ButtonCallback_OnLeft() {
  auto* stages = Match3StagesDB::instance();
  const int before = stages->passedStages() - 1;
  MoveTo(before < 0 ? static_cast<int>(stages->stages.size()) - 1 : before);
}

void StageSelectionScreen::ButtonCallback_OnRight() {
  MoveTo(Match3StagesDB::instance()->passedStages() + 1);
}

void StageSelectionScreen::ButtonCallback_OnBack() {
  CloseScreen(this);
}

}  // namespace QvMatch3
