#include "engine/scene/Screen.h"

#include <utility>

#include "engine/base/Static.h"
#include "engine/scene/World.h"

namespace engine {
namespace {

constexpr float hair = 0.005f;  // of the window: the screen is stretched over a narrower gap

constexpr Vector2 leastWithSides{3360, 1920}, mostWithSides{5040, 2400};

struct State {
  Vector2 size = Screen::least;
  Vector2 window{0};  // last passed to FitInto
  bool hasSides = false;
  float pixelsPerUnit = 1;
};

Static<State> state;

bool HasRoom(Vector2 window) {
  return window.x > 0 && window.y > 0;
}

// Window pixels per unit at which an area of the given size just fits.
float Scale(Vector2 window, Vector2 size) {
  return std::min(window.x / size.x, window.y / size.y);
}

}  // namespace

Vector2 Screen::Size() {
  return state->size;
}

void Screen::FitInto(Vector2 window) {
  if (!HasRoom(window)) return;  // the window is being closed or minimised
  state->window = window;
  const Vector2 from = state->hasSides ? leastWithSides : least, to = state->hasSides ? mostWithSides : most;
  Vector2 size = glm::min(glm::round(window / Scale(window, from)), to);
  state->pixelsPerUnit = Scale(window, size);
  if (std::exchange(state->size, size) != size) World::TellScreenChanged();
}

void Screen::ShowSides(bool show) {
  if (std::exchange(state->hasSides, show) == show) return;
  FitInto(HasRoom(state->window) ? state->window : show ? leastWithSides : least);
}

bool Screen::hasSides() {
  return state->hasSides;
}

float Screen::PixelsPerUnit() {
  return state->pixelsPerUnit;
}

Rect Screen::In(Vector2 window) {
  if (!HasRoom(window)) return {};
  Vector2 size = glm::round(Size() * Scale(window, Size()));
  for (int axis : {0, 1}) {
    if (window[axis] - size[axis] < window[axis] * hair) size[axis] = window[axis];
  }
  Vector2 corner = glm::floor((window - size) / 2.0f);
  return {corner.x, corner.y, size.x, size.y};
}

}  // namespace engine
