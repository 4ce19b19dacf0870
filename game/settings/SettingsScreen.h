// Settings for developers: resets all progress, gives stars, clears downloaded content, and opens the screens
// for choosing a stage and a tester's name.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

class SettingsScreen : public Component {
 public:
  Ref<Object> experimentsButton, stagesSelectionButton;

  void OnEnabled() override;

  // Starts again as a new player with this name. Boosters and powerups are kept.
  static void ResetGameProgress(const std::string& name = "");

  void ButtonCallback_ResetGameProgress();
  void ButtonCallback_ResetAndGiveStars();
  void ButtonCallback_GiveStars();
  void ButtonCallback_ClearCache();
  void ButtonCallback_ShowExperimentsScreen();
  void ButtonCallback_ShowStageSelectionScreen();

  HANDLERS(ButtonCallback_ResetGameProgress, ButtonCallback_ResetAndGiveStars, ButtonCallback_GiveStars,
           ButtonCallback_ClearCache, ButtonCallback_ShowExperimentsScreen,
           ButtonCallback_ShowStageSelectionScreen)
  FIELDS(experimentsButton, stagesSelectionButton)

 private:
  void Close();
};
