// For whoever develops the game: starts all progress anew, gives stars, forgets what was fetched, and leads
// to the choice of a stage and of a tester's name.
#pragma once

#include "engine/scene/Component.h"
#include "game/Engine.h"

class SettingsScreen : public Component {
 public:
  Ref<Object> experimentsButton, stagesSelectionButton;

  void OnEnabled() override;

  // As a new player, with this name. Boosters and powerups stay.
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
