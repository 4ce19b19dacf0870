// The exploded view of a car: one group of parts leaves after the other, and each piece goes its own way.
#pragma once

#include "game/cars/model/CarModelPart.h"

class ExplodeAnimation {
 public:
  struct Settings {
    float minValueWhenSwitch = 0.1f;  // of a group's way; past it, the group goes on by itself
    float distanceFromCenter = 3;     // how far a piece goes
    float durationToReturn = 0.5f;
    Curve unexplodeTimeCurve, sliderCurve;

    FIELDS(minValueWhenSwitch, distanceFromCenter, durationToReturn, unexplodeTimeCurve, sliderCurve)
  };

  struct PartDefinition {
    int sortingGroupIndex = 0;
    std::vector<Ref<CarModelPart>> parts;
  };

  std::vector<PartDefinition> partDefinitions;  // in the order in which they leave; all take the same time

  void Init(const CarModel& model);  // with the parts that are shown now
  bool hasParts() const { return !partDefinitions.empty(); }

  void SetTimeTo(float time);  // 0: it is whole; 1: all have left

  // Where the slider goes when it is let go: the start or the end of the current group's way. changeDirection
  // is the direction in which it was moved.
  float ClosestFullTime(float time, float changeDirection) const;

 private:
  std::vector<Ref<CarModelPart>> staying_;
};
