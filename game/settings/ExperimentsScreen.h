// For whoever tests the game: begins anew as a player with a name, whom analytics tells from others. He is in
// other experiments from the next start on.
#pragma once

#include "engine/ui/TextField.h"
#include "game/Engine.h"

class ExperimentsScreen : public Component {
 public:
  Ref<TextField> label;  // the tester's name

  void Show();

  void ButtonCallback_StartExperiment();

  void OnEnabled() override { Init(); }

  HANDLERS(ButtonCallback_StartExperiment)
  FIELDS(label)

 private:
  void Init();
};
