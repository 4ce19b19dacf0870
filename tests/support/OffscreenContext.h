// A real OpenGL ES context without a display, for tests that look at what is drawn. The context is closed
// with this object.
#pragma once

#include <SDL.h>

#include <stdexcept>

class OffscreenContext {
 public:
  OffscreenContext(int width, int height) {
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    Check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    window_ = SDL_CreateWindow("", 0, 0, width, height, SDL_WINDOW_OPENGL);
    Check(window_);
    context_ = SDL_GL_CreateContext(window_);
    Check(context_);
  }
  OffscreenContext(const OffscreenContext&) = delete;
  ~OffscreenContext() {
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }

  void Show() { SDL_GL_SwapWindow(window_); }

 private:
  SDL_Window* window_ = nullptr;
  SDL_GLContext context_ = nullptr;

  static void Check(bool worked) {
    if (!worked) throw std::runtime_error(SDL_GetError());
  }
};
