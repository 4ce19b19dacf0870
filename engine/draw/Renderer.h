// Draws the world, frame by frame, with OpenGL ES 3. The application makes a renderer when it has a window
// and a current context. In a run without a screen the renderer draws nothing, and everything else works as
// it does for players.
//
// A frame without changes is not drawn at all. If the window keeps its picture after showing it, only the
// changed parts are drawn.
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

  // Finds out whether the window keeps its picture, by showing a few nearly black frames. Not done with
  // graphics hardware: there a window may keep it now and not later, and a whole frame costs little.
  void TryWindow(int windowWidth, int windowHeight, const std::function<void()>& show);

  // Draws everything active through every camera, into a window with the given number of pixels. If the
  // result is true, the caller must show the window; otherwise it already shows the same.
  bool Draw(int windowWidth, int windowHeight);

  // For a window that has lost its picture: the next frame is drawn whole, whatever has changed.
  void Forget();

  // The window's contents, as they would be drawn now. Empty in a run without a screen.
  Picture ReadScreen() const;

  struct Counts {
    int drawables = 0;  // that were shown
    int vertices = 0;
    int drawCalls = 0;  // 0 when nothing changed
    int meshesBuilt = 0;
    int picturesAwaited = 0;  // that were decoded while the frame waited
  };
  const Counts& counts() const;  // of the last frame

 private:
  struct State;

  std::unique_ptr<State> state_;
};

}  // namespace engine
