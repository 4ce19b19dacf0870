#include "engine/app/Window.h"

#include <SDL.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <utility>

#include "engine/app/Application.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Guard.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "engine/store/Preferences.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/InputModule.h"
#include "engine/ui/TextField.h"
#include "engine/ui/Tilt.h"

namespace engine {
namespace {

constexpr int mouse = 0;  // fingers count from 1

SDL_Window* Sdl(void* window) {
  return static_cast<SDL_Window*>(window);
}

[[noreturn]] void Fail(const char* what) {
  throw std::runtime_error(Concat(what, ": ", SDL_GetError()));
}

// False if SDL found no display, and has chosen to draw offscreen without being told to.
bool IsSeen() {
  return SDL_GetHint(SDL_HINT_VIDEODRIVER) || std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

// Shrinks the size until the window fits on the desktop, keeping its shape.
void FitOnDesktop(int& width, int& height) {
  SDL_Rect usable;
  if (SDL_GetDisplayUsableBounds(0, &usable) != 0) return;
  constexpr float used = 0.92f;  // the rest is for the window's frame
  float scale = std::min({1.0f, static_cast<float>(usable.w) * used / static_cast<float>(width),
                          static_cast<float>(usable.h) * used / static_cast<float>(height)});
  width = static_cast<int>(static_cast<float>(width) * scale);
  height = static_cast<int>(static_cast<float>(height) * scale);
}

void SetIcon(SDL_Window* window, const std::string& name) {
  auto picture = Picture::Decode(Content::Read(name).value_or(""));
  if (!picture) return Log::Warning("there is no icon ", name, ", or it is damaged");
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormatFrom(picture->pixels.data(), picture->width, picture->height, 32,
                                         picture->width * 4, SDL_PIXELFORMAT_RGBA32);
  SDL_SetWindowIcon(window, surface);
  SDL_FreeSurface(surface);
}

std::optional<KeyCode> KeyFor(SDL_Keycode key) {
  switch (key) {
    case SDLK_RETURN:
    case SDLK_KP_ENTER:
      return KeyCode::Enter;
    case SDLK_BACKSPACE:
      return KeyCode::Backspace;
    case SDLK_DELETE:
      return KeyCode::Delete;
    case SDLK_LEFT:
      return KeyCode::Left;
    case SDLK_RIGHT:
      return KeyCode::Right;
    case SDLK_HOME:
      return KeyCode::Home;
    case SDLK_END:
      return KeyCode::End;
    case SDLK_ESCAPE:
    case SDLK_AC_BACK:
      return KeyCode::Back;
    default:
      return {};
  }
}

bool IsLetter(SDL_Keycode key) {
  return (key >= SDLK_a && key <= SDLK_z) || (key >= SDLK_0 && key <= SDLK_9);
}

bool IsPasting(const SDL_Keysym& key) {
  return (key.sym == SDLK_v && key.mod & KMOD_CTRL) || (key.sym == SDLK_INSERT && key.mod & KMOD_SHIFT);
}

void Paste() {
  const std::unique_ptr<char, void (*)(void*)> copied(SDL_GetClipboardText(), SDL_free);
  if (copied) InputModule::Type(copied.get());
}

}  // namespace

Window::Window(const Settings& settings) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a touch is not a mouse event as well
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // so that only signals cause SDL_QUIT
  if (settings.offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("there is no display");
  if (!IsSeen()) throw std::runtime_error("there is no display");

  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  int width = settings.width, height = settings.height;
  if (width <= 0 || height <= 0) {
    width = static_cast<int>(settings.isWide ? Screen::least.y : Screen::least.x);
    height = static_cast<int>(settings.isWide ? Screen::least.x : Screen::least.y);
    if (!settings.offscreen) FitOnDesktop(width, height);
  }
  window_ = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                             height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window_) Fail("no window could be opened");
  context_ = SDL_GL_CreateContext(Sdl(window_));
  if (!context_) Fail("OpenGL ES 3 is missing");
  SDL_StopTextInput();
  SDL_GL_SetSwapInterval(settings.offscreen ? 0 : 1);
  if (!settings.icon.empty()) SetIcon(Sdl(window_), settings.icon);
  FeelTilt(true);
  Screen::FitInto(PixelSize());
}

Window::~Window() {
  if (!inBackground_) FeelTilt(false);
  if (context_) SDL_GL_DeleteContext(context_);
  if (window_) SDL_DestroyWindow(Sdl(window_));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Vector2 Window::PixelSize() const {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(Sdl(window_), &width, &height);
  return {width, height};
}

Vector2 Window::ScreenPlace(float x, float y) const {
  Rect screen = Screen::In(PixelSize());
  Vector2 pixel = Vector2(x, 1 - y) * PixelSize();
  return (pixel - screen.Min()) / Vector2(screen.width, screen.height) * Screen::Size();
}

Vector2 Window::MousePlace(int x, int y) const {
  int width = 1, height = 1;
  SDL_GetWindowSize(Sdl(window_), &width, &height);
  return ScreenPlace((static_cast<float>(x) + 0.5f) / static_cast<float>(width),
                     (static_cast<float>(y) + 0.5f) / static_cast<float>(height));
}

void Window::ReadEvents() {
  for (SDL_Event event; SDL_PollEvent(&event);) {
    try {
      Handle(event);
    } catch (...) {
      LogCaught("an input event");
    }
  }
  FollowTyping();
}

void Window::Handle(const SDL_Event& event) {
  InputModule::SetShift(SDL_GetModState() & KMOD_SHIFT);
  switch (event.type) {
    case SDL_QUIT:
      return Application::Close(Application::Closing::BySignal);
    case SDL_APP_TERMINATING:
      return Application::Quit();
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_RIGHT)
        return InputModule::PressRight(MousePlace(event.button.x, event.button.y));
      if (event.button.button != SDL_BUTTON_LEFT) return;
      SDL_CaptureMouse(SDL_TRUE);  // to receive the release outside the window, too
      return InputModule::Press(mouse, MousePlace(event.button.x, event.button.y));
    case SDL_MOUSEMOTION:
      mouse_ = MousePlace(event.motion.x, event.motion.y);
      if (!(event.motion.state & SDL_BUTTON_LMASK)) return InputModule::Hover(mouse_);
      return InputModule::Move(mouse, mouse_);
    case SDL_MOUSEWHEEL:
      return InputModule::Wheel(mouse_, event.wheel.y);
    case SDL_MOUSEBUTTONUP:
      if (event.button.button != SDL_BUTTON_LEFT) return;
      SDL_CaptureMouse(SDL_FALSE);
      return InputModule::Release(mouse, MousePlace(event.button.x, event.button.y));
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return Touch(event);
    case SDL_KEYDOWN:
      if (TextField::Current() && IsPasting(event.key.keysym)) return Paste();
      if (auto key = KeyFor(event.key.keysym.sym)) return InputModule::Key(*key, event.key.repeat != 0);
      if (IsLetter(event.key.keysym.sym) && !event.key.repeat)
        InputModule::Letter(static_cast<char>(event.key.keysym.sym), event.key.keysym.mod & KMOD_CTRL);
      return;
    case SDL_KEYUP:
      if (auto key = KeyFor(event.key.keysym.sym)) InputModule::KeyUp(*key);
      if (IsLetter(event.key.keysym.sym)) InputModule::LetterUp(static_cast<char>(event.key.keysym.sym));
      return;
    case SDL_SENSORUPDATE: {  // the force that holds the phone against gravity
      const Vector3 hold = Vector3(event.sensor.data[0], event.sensor.data[1], event.sensor.data[2]);
      return Tilt::Feel(hold / SDL_STANDARD_GRAVITY * Vector3(-1, -1, 1));
    }
    case SDL_TEXTINPUT:
      return InputModule::Type(event.text.text);
    case SDL_APP_WILLENTERBACKGROUND:
      return SetInBackground(true);
    case SDL_APP_DIDENTERFOREGROUND:
      return SetInBackground(false);
    case SDL_WINDOWEVENT:
      switch (event.window.event) {
        case SDL_WINDOWEVENT_CLOSE:
          return CloseByButton();
        case SDL_WINDOWEVENT_MINIMIZED:
          return SetInBackground(true);
        case SDL_WINDOWEVENT_RESTORED:
          return SetInBackground(false);
        case SDL_WINDOWEVENT_EXPOSED:
          isLost_ = true;
          return;
        case SDL_WINDOWEVENT_SIZE_CHANGED:
          isLost_ = true;
          return Screen::FitInto(PixelSize());
        case SDL_WINDOWEVENT_FOCUS_LOST:
          EndTouches();  // the release would reach another window
          return World::TellFocused(false);
        case SDL_WINDOWEVENT_FOCUS_GAINED:
          return World::TellFocused(true);
      }
  }
}

// Maps the system's arbitrary finger ids to pointers: each finger becomes the first free one.
void Window::Touch(const SDL_Event& event) {
  int64_t finger = event.tfinger.fingerId;
  Vector2 place = ScreenPlace(event.tfinger.x, event.tfinger.y);
  if (event.type == SDL_FINGERDOWN && !fingers_.contains(finger)) {
    int pointer = mouse + 1;
    while (std::ranges::any_of(fingers_, [&](auto& other) { return other.second == pointer; })) ++pointer;
    fingers_[finger] = pointer;
  }
  auto known = fingers_.find(finger);
  if (known == fingers_.end()) return;
  int pointer = known->second;
  if (event.type == SDL_FINGERDOWN) return InputModule::Press(pointer, place);
  if (event.type == SDL_FINGERMOTION) return InputModule::Move(pointer, place);
  fingers_.erase(known);
  InputModule::Release(pointer, place);
}

void Window::EndTouches() {
  fingers_.clear();
  InputModule::CancelAll();
}

// If the game asks a question first, a minimised window is restored, so that the player sees it.
void Window::CloseByButton() {
  Application::Close(Application::Closing::ByButton);
  if (inBackground_ && !Application::quitting()) SDL_RestoreWindow(Sdl(window_));
}

// Some systems report a change twice.
void Window::SetInBackground(bool inBackground) {
  if (std::exchange(inBackground_, inBackground) == inBackground) return;
  if (inBackground) EndTouches();
  FeelTilt(!inBackground);
  World::TellPaused(inBackground);
  if (inBackground) Preferences::SaveIfChanged();  // a phone may end the program without further notice
}

void Window::FeelTilt(bool feels) {
  if (!feels) return SDL_QuitSubSystem(SDL_INIT_SENSOR);  // which also closes the sensor
  SDL_InitSubSystem(SDL_INIT_SENSOR);
  for (int i = 0; i < SDL_NumSensors(); ++i) {
    if (SDL_SensorGetDeviceType(i) != SDL_SENSOR_ACCEL) continue;
    SDL_SensorOpen(i);
    return;
  }
}

// Shows a phone's keyboard while a text field is being edited.
void Window::FollowTyping() {
  bool typing = TextField::Current() != nullptr;
  if (std::exchange(typing_, typing) == typing) return;
  if (typing) {
    SDL_StartTextInput();
  } else {
    SDL_StopTextInput();
  }
}

void Window::WaitForEvent() {
  SDL_WaitEvent(nullptr);
}

void Window::Hide() {
  SDL_HideWindow(Sdl(window_));
}

void Window::Show() {
  SDL_GL_SwapWindow(Sdl(window_));
}

}  // namespace engine
