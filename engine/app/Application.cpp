#include "engine/app/Application.h"

#include <SDL.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/base/Content.h"
#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/net/WebAddress.h"
#include "engine/scene/Guard.h"

namespace engine {
namespace {

struct State {
  bool quitting = false;
  std::string failure;
  int frameRate = 60;
  Callback<Application::Closing> ask;  // before the window closes
  std::function<bool()> isBusy;        // before the program ends or sleeps
};

Static<State> state;

const std::thread::id mainThread = std::this_thread::get_id();
std::mutex door;

// Locked even while the statics are reset, since other threads continue.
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

// "" if there is no such page.
std::string AddressOf(const std::string& page) {
  if (page.find("://") != std::string::npos) return page;
  const size_t place = std::min(page.find('#'), page.size());
  const std::string path = Content::PathOf(page.substr(0, place));
  return path.empty() ? "" : AddressOfFile(path) + page.substr(place);
}

#ifdef __ANDROID__
void Browse(std::string address, const Callback<bool>& hasOpened) {
  hasOpened(SDL_OpenURL(address.c_str()) == 0);
}
void AskBrowsers() {}
#else
constexpr double longestSearch = 10;  // seconds
constexpr int askedEvery = 10;        // frames

// A running xdg-open. It ends when it has started a browser, or has found none. Or it becomes the browser
// itself, and runs as long as the browser is open.
struct Browser {
  pid_t program;
  double start;
  Callback<bool> hasOpened;

  bool HasEnded() {
    int ending = 0;
    const bool hasEnded = waitpid(program, &ending, WNOHANG) != 0;
    const bool isOpen = Clock::RealTime() - start > longestSearch || (hasEnded && ending == 0);
    if (hasOpened && (hasEnded || isOpen))
      Application::CallLater([tell = std::exchange(hasOpened, {}), isOpen] { tell(isOpen); });
    return hasEnded;
  }
};

struct Browsers {
  std::vector<Browser> started;
  int frames = 0;  // since they were last checked
};
Static<Browsers> browsers;

void AskBrowsers() {
  if (browsers->started.empty() || ++browsers->frames < askedEvery) return;
  browsers->frames = 0;
  std::erase_if(browsers->started, std::mem_fn(&Browser::HasEnded));
}

// SDL would start the same program, but never report how it ended.
void Browse(std::string address, const Callback<bool>& hasOpened) {
  std::string name = "xdg-open";
  char* words[] = {name.data(), address.data(), nullptr};
  pid_t program = 0;
  if (posix_spawnp(&program, words[0], nullptr, nullptr, words, environ) != 0) return hasOpened(false);
  browsers->started.push_back({program, Clock::RealTime(), hasOpened});
}
#endif

}  // namespace

void Application::Quit() {
  state->quitting = true;
}
bool Application::quitting() {
  return state->quitting;
}

void Application::Close(Closing how) {
  state->ask ? state->ask(how) : Quit();
}
void Application::AskBeforeClosing(Callback<Closing> ask) {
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

void Application::OpenPage(const std::string& page, Callback<bool> hasOpened) {
  auto tell = [=](bool isOpen) {
    if (!isOpen) Log::Warning("could not open ", page);
    hasOpened(isOpen);
  };
  const std::string address = AddressOf(page);
  address.empty() ? tell(false) : Browse(address, tell);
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
  AskBrowsers();
}

}  // namespace engine
