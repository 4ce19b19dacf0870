// The boards of a stage side by side, a screen's width apart. They slide as one, and stay where they belong
// when the window takes another shape on the way.
#pragma once

#include <vector>

#include "game/match3/play/StageState.h"
#include "game/match3/screens/ShownBoard.h"

namespace QvMatch3 {

class BoardRow {
 public:
  std::vector<Ref<ShownBoard>> boards;

  // In boards: at 0 the first one is on the screen, at 1 the second.
  void MoveTo(float place);

  // Gives each board as much as fits into the play area. The row's parent stands at the origin.
  void Fit(Transform& parent, const RectTransform& playArea, float screenWidth, StageState& state);

 private:
  Ref<Transform> parent_;
  float place_ = 0, screenWidth_ = 0;
};

}  // namespace QvMatch3
