// The boards of a stage side by side, a screen's width apart. They slide together, and keep their places if
// the window is resized meanwhile.
#pragma once

#include <vector>

#include "game/match3/play/StageState.h"
#include "game/match3/screens/ShownBoard.h"

namespace QvMatch3 {

class BoardRow {
 public:
  std::vector<Ref<ShownBoard>> boards;

  // The place is counted in boards: at 0 the first one is on the screen, at 1 the second.
  void MoveTo(float place);

  // Fits each board into the play area. The parent holds all boards, and MoveTo moves it.
  void Fit(Transform& parent, const RectTransform& playArea, float screenWidth, StageState& state);

 private:
  Ref<Transform> parent_;
  float place_ = 0, screenWidth_ = 0;
};

}  // namespace QvMatch3
