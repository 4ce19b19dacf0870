// The glow of a slot: the sum of lights that fade by themselves and of lights that shine until they are taken
// away. Each slot has two, one among its components and one at the back (Slot::backLight).
#pragma once

#include <vector>

#include "game/match3/board/SlotComponent.h"
#include "game/match3/tuning/LightSlotSettings.h"

namespace QvMatch3 {

class SlotLightBehaviour : public SlotComponentBehavoiour {
 public:
  virtual void SetLight(float intensity) = 0;  // 0 to 1
};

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

  std::vector<IntensityChangeProcessor> intensityChanges;  // those that have ended are used again
  std::vector<PermanentLight*> permanentLights;

  void Init(SlotLightBehaviour* lightBehaviour) { lightBehaviour_ = lightBehaviour; }

  static float maxIntensity();

  void AddIntensityChange(const IntensityChange& change);
  void AddLight(float intensity);  // fades out as the tuning says
  void AddLightWithDuration(float intensity, float duration);
  void AddLight(PermanentLight& light);
  void RemoveLight(PermanentLight& light);

  void OnUpdate(float deltaTime) override;

 private:
  Ref<SlotLightBehaviour> lightBehaviour_;
};

}  // namespace QvMatch3
