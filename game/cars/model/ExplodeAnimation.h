// A car that comes apart: one group of parts leaves after the other, and each piece goes its own way.
#pragma once

#include "game/cars/model/CarModelPart.h"

class ExplodeAnimation {
 public:
  struct Settings {
    float minValueWhenSwitch = 0.1f;  // of a group's way: further, and it goes on by itself
    float distanceFromCenter = 3;     // that a piece goes
    float durationToReturn = 0.5f;
    Curve unexplodeTimeCurve, sliderCurve;

    FIELDS(minValueWhenSwitch, distanceFromCenter, durationToReturn, unexplodeTimeCurve, sliderCurve)
  };

  struct PartDefinition {
    int sortingGroupIndex = 0;
    std::vector<Ref<CarModelPart>> parts;
  };

  std::vector<PartDefinition> partDefinitions;  // in the order in which they leave, each as long as the next

  void Init(const CarModel& model);  // with the parts that are shown now
  bool hasParts() const { return !partDefinitions.empty(); }

  void SetTimeTo(float time);  // 0: it is whole; 1: all have left

  // The end of a group's way that is next to there, for who has let go while he changed it so.
  float ClosestFullTime(float time, float changeDirection) const;

 private:
  std::vector<Ref<CarModelPart>> staying_;
};
