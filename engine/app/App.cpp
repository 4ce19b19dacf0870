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
  Files::WaitForDisk();  // whoever has played enough may switch off the power, too
}

App::End::~End() {
  Statics::NextProgram();
}

void App::Run(double seconds) {
  do {
    if (window_ && window_->inBackground()) window_->WaitForEvent();  // until then everything stands still
    double end = Clock::RealTime() + 1.0 / Application::frameRate();
    Frame();
    if (firstScene_->failed()) Application::Fail("its first scene is missing or damaged");
    std::chrono::duration<double> left(end - Clock::RealTime());  // of the frame's time, on a fast screen
    std::this_thread::sleep_for(left);
  } while (!Application::quitting() && Clock::RealTime() < seconds);
  if (!Application::failure().empty()) throw std::runtime_error(Application::failure());
}

void App::Frame() {
  Clock::BeginFrame();
  if (window_) window_->ReadEvents();
  Application::RunCalls();
  WebRequest::Receive();
  World::BeginFrame();
  World::RunFrame();
  World::FreeDestroyed();
  if (window_) {
    if (window_->TakeWhetherLost()) renderer_.Forget();
    if (renderer_.Draw(window_->width(), window_->height())) window_->Show();
  } else {
    renderer_.Draw(0, 0);
  }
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
