// The window on the desktop, or the whole screen of a phone: what is shown in it, and what people do in it.
#pragma once

#include <string>

#include "engine/base/Maths.h"

namespace engine {

class Window {
 public:
  struct Settings {
    std::string title;
    std::string icon;       // a picture of content/
    bool offscreen = false;  // drawn as ever, but nowhere to be seen: for tests
  };

  // Throws what the system says when there can be no window or no OpenGL ES 3.
  explicit Window(const Settings& settings);
  Window(const Window&) = delete;
  ~Window();

  int width() const;  // in pixels
  int height() const;

  void ReadEvents();  // hands them to the interface and the application
  void Show();        // what was drawn; waits for the screen

 private:
  void* window_ = nullptr;   // SDL's
  void* context_ = nullptr;

  Vector2 ScreenPlace(float x, float y) const;  // from fractions of the window, y downward
};

}  // namespace engine
