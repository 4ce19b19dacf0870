// The short squash and stretch of something that was hit. It changes only how the thing looks.
#pragma once

#include "game/match3/board/Shown.h"
#include "game/match3/tuning/WobbleSettings.h"

namespace QvMatch3 {

class WobbleAnimation {
 public:
  // Restarts the animation. If settings is null, ends it.
  void Init(const WobbleSettings* settings, Shown* shown);

  bool isActive() const { return settings_ && time_ < settings_->duration; }
  Vector3 scale() const;
  void Update(float deltaTime);

 private:
  const WobbleSettings* settings_ = nullptr;
  Shown* shown_ = nullptr;
  float time_ = 0;
};

}  // namespace QvMatch3
