// The star of a win. Its object rests, and is what animations move; its picture flies. A stage gives one
// star, once: afterwards something else stands there.
#pragma once

#include "engine/ui/Image.h"
#include "game/match3/screens/RewardFlight.h"

namespace QvMatch3 {

class WinScreenStar : public Component {
 public:
  Ref<Image> image;
  Ref<Object> instead;  // where no star was won
  float bend = 0;       // of its flight, like the next
  Curve way;

  void Show(bool isWon);
  Steps DoMoveTo(Ref<Transform> target, Ref<CurrencyDisplay> display, int64_t startStars, int64_t endStars);

  void OnLateFrame() override { shown_.Refresh(); }

  FIELDS(image, instead, bend, way)

 private:
  RewardDisplay shown_;
};

}  // namespace QvMatch3
