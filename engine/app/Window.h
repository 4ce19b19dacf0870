// The window on the desktop, or the whole screen of a phone. Shows the frames and receives the input.
#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/base/Maths.h"

union SDL_Event;

namespace engine {

class Window {
 public:
  struct Settings {
    std::string title;
    std::string icon;           // a picture of content/
    int width = 0, height = 0;  // 0: upright like a phone, as large as the desktop allows
    bool isWide = false;        // with size 0: as wide as a desktop's screen
    bool offscreen = false;     // drawn as usual, but invisible: for tests
  };

  // Throws the system's message if there is no window or no OpenGL ES 3.
  explicit Window(const Settings& settings);
  Window(const Window&) = delete;
  ~Window();

  int width() const { return static_cast<int>(PixelSize().x); }
  int height() const { return static_cast<int>(PixelSize().y); }

  void ReadEvents();  // passes them to the user interface and the application
  void Show();        // shows the drawn frame; waits for the screen
  void Hide();        // the program is about to end

  // Whether the window was covered or resized since the last call, and must be redrawn.
  bool TakeWhetherLost() { return std::exchange(isLost_, false); }

  bool inBackground() const { return inBackground_; }
  void WaitForEvent();

 private:
  void* window_ = nullptr;  // SDL's
  void* context_ = nullptr;
  std::map<int64_t, int> fingers_;  // pointer numbers, by the system's ids of the fingers
  Vector2 mouse_{0};                // its last known position
  bool inBackground_ = false, typing_ = false, isLost_ = false;

  void Handle(const SDL_Event& event);
  void Touch(const SDL_Event& event);
  void EndTouches();  // without a click
  void CloseByButton();
  void SetInBackground(bool inBackground);
  static void FeelTilt(bool feels);  // a phone's sensor uses battery power
  void FollowTyping();
  Vector2 PixelSize() const;
  Vector2 MousePlace(int x, int y) const;       // from the window's own units
  Vector2 ScreenPlace(float x, float y) const;  // from fractions of the window, y downward
};

}  // namespace engine
