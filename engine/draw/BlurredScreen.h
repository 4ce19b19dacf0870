// A small, blurred picture of everything behind an element, under a translucent colour (veil).
//
// While anything behind it is still visible, the renderer keeps taking the picture again, so that both move
// alike. Once it hides the whole screen, the picture replaces everything behind it, which is no longer drawn.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/scene/Screen.h"

namespace engine {

class BlurredScreen : public RenderTexture {
 public:
  Color veil;

  explicit BlurredScreen(const Color& veil) : RenderTexture(1, 1), veil(veil) { FitScreen(); }

  // For the renderer: whether to take the picture in this frame, and whether it was taken for the last time.
  bool IsDue() { return !IsUpToDate() || (!taken_ && ++frames_ % 3 == 0); }  // each frame would cost more
  bool taken() const { return taken_ && IsUpToDate(); }
  void SetTaken(bool to) { taken_ = to; }

  // A quarter of the screen's width and height, whatever the window's resolution: a blur has no details.
  void FitScreen() {
    screen_ = Screen::Size();
    Resize(static_cast<int>(screen_.x) / 4, static_cast<int>(screen_.y) / 4);
  }

 private:
  Vector2 screen_{0};  // its size when the picture was taken
  bool taken_ = false;
  int frames_ = 0;  // in which it was visible

  bool IsUpToDate() const { return object_.Lives() && screen_ == Screen::Size(); }
};

}  // namespace engine
