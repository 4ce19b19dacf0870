// For whoever develops the game: starts all progress anew, gives stars, forgets what was fetched, and leads
// to the choice of a stage.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

class SettingsScreen : public Component {
 public:
  Ref<Object> stagesSelectionButton;

  void OnEnabled() override;

  static void ResetGameProgress();  // boosters and powerups stay

  void ButtonCallback_ResetGameProgress();
  void ButtonCallback_ResetAndGiveStars();
  void ButtonCallback_GiveStars();
  void ButtonCallback_ClearCache();
  void ButtonCallback_ShowStageSelectionScreen();

  HANDLERS(ButtonCallback_ResetGameProgress, ButtonCallback_ResetAndGiveStars, ButtonCallback_GiveStars,
           ButtonCallback_ClearCache, ButtonCallback_ShowStageSelectionScreen)
  FIELDS(stagesSelectionButton)

 private:
  void Close();
};
