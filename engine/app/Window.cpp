#include "engine/app/Window.h"

#include <SDL.h>

#include <stdexcept>

#include "engine/app/Application.h"
#include "engine/base/Content.h"
#include "engine/base/Text.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/World.h"
#include "engine/store/Preferences.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/InputModule.h"

namespace engine {
namespace {

constexpr int mouse = 0;  // fingers count from 1

SDL_Window* Sdl(void* window) { return static_cast<SDL_Window*>(window); }

[[noreturn]] void Fail(const char* what) { throw std::runtime_error(Concat(what, ": ", SDL_GetError())); }

// As large as the desktop allows, upright like a phone.
void FitOnDesktop(int& width, int& height) {
  SDL_Rect usable;
  if (SDL_GetDisplayUsableBounds(0, &usable) != 0) return;
  float scale = std::min(1.0f, static_cast<float>(usable.h) * 0.92f / static_cast<float>(height));
  width = static_cast<int>(static_cast<float>(width) * scale);
  height = static_cast<int>(static_cast<float>(height) * scale);
}

void SetIcon(SDL_Window* window, const std::string& name) {
  auto file = Content::Read(name);
  auto picture = file ? Picture::Decode(*file) : std::nullopt;
  if (!picture) return;
  SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(picture->pixels.data(), picture->width, picture->height, 32,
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

void Pause(bool paused) {
  World::TellPaused(paused);
  if (paused) Preferences::SaveIfChanged();
}

}  // namespace

Window::Window(const Settings& settings) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // a finger is a finger, not a mouse as well
  SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  if (settings.offscreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("there is no screen");

  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
  int width = static_cast<int>(RectTransform::screen.x), height = static_cast<int>(RectTransform::screen.y);
  if (!settings.offscreen) FitOnDesktop(width, height);
  window_ = SDL_CreateWindow(settings.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                             SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (!window_) Fail("there can be no window");
  context_ = SDL_GL_CreateContext(Sdl(window_));
  if (!context_) Fail("there is no OpenGL ES 3");
  SDL_GL_SetSwapInterval(settings.offscreen ? 0 : 1);
  if (!settings.icon.empty()) SetIcon(Sdl(window_), settings.icon);
}

Window::~Window() {
  if (context_) SDL_GL_DeleteContext(context_);
  if (window_) SDL_DestroyWindow(Sdl(window_));
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

int Window::width() const {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(Sdl(window_), &width, &height);
  return width;
}

int Window::height() const {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(Sdl(window_), &width, &height);
  return height;
}

Vector2 Window::ScreenPlace(float x, float y) const {
  Rect screen = Renderer::ScreenIn(width(), height());
  Vector2 pixel(x * static_cast<float>(width()), (1 - y) * static_cast<float>(height()));
  return (pixel - screen.Min()) / Vector2(screen.width, screen.height) * RectTransform::screen;
}

void Window::ReadEvents() {
  int shownWidth = 1, shownHeight = 1;  // events count in the window's own units
  SDL_GetWindowSize(Sdl(window_), &shownWidth, &shownHeight);
  auto mousePlace = [&](int x, int y) {
    return ScreenPlace((static_cast<float>(x) + 0.5f) / static_cast<float>(shownWidth),
                       (static_cast<float>(y) + 0.5f) / static_cast<float>(shownHeight));
  };
  auto finger = [](SDL_FingerID id) { return 1 + static_cast<int>(id % 1000); };

  for (SDL_Event event; SDL_PollEvent(&event);) {
    switch (event.type) {
      case SDL_QUIT:
        Application::Quit();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button != SDL_BUTTON_LEFT) break;
        SDL_CaptureMouse(SDL_TRUE);  // the release counts outside the window too
        InputModule::Press(mouse, mousePlace(event.button.x, event.button.y));
        break;
      case SDL_MOUSEMOTION:
        if (event.motion.state & SDL_BUTTON_LMASK) InputModule::Move(mouse, mousePlace(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button != SDL_BUTTON_LEFT) break;
        SDL_CaptureMouse(SDL_FALSE);
        InputModule::Release(mouse, mousePlace(event.button.x, event.button.y));
        break;
      case SDL_FINGERDOWN:
        InputModule::Press(finger(event.tfinger.fingerId), ScreenPlace(event.tfinger.x, event.tfinger.y));
        break;
      case SDL_FINGERMOTION:
        InputModule::Move(finger(event.tfinger.fingerId), ScreenPlace(event.tfinger.x, event.tfinger.y));
        break;
      case SDL_FINGERUP:
        InputModule::Release(finger(event.tfinger.fingerId), ScreenPlace(event.tfinger.x, event.tfinger.y));
        break;
      case SDL_KEYDOWN:
        if (auto key = KeyFor(event.key.keysym.sym)) InputModule::Key(*key, event.key.repeat != 0);
        break;
      case SDL_TEXTINPUT:
        InputModule::Type(event.text.text);
        break;
      case SDL_APP_WILLENTERBACKGROUND:
        Pause(true);
        break;
      case SDL_APP_DIDENTERFOREGROUND:
        Pause(false);
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) Pause(true);
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) Pause(false);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) World::TellFocused(false);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) World::TellFocused(true);
        break;
    }
  }
}

void Window::Show() { SDL_GL_SwapWindow(Sdl(window_)); }

}  // namespace engine
