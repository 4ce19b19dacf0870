// The star of a win. Only its picture flies to the panel. Its object stays, so that animations can move it
// independently. A stage gives a star only once. After later wins, something else is shown.
#pragma once

#include "engine/ui/Image.h"
#include "game/match3/screens/RewardFlight.h"

namespace QvMatch3 {

class WinScreenStar : public Component {
 public:
  Ref<Image> image;
  Ref<Object> instead;  // shown if no star was won
  float bend = 0;       // of its flight, like way
  Curve way;

  void Show(bool isWon);
  Steps DoMoveTo(Ref<Transform> target, Ref<CurrencyDisplay> display, int64_t startStars, int64_t endStars);

  void OnLateFrame() override { shown_.Refresh(); }

  FIELDS(image, instead, bend, way)

 private:
  RewardDisplay shown_;
};

}  // namespace QvMatch3
