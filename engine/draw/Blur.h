// Blurred pictures of the screen: behind a dialog, and beside the screen in a window of another shape.
#pragma once

#include "engine/draw/BlurredScreen.h"
#include "engine/draw/Programs.h"

namespace engine {

class Blur {
 public:
  Blur(Device& device, Programs& programs) : device_(device), programs_(programs) {}

  // Fills the picture with what that part of the window shows now.
  void Take(const Rect& screen, BlurredScreen& picture);

  // Fills the window beside the screen with a blurred picture of it, mirrored at the edge and stretched.
  void FillAround(const Rect& screen, const Rect& window);

  // Whether a change in that part of the screen is also visible beside the screen.
  static bool ReachesAround(const Rect& part, const Rect& screen, const Rect& window);

 private:
  Device& device_;
  Programs& programs_;
  RenderTexture halfway_{1, 1};  // blurred in one direction

  BlurredScreen screen_{Color{0, 0, 0, 0}};
  RenderTexture beside_{1, 1}, besideHalfway_{1, 1};  // smaller and softer

  void Pass(RenderTexture& from, RenderTexture& to, Vector2 step, const Color& veil = {0, 0, 0, 0});
};

}  // namespace engine
