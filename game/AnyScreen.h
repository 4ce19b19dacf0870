// Opens any screen or dialog of the game without playing up to it: ./play --screen WinScreen
//
// Most of them open by themselves. Those that need something to show have a line in AnyScreen.cpp.
#pragma once

#include <string>

#include "engine/app/App.h"

class AnyScreen {
 public:
  static constexpr const char* scene = "MainUI";

  // Makes up a player who has played for a while. Call it before the scene is loaded, and after
  // Files::KeepInMemory.
  static void MakeUpPlayer();

  // Runs the game until the home and the publisher are ready, and opens the screen. Throws an error that
  // lists all screens if none has that name.
  static void Open(engine::App& app, const std::string& name);
};
