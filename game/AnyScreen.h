// Any screen or dialog of the game without playing up to it, for who works on it: ./play --screen WinScreen
//
// Most of them open by themselves. What needs something to show gets it here: one line for each.
#pragma once

#include <string>

#include "engine/app/App.h"

class AnyScreen {
 public:
  static constexpr const char* scene = "MainUI";

  // Before the scene is loaded: somebody who has played a while. Whoever calls it keeps nothing on the disk.
  static void MakeUpPlayer();

  // Once the home is there, and the publisher; until then the game runs. Throws what there is when nothing
  // has that name.
  static void Open(engine::App& app, const std::string& name);
};
