// Plays the whole program as a person does: looks at the screen, taps, drags and types in the program's own
// window, which is drawn offscreen. The test controls the time: each frame takes a sixtieth of a second.
//
// With App::Screen::None there is no window, and the game runs much faster. Then only touches and the back
// key work.
#pragma once

#include <SDL.h>

#include <filesystem>
#include <memory>
#include <string>

#include "engine/app/App.h"
#include "engine/base/Beside.h"
#include "engine/base/Clock.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "engine/ui/InputModule.h"

class Person {
 public:
  static constexpr double frameTime = 1.0 / 60;

  engine::SteppedClock clock;

  explicit Person(const std::string& scene, int width = 1080, int height = 1920,
                  engine::App::Screen screen = engine::App::Screen::Offscreen) {
    engine::Clock::Use(&clock);
    app_ = std::make_unique<engine::App>(engine::App::Settings{
        .title = "Test", .icon = "", .scene = scene, .screen = screen, .width = width, .height = height});
  }

  engine::App& app() { return *app_; }

  void Frame() {
    clock.seconds += frameTime;
    engine::Beside::WaitForAll();
    app_->Frame();
  }
  void Wait(double seconds) {
    for (double end = clock.seconds + seconds; clock.seconds < end;) Frame();
  }

  // Runs frames until the condition holds. Returns false if it still doesn't after so many seconds.
  template <class Condition>
  bool WaitUntil(Condition holds, double seconds = 10) {
    for (double end = clock.seconds + seconds; clock.seconds < end;) {
      if (holds()) return true;
      Frame();
    }
    return holds();
  }

  // Positions are in pixels from the lower left of the screen, as everywhere in the game.
  void Press(engine::Vector2 at) { Mouse(SDL_MOUSEBUTTONDOWN, at); }
  void MoveTo(engine::Vector2 at) { Mouse(SDL_MOUSEMOTION, at); }
  void Release(engine::Vector2 at) { Mouse(SDL_MOUSEBUTTONUP, at); }

  // Input that only a desktop has. Shift stays held until HoldShift(false).
  void Hover(engine::Vector2 at) { Mouse(SDL_MOUSEMOTION, at, 0); }
  void PressRight(engine::Vector2 at) { Mouse(SDL_MOUSEBUTTONDOWN, at, SDL_BUTTON_RIGHT); }
  void Wheel(engine::Vector2 at, int steps) {
    Hover(at);
    SDL_Event event{.type = SDL_MOUSEWHEEL};
    event.wheel.y = steps;
    SDL_PushEvent(&event);
  }
  static void HoldShift(bool isHeld) { SDL_SetModState(isHeld ? KMOD_LSHIFT : KMOD_NONE); }
  void Letter(char letter, bool withControl = false) { Key(letter, withControl ? KMOD_LCTRL : KMOD_NONE); }
  static void CloseWindow() { TellWindow(SDL_WINDOWEVENT_CLOSE); }
  static void SendSignal() {
    SDL_Event event{.type = SDL_QUIT};
    SDL_PushEvent(&event);
  }

  // A finger on a touch screen: SDL_FINGERDOWN, SDL_FINGERMOTION, SDL_FINGERUP.
  static void Finger(Uint32 type, int finger, engine::Vector2 at) {
    SDL_Event event{.type = type};
    const engine::Vector2 place = InWindow(at);
    event.tfinger.fingerId = finger;
    event.tfinger.x = place.x;
    event.tfinger.y = place.y;
    SDL_PushEvent(&event);
  }

  // Sends a window event of the system: SDL_WINDOWEVENT_FOCUS_LOST and the like.
  static void TellWindow(Uint8 change) {
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = change;
    SDL_PushEvent(&event);
  }

  void Tap(engine::Vector2 at) {
    Press(at);
    Frame();
    Release(at);
    Frame();
  }
  void Tap(const engine::Object& object) { Tap(PlaceOf(object)); }

  void Drag(engine::Vector2 from, engine::Vector2 to, int frames = 10) {
    Press(from);
    for (int i = 1; i <= frames; ++i) {
      Frame();
      MoveTo(from + (to - from) * (static_cast<float>(i) / static_cast<float>(frames)));
    }
    Frame();
    Release(to);
    Frame();
  }

  void Key(SDL_Keycode key, SDL_Keymod held = KMOD_NONE) {
    if (!HasWindow()) {
      if (key == SDLK_ESCAPE) engine::InputModule::Key(engine::KeyCode::Back);
      return Frame();
    }
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.keysym.sym = key;
    event.key.keysym.mod = held;
    SDL_PushEvent(&event);
    Frame();
  }

  static void LetGo(SDL_Keycode key) {
    SDL_Event event{.type = SDL_KEYUP};
    event.key.keysym.sym = key;
    SDL_PushEvent(&event);
  }

  void Type(const std::string& text) {
    for (char letter : text) {
      SDL_Event event{};
      event.type = SDL_TEXTINPUT;
      event.text.text[0] = letter;
      SDL_PushEvent(&event);
    }
    Frame();
  }

  static engine::Vector2 PlaceOf(const engine::Object& object) {
    engine::Vector3 middle = object.transform().Position();
    if (auto* rect = object.rect()) middle = rect->ToWorld(engine::Vector3(rect->rect().Center(), 0));
    return engine::Vector2(middle) + engine::Screen::Size() / 2.0f;
  }

  // Converts a position on the screen to one in the window, as the system reports it: from 0 to 1, y
  // downward.
  static engine::Vector2 InWindow(engine::Vector2 at) {
    engine::Vector2 window = WindowSize();
    engine::Rect screen = engine::Screen::In(window);
    engine::Vector2 size(screen.width, screen.height);
    engine::Vector2 place = (screen.Min() + at / engine::Screen::Size() * size) / window;
    return {place.x, 1 - place.y};
  }

  // Saves the picture in the folder "pictures" beside the test program.
  void TakePicture(const std::string& name) {
    auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "pictures";
    std::filesystem::create_directories(folder);
    app_->SavePicture(folder / (name + ".png"));
  }

 private:
  std::unique_ptr<engine::App> app_;

  static bool HasWindow() { return SDL_GL_GetCurrentWindow(); }

  static engine::Vector2 WindowSize() {
    int width = 0, height = 0;
    SDL_GetWindowSize(SDL_GL_GetCurrentWindow(), &width, &height);
    return {width, height};
  }

  static void Mouse(Uint32 type, engine::Vector2 at, Uint8 button = SDL_BUTTON_LEFT) {
    if (!HasWindow()) {
      return type == SDL_MOUSEBUTTONDOWN ? engine::InputModule::Press(0, at)
             : type == SDL_MOUSEBUTTONUP ? engine::InputModule::Release(0, at)
                                         : engine::InputModule::Move(0, at);
    }
    SDL_Event event{};
    event.type = type;
    engine::Vector2 place = InWindow(at) * WindowSize();
    int x = static_cast<int>(place.x), y = static_cast<int>(place.y);
    if (type == SDL_MOUSEMOTION) {
      event.motion.x = x;
      event.motion.y = y;
      event.motion.state = button ? SDL_BUTTON(button) : 0;
    } else {
      event.button.button = button;
      event.button.x = x;
      event.button.y = y;
    }
    SDL_PushEvent(&event);
  }
};
