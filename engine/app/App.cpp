#include "engine/app/App.h"

#include <chrono>
#include <fstream>
#include <stdexcept>
#include <thread>

#include "engine/app/Application.h"
#include "engine/base/Clock.h"
#include "engine/base/Static.h"
#include "engine/net/WebRequest.h"
#include "engine/scene/Screen.h"
#include "engine/scene/World.h"
#include "engine/store/Files.h"
#include "engine/store/Preferences.h"

namespace engine {
namespace {

std::unique_ptr<Window> MakeWindow(const App::Settings& settings) {
  if (settings.screen == App::Screen::None) {
    Screen::FitInto({settings.width, settings.height});
    return nullptr;
  }
  bool offscreen = settings.screen == App::Screen::Offscreen;
  return std::make_unique<Window>(Window::Settings{settings.title, settings.icon, settings.width,
                                                   settings.height, settings.isWide, offscreen});
}

constexpr double longestFinish = 2;  // seconds

// Does the work, then sleeps for the rest of the frame's time: a fast screen alone would allow more frames.
template <class Work>
void InOneFrame(Work work) {
  const double end = Clock::RealTime() + 1.0 / Application::frameRate();
  work();
  std::this_thread::sleep_for(std::chrono::duration<double>(end - Clock::RealTime()));
}

}  // namespace

App::App(const Settings& settings)
    : window_(MakeWindow(settings)),
      renderer_(window_ ? Renderer::Output::Window : Renderer::Output::Nothing),
      audio_(settings.screen == Screen::Window),
      firstScene_(World::LoadInBackground(settings.scene)) {
  if (window_) renderer_.TryWindow(window_->width(), window_->height(), [&] { window_->Show(); });
}

App::~App() {
  World::Clear();
  Preferences::SaveIfChanged();
  Files::WaitForDisk();  // after this the player may switch off the power
}

App::End::~End() {
  Statics::NextProgram();
}

void App::Run(double seconds) {
  do {
    if (window_ && window_->inBackground()) {
      Finish();
      const bool isAsleep = window_->inBackground() && !Application::quitting();
      if (isAsleep) window_->WaitForEvent();  // until then everything stands still
    }
    InOneFrame([&] { Frame(); });
    if (firstScene_->failed()) Application::Fail("its first scene is missing or damaged");
  } while (!Application::quitting() && Clock::RealTime() < seconds);
  if (!Application::failure().empty()) throw std::runtime_error(Application::failure());
  if (Application::quitting()) Leave();
}

void App::Leave() {
  if (window_) window_->Hide();
  World::TellPaused(true);
  Finish();
}

void App::Finish() {
  const double latest = Clock::RealTime() + longestFinish;
  auto isUnseen = [&] { return Application::quitting() || (window_ && window_->inBackground()); };
  while (isUnseen() && Clock::RealTime() < latest && Application::isBusy()) {
    InOneFrame([&] {
      BeginFrame();
      EndFrame();
    });
  }
}

void App::Frame() {
  BeginFrame();
  if (window_) {
    if (window_->TakeWhetherLost()) renderer_.Forget();
    if (renderer_.Draw(window_->width(), window_->height())) window_->Show();
  } else {
    renderer_.Draw(0, 0);
  }
  EndFrame();
}

void App::BeginFrame() {
  Clock::BeginFrame();
  if (window_) window_->ReadEvents();
  Application::RunCalls();
  WebRequest::Receive();
  World::BeginFrame();
  World::RunFrame();
  World::FreeDestroyed();
}

void App::EndFrame() {
  World::EndFrame();
  Preferences::SaveIfChanged();
}

bool App::SavePicture(const std::string& path) {
  Picture screen = renderer_.ReadScreen();
  if (screen.pixels.empty()) return false;
  std::ofstream file(path, std::ios::binary);
  file << screen.ToPng();
  return file.good();
}

}  // namespace engine
