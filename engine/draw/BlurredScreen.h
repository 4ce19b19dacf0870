// What the screen shows behind something, small, blurred and under a veil.
//
// As long as it lets something through, the renderer takes it again and again, so that both move alike. Once
// it hides the whole screen it stands for all that lies behind it, and nothing of that is drawn any more.
#pragma once

#include "engine/draw/RenderTexture.h"

namespace engine {

class BlurredScreen : public RenderTexture {
 public:
  Color veil;
  RenderTexture halfway{width(), height()};  // blurred in one direction

  // A quarter of the screen each way, whatever the window has: a blur has no details to lose.
  explicit BlurredScreen(const Color& veil) : RenderTexture(270, 480), veil(veil) {}

  // For the renderer: whether it is to be taken in this frame, and whether it has been for the last time.
  bool IsDue() { return !object_.Lives() || (!taken_ && ++frames_ % 3 == 0); }  // each frame would cost more
  bool taken() const { return taken_ && object_.Lives(); }
  void SetTaken(bool to) { taken_ = to; }

 private:
  bool taken_ = false;
  int frames_ = 0;  // in which it was seen
};

}  // namespace engine
