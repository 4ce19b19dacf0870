// Services of the running program, for all code in it.
#pragma once

#include <functional>
#include <string>

#include "engine/base/Callback.h"

namespace engine {

class Application {
 public:
  static void Quit();  // after the frame in progress
  static bool quitting();

  // Handles a request to close the window. It quits, unless AskBeforeClosing has set a callback that is still
  // alive: this is then called instead, and decides when to quit. After a signal, the player may not even see
  // the window.
  enum class Closing { ByButton, BySignal };
  static void Close(Closing how);
  static void AskBeforeClosing(Callback<Closing> ask);

  // Lets work finish before the program ends or sleeps in the background, such as sending the player's
  // progress. Frames then continue out of sight while isBusy returns true, for up to 2 seconds.
  static void FinishBeforeRest(std::function<bool()> isBusy);
  static bool isBusy();

  // Quits with an error message, because the program can't continue.
  static void Fail(std::string why);
  static const std::string& failure();

  // Shows a page in the system's browser: a web address, or the name of a page in content/, which may end in
  // "#" and a place on it. hasOpened may be called some frames later: another program looks for a browser.
  static void OpenPage(const std::string& page, Callback<bool> hasOpened = {});

  static const char* platform();  // "Linux", "Android"

  // The most frames per second. The screen's own rate limits them, too.
  static void SetFrameRate(int frames);
  static int frameRate();

  // For other threads: runs the call on the main thread at the start of the next frame. Calls that still wait
  // when the program ends are dropped.
  static void CallLater(std::function<void()> call);
  static void RunCalls();
  static bool OnMainThread();
};

}  // namespace engine
