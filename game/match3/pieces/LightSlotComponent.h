// The glow of a slot: the sum of lights that fade by themselves and lights that shine until they are removed.
// Each slot has two glows, one among its components and one at the back (Slot::backLight). The sum is shown
// as a brightness from 0 to 1.
#pragma once

#include <vector>

#include "game/match3/board/SlotComponent.h"
#include "game/match3/tuning/LightSlotSettings.h"

namespace QvMatch3 {

class Match3Board;

class LightSlotComponent final : public SlotComponent {
 public:
  struct IntensityChangeProcessor {
    IntensityChange change;
    float timeActive = 0;
    bool isActive = false;

    float currentIntensity() const;
  };

  class PermanentLight {
   public:
    virtual ~PermanentLight() = default;

    virtual float GetCurrentIntensity(const LightSlotComponent&) const { return 0; }
  };

  std::vector<IntensityChangeProcessor> intensityChanges;  // entries that have ended are reused
  std::vector<PermanentLight*> permanentLights;

  explicit LightSlotComponent(const Match3Board& board) : SlotComponent(Kind::Light), board_(board) {
    shown.brightness = 0;  // a board may be visible before its first step
  }

  const LightSlotSettings& settings() const;

  void AddIntensityChange(const IntensityChange& change);
  void AddLight(float intensity);  // fades out as the tuning says
  void AddLightWithDuration(float intensity, float duration);
  void AddLight(PermanentLight& light);
  void RemoveLight(PermanentLight& light);

  void OnUpdate(float deltaTime) override {
    shown.brightness = 0;
    if (isLit_) Shine(deltaTime);
  }

 private:
  const Match3Board& board_;
  bool isLit_ = false;  // whether Shine has anything to do: most slots are dark in most steps

  void Shine(float deltaTime);
};

}  // namespace QvMatch3
