#include "game/match3/pieces/ChipJumpBehaviour.h"

#include <cmath>

#include "game/match3/board/Match3Board.h"

namespace QvMatch3 {

void ChipJumpBehaviour::Update(const Match3Board& board, Shown& shown, float deltaTime) {
  if (!isActive) return;
  const ChipJumpSettings& s = *settings_;
  if (s.delay + s.delayPerX > 0) {
    float cycle = s.delay + s.duration + s.delayPerX * static_cast<float>(board.size.x);
    float time = board.currentTime - s.delay - s.delayPerX * shown.localPosition.x;
    time_ = time - std::floor(time / cycle) * cycle;
    hasStarted_ |= time_ > s.duration;  // a new piece waits for the next wave
  } else {
    time_ = time_ > s.duration ? deltaTime : time_ + deltaTime;
    hasStarted_ = true;
  }

  float blend = hasStarted_ ? InverseLerp(0, s.duration, time_) : 0;
  if (hasStarted_ && s.animationCurve) blend = s.animationCurve.Evaluate(blend);
  shown.localOffsetPosition = LerpUnclamped(s.startOffset, s.offset, blend);
  shown.showMatchActionLocalScale =
      LerpUnclamped(s.useStartScale ? s.startScale : Vector3(1), s.scale, blend);
  shown.localRotationOffset = s.rotationAngle * blend;
}

}  // namespace QvMatch3
