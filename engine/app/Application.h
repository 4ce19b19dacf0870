// What the running program offers to whoever is in it.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Callback.h"

namespace engine {

class Application {
 public:
  static void Quit();  // after the frame in progress
  static bool quitting();

  // Somebody wants to close the window. That quits, unless whoever is named here lives: then it is asked in
  // place of that, and quits when it likes. Who sends a signal may not even see the window.
  enum class Closing { ByButton, BySignal };
  static void Close(Closing how);
  static void AskBeforeClosing(Callback<Closing> ask);

  // Before the program ends, or sleeps in the background, somebody may still finish something, such as
  // sending what the player has done. He is asked each frame whether he is busy; as long as he is, frames go
  // on out of sight, but for no more than 2 seconds.
  static void FinishBeforeRest(std::function<bool()> isBusy);
  static bool isBusy();

  // Quits because the program can't go on: it ends with this message.
  static void Fail(std::string why);
  static const std::string& failure();

  // Shows a page in the system's browser: a web address, or a page of content/ by its name, "#" and a place
  // on it included. Whether a browser did open is known some frames later: other programs look for one.
  static void OpenPage(const std::string& page, Callback<bool> hasOpened = {});

  static const char* platform();  // "Linux", "Android"

  // Frames a second, at most; the screen's own rate limits them too.
  static void SetFrameRate(int frames);
  static int frameRate();

  // For other threads: the call runs on the main thread at the start of the next frame. Those of one program
  // don't reach the next one in the same process.
  static void CallLater(std::function<void()> call);
  static void RunCalls();
  static bool OnMainThread();
};

}  // namespace engine
