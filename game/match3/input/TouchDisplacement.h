// Displaces the pieces around a finger a little, and lets them swing back when it leaves. It follows the
// finger with a track of its own. The same springs bring back pieces that were pushed by blasts and rockets.
#pragma once

#include "game/match3/input/Finger.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {

class TouchDisplacement {
 public:
  explicit TouchDisplacement(Match3Game& game) : game_(game) {}

  // Call this once a frame. While a preview is shown, only the preview displaces pieces.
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
