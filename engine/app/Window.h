// The window on the desktop, or the whole screen of a phone: what is shown in it, and what people do in it.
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
    bool isWide = false;        // or then as wide as a desk's screen
    bool offscreen = false;     // drawn as ever, but nowhere to be seen: for tests
  };

  // Throws what the system says when there can be no window or no OpenGL ES 3.
  explicit Window(const Settings& settings);
  Window(const Window&) = delete;
  ~Window();

  int width() const { return static_cast<int>(PixelSize().x); }
  int height() const { return static_cast<int>(PixelSize().y); }

  void ReadEvents();  // hands them to the interface and the application
  void Show();        // what was drawn; waits for the screen
  void Hide();        // the program is about to end

  // Whether it was covered, or got another size, since this was asked last: it must be drawn again.
  bool TakeWhetherLost() { return std::exchange(isLost_, false); }

  bool inBackground() const { return inBackground_; }
  void WaitForEvent();

 private:
  void* window_ = nullptr;  // SDL's
  void* context_ = nullptr;
  std::map<int64_t, int> fingers_;  // that touch it, and the pointers that they are
  Vector2 mouse_{0};                // where it was seen last
  bool inBackground_ = false, typing_ = false, isLost_ = false;

  void Handle(const SDL_Event& event);
  void Touch(const SDL_Event& event);
  void EndTouches();  // nothing is clicked
  void CloseByButton();
  void SetInBackground(bool inBackground);
  static void FeelTilt(bool feels);  // a phone's sensor takes some of its battery
  void FollowTyping();
  Vector2 PixelSize() const;
  Vector2 MousePlace(int x, int y) const;       // from the window's own units
  Vector2 ScreenPlace(float x, float y) const;  // from fractions of the window, y downward
};

}  // namespace engine
