#include "engine/app/Application.h"

#include <SDL.h>

#include <mutex>
#include <utility>
#include <vector>

#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/Guard.h"

namespace engine {
namespace {

struct State {
  bool quitting = false;
  std::string failure;
  int frameRate = 60;
  std::vector<std::function<void()>> calls;
};

Static<State> state;
std::mutex door;

}  // namespace

void Application::Quit() {
  state->quitting = true;
}
bool Application::quitting() {
  return state->quitting;
}

void Application::Fail(std::string why) {
  state->failure = std::move(why);
  Quit();
}
const std::string& Application::failure() {
  return state->failure;
}

bool Application::OpenPage(const std::string& page) {
  std::string address = page;
  if (page.find("://") == std::string::npos) {
    std::string path = Content::PathOf(page);
    if (path.empty()) {
      Log::Warning("there is no page ", page);
      return false;
    }
    address = "file://" + path;
  }
  if (SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warning("could not open ", page, ": ", SDL_GetError());
  return false;
}

void Application::SetFrameRate(int frames) {
  state->frameRate = frames > 0 ? frames : 60;
}
int Application::frameRate() {
  return state->frameRate;
}

void Application::CallLater(std::function<void()> call) {
  std::lock_guard lock(door);
  state->calls.push_back(std::move(call));
}

void Application::RunCalls() {
  std::vector<std::function<void()>> calls;
  {
    std::lock_guard lock(door);
    calls = std::exchange(state->calls, {});
  }
  for (auto& call : calls) {
    try {
      call();
    } catch (...) {
      LogCaught("a call from another thread");
    }
  }
}

}  // namespace engine
