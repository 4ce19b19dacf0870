// Shows the frame rate, averaged over several frames.
#pragma once

#include "engine/ui/Label.h"
#include "game/Engine.h"

class FPSDisplay : public Component {
 public:
  Ref<Label> label;
  int iterationsBeforeDisplay = 1;
  int targetFrameRate = 60;

  void OnFrame() override;

  FIELDS(label, iterationsBeforeDisplay, targetFrameRate)

 private:
  Runner enumerator;  // in real time

  Steps Measure();
};
