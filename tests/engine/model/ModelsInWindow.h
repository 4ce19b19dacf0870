// A window for models, with a clock that the test steps.
#pragma once

#include "engine/base/Clock.h"
#include "engine/model/Models.h"
#include "tests/engine/draw/DrawTest.h"

namespace engine {

class ModelsInWindow : public DrawTest {
 protected:
  SteppedClock clock;

  ModelsInWindow() : DrawTest(540, 960) {
    RegisterModels();
    Screen::FitInto({540, 960});
    renderer->TryWindow(540, 960, [&] { context->Show(); });
    Clock::Use(&clock);
  }

  // Runs so many frames. Returns how many of them drew a new picture.
  int Pass(int frames) { return Pass(frames, {width, height}); }
  int Pass(int frames, std::pair<int, int> window) {
    int drawn = 0;
    for (int i = 0; i < frames; ++i) {
      clock.seconds += 1 / 60.0;
      Clock::BeginFrame();
      World::BeginFrame();
      World::RunFrame();
      drawn += renderer->Draw(window.first, window.second);
    }
    return drawn;
  }
};

}  // namespace engine
