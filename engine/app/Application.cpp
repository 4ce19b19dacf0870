#include "engine/app/Application.h"

#include <SDL.h>
#include <unistd.h>

#include <cstdlib>
#include <mutex>
#include <sstream>
#include <thread>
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
  Callback<> ask;                // before the window closes
  std::function<bool()> isBusy;  // before it rests
};

Static<State> state;

const std::thread::id mainThread = std::this_thread::get_id();
std::mutex door;

// Other threads go on while the statics are reset.
struct Calls {
  std::vector<std::function<void()>> waiting;

  std::vector<std::function<void()>> Take() {
    std::lock_guard lock(door);
    return std::exchange(waiting, {});
  }
  Calls() = default;
  Calls& operator=(Calls&&) {
    Take();
    return *this;
  }
};

Static<Calls> calls;

// On a desktop SDL starts this program and does not hear whether there is one.
bool HasBrowser() {
#ifndef __ANDROID__
  const char* path = std::getenv("PATH");
  std::istringstream folders(path ? path : "");
  for (std::string folder; std::getline(folders, folder, ':');) {
    if (access((folder + "/xdg-open").c_str(), X_OK) == 0) return true;
  }
  SDL_SetError("there is no xdg-open");
  return false;
#else
  return true;
#endif
}

}  // namespace

void Application::Quit() {
  state->quitting = true;
}
bool Application::quitting() {
  return state->quitting;
}

void Application::Close() {
  state->ask ? state->ask() : Quit();
}
void Application::AskBeforeClosing(Callback<> ask) {
  state->ask = std::move(ask);
}

void Application::FinishBeforeRest(std::function<bool()> isBusy) {
  state->isBusy = std::move(isBusy);
}
bool Application::isBusy() {
  return state->isBusy && state->isBusy();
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
  if (HasBrowser() && SDL_OpenURL(address.c_str()) == 0) return true;
  Log::Warning("could not open ", page, ": ", SDL_GetError());
  return false;
}

const char* Application::platform() {
  return SDL_GetPlatform();
}

void Application::SetFrameRate(int frames) {
  state->frameRate = frames > 0 ? frames : 60;
}
int Application::frameRate() {
  return state->frameRate;
}

void Application::CallLater(std::function<void()> call) {
  std::lock_guard lock(door);
  calls->waiting.push_back(std::move(call));
}

bool Application::OnMainThread() {
  return std::this_thread::get_id() == mainThread;
}

void Application::RunCalls() {
  for (auto& call : calls->Take()) {
    try {
      call();
    } catch (...) {
      LogCaught("a call from another thread");
    }
  }
}

}  // namespace engine
