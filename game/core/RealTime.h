// Real time, independent of the game's time scale and measured from frame to frame, with and without the time
// that the application spent in the background. The component is created at the first use.
#pragma once

#include "engine/base/Static.h"
#include "engine/scene/Component.h"
#include "game/Engine.h"

class RealTime : public Component {
 public:
  static float time();                             // seconds since the start, as of the last frame or pause
  static float deltaTime();                        // since the last frame, without time in the background
  static float deltaTimeIgnoreApplicationPause();  // the same, with time in the background
  static int64_t frameDateTime();                  // UTC in ticks; constant within a frame

  void OnFrame() override;
  void OnAppPaused(bool paused) override;
  void OnDestroyed() override;

 private:
  float mRealTime = 0, mRealDelta = 0;
  float mRealTimeIgnoreApplicationPause = 0, mRealDeltaIgnoreApplicationPause = 0;
  bool isCurrentFrameTimeSet = false;
  int64_t currentFrameTime = 0;

  struct Shared {
    Ref<RealTime> mInst;
    bool applicationIsQuitting = false;
  };
  static inline Static<Shared> shared;

  static RealTime* Get();  // null once the application is quitting
};
