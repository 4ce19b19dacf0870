// The pieces around a finger give way a little, and swing back when it leaves. It follows the finger by
// itself, whatever becomes of the touch. The same springs bring back what blasts and rockets have pushed.
#pragma once

#include "game/match3/input/Finger.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

class TouchDisplacement {
 public:
  explicit TouchDisplacement(Match3Game& game) : game_(game) {}

  // Once a frame. While a preview is shown, the pieces are its own.
  void UpdateDisplace(const Fingers& fingers, bool isPieceHeld, bool isPreviewShown);
  void ResetDisplace();
  void Clear() { track_.isMouseDown = false; }

 private:
  Match3Game& game_;
  FingerTrack track_;
  Slot* firstHitSlot_ = nullptr;
  Vector3 mouseDownPositon_{0};

  void UpdateDisplaceIntegration();
  void ApplyDisplace(Vector3 current, Vector3 velocity, bool isNoDrag);
  void Displace(Slot& slot, Vector3 current, Vector3 velocity, bool isNoDrag);
};

}  // namespace QvMatch3
