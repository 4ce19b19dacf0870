// Runs the program, from first frame to last. The game registers its classes, makes an App and runs it:
//
//   App app({.title = "Domivo", .scene = "Splash"});
//   app.Run();
//
// A later program in the same process sees nothing of an earlier one, except its files.
//
// Tests make an App that is offscreen or has no screen at all, set the clock and call Frame themselves. Then
// there is no sound.
#pragma once

#include <limits>
#include <memory>
#include <string>

#include "engine/app/Window.h"
#include "engine/audio/AudioDevice.h"
#include "engine/draw/Renderer.h"

namespace engine {

class SceneLoading;

class App {
 public:
  enum class Screen { Window, Offscreen, None };

  struct Settings {
    std::string title;
    std::string icon;
    std::string scene;  // the first one
    Screen screen = Screen::Window;
    int width = 0, height = 0;  // of the window, if there is one; 0: upright like a phone
    bool isWide = false;        // with size 0: as wide as a desktop's screen
  };

  explicit App(const Settings& settings);
  App(const App&) = delete;
  ~App();

  // Runs until Application::Quit, or for the given time. Throws an exception if the program can't continue.
  void Run(double seconds = std::numeric_limits<double>::infinity());
  void Frame();  // one frame: input, the world's components, drawing

  Renderer& renderer() { return renderer_; }
  bool SavePicture(const std::string& path);  // the screen as it is now, as a PNG; false without a screen

 private:
  struct End {
    ~End();
  };

  End end_;                         // destroyed after all members below
  std::unique_ptr<Window> window_;  // nullptr without a screen
  Renderer renderer_;
  AudioDevice audio_;
  std::shared_ptr<SceneLoading> firstScene_;

  void BeginFrame();  // up to the drawing
  void EndFrame();
  void Leave();
  void Finish();  // runs frames out of sight while the application is busy
};

}  // namespace engine
