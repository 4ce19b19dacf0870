// Draws the world, a frame at a time, with OpenGL ES 3. The application makes one when it has a window and a
// current context; a run without a screen makes one that draws nothing, and everything else goes on as it
// does for players.
#pragma once

#include <memory>

#include "engine/draw/Picture.h"

namespace engine {

class Renderer {
 public:
  enum class Output { Window, Nothing };

  explicit Renderer(Output output);
  ~Renderer();

  // Everything that is active, through every camera. The caller shows the window, which has so many pixels.
  void Draw(int windowWidth, int windowHeight);

  // The upright screen within the window: the largest 1080 x 1920 rectangle in its middle, in pixels from the
  // lower left. What is beside it is black.
  static Rect ScreenIn(int windowWidth, int windowHeight);

  // The screen as it would be drawn now. Empty when it draws nothing.
  Picture ReadScreen() const;

  struct Counts {
    int drawables = 0;  // that were shown
    int vertices = 0;
    int drawCalls = 0;
    int meshesBuilt = 0;
  };
  const Counts& counts() const;  // of the last frame

 private:
  struct State;

  std::unique_ptr<State> state_;
};

}  // namespace engine
