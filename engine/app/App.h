// The program from its first frame to its last. The game registers its classes, makes one of these, and runs
// it:
//
//   App app({.title = "Domivo", .scene = "Splash"});
//   app.Run();
//
// What one program leaves behind, another one in the same process does not see, but for its files.
//
// A test makes the same one offscreen or without a screen at all, sets the clock and calls Frame itself. Then
// nothing is to be heard either.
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
    int width = 0, height = 0;  // of the window, or as if there were one; 0: upright like a phone
    bool isWide = false;        // or then as wide as a desk's screen
  };

  explicit App(const Settings& settings);
  App(const App&) = delete;
  ~App();

  // Until the application is told to quit, or for so many seconds. Throws why when it can't go on.
  void Run(double seconds = std::numeric_limits<double>::infinity());
  void Frame();  // one frame, in the order that everything relies on

  Renderer& renderer() { return renderer_; }
  bool SavePicture(const std::string& path);  // the screen as it is now, as a PNG; false without a screen

 private:
  struct End {
    ~End();
  };

  End end_;                         // after all that follows
  std::unique_ptr<Window> window_;  // none without a screen
  Renderer renderer_;
  AudioDevice audio_;
  std::shared_ptr<SceneLoading> firstScene_;

  void BeginFrame();  // up to its picture
  void EndFrame();
  void Leave();
  void Finish();  // out of sight, whoever is busy
};

}  // namespace engine
