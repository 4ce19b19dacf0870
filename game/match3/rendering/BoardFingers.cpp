#include "game/match3/rendering/BoardFingers.h"

#include "engine/base/Clock.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

Fingers FingersOn(const BoardView& view, const InputHandler& surface) {
  const Transform& board = view.boardContainer->transform();
  const bool isMeasuredInUI = view.game().tuning.playerInputSettings.useUISizeToSwitch;
  const float cellSize = isMeasuredInUI ? glm::distance(view.ToWorld({1, 0, 0}), view.ToWorld({0, 0, 0})) : 1;
  const int64_t now = Clock::Frame();
  Fingers fingers;
  for (auto& pointer : surface.AllPointers()) {
    const bool wasLifted = pointer->upFrame == now && !pointer->wasTaken;
    if (!pointer->isDown && !wasLifted) continue;
    auto place = ScreenToLocal(board, pointer->position),
         press = ScreenToLocal(board, pointer->startPosition);
    if (!place || !press) continue;
    fingers.push_back({.number = pointer->pointerId,
                       .place = *place,
                       .pressPlace = *press,
                       .framesDown = static_cast<int32_t>(now - pointer->downFrame),
                       .isDown = pointer->isDown,
                       .cellSize = cellSize});
  }
  return fingers;
}

}  // namespace QvMatch3
