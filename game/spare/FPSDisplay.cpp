#include "game/spare/FPSDisplay.h"

#include <cmath>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"

void FPSDisplay::OnFrame() {
  enumerator ? enumerator.Advance(Clock::UnscaledFrameTime()) : enumerator.Start(Measure());
}

Steps FPSDisplay::Measure() {
  for (;;) {
    iterationsBeforeDisplay = std::max(iterationsBeforeDisplay, 1);
    Application::SetFrameRate(targetFrameRate);
    float sum = 0;
    for (int i = 0; i < iterationsBeforeDisplay; ++i) {
      float time = Clock::UnscaledFrameTime();
      if (time > 0) sum += 1 / time;  // 0 in the very first frame
      co_await NextFrame{};
    }
    QvUtil::ChangeText(label, std::lround(sum / static_cast<float>(iterationsBeforeDisplay)));
  }
}
