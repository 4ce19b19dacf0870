// For testers: resets the progress and sets a name, by which analytics can identify the tester. After the
// next start, the tester may take part in other experiments.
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
