// Draws the world, a frame at a time, with OpenGL ES 3. The application makes one when it has a window and a
// current context; a run without a screen makes one that draws nothing, and everything else goes on as it
// does for players.
//
// A picture in which nothing changed is not drawn at all. Where the window keeps its picture after it was
// shown, only what changed is.
#pragma once

#include <functional>
#include <memory>

#include "engine/draw/Picture.h"

namespace engine {

class Renderer {
 public:
  enum class Output { Window, Nothing };

  explicit Renderer(Output output);
  ~Renderer();

  // Finds out whether the window keeps its picture, by showing it a few times, nearly black. Not asked of
  // graphics hardware: there a window may do so now and not later, and a whole picture costs little.
  void TryWindow(int windowWidth, int windowHeight, const std::function<void()>& show);

  // Everything that is active, through every camera. The caller shows the window, which has so many pixels,
  // if this is true: else it shows the same already.
  bool Draw(int windowWidth, int windowHeight);

  // The window has lost its picture: the next one is drawn whole, whatever changed.
  void Forget();

  // All that the window shows, as it would be drawn now. Empty when it draws nothing.
  Picture ReadScreen() const;

  struct Counts {
    int drawables = 0;  // that were shown
    int vertices = 0;
    int drawCalls = 0;  // 0 when nothing changed
    int meshesBuilt = 0;
    int picturesAwaited = 0;  // that were decoded while the frame stood still
  };
  const Counts& counts() const;  // of the last frame

 private:
  struct State;

  std::unique_ptr<State> state_;
};

}  // namespace engine
