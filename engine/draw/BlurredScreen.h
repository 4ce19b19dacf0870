// What the screen shows behind something, small, blurred and under a veil.
//
// As long as it lets something through, the renderer takes it again and again, so that both move alike. Once
// it hides the whole screen it stands for all that lies behind it, and nothing of that is drawn any more.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/scene/Screen.h"

namespace engine {

class BlurredScreen : public RenderTexture {
 public:
  Color veil;

  explicit BlurredScreen(const Color& veil) : RenderTexture(1, 1), veil(veil) { FitScreen(); }

  // For the renderer: whether it is to be taken in this frame, and whether it has been for the last time.
  bool IsDue() { return !IsUpToDate() || (!taken_ && ++frames_ % 3 == 0); }  // each frame would cost more
  bool taken() const { return taken_ && IsUpToDate(); }
  void SetTaken(bool to) { taken_ = to; }

  // A quarter of the screen each way, whatever the window has: a blur has no details to lose.
  void FitScreen() {
    screen_ = Screen::Size();
    Resize(static_cast<int>(screen_.x) / 4, static_cast<int>(screen_.y) / 4);
  }

 private:
  Vector2 screen_{0};  // that it was taken of
  bool taken_ = false;
  int frames_ = 0;  // in which it was seen

  bool IsUpToDate() const { return object_.Lives() && screen_ == Screen::Size(); }
};

}  // namespace engine
