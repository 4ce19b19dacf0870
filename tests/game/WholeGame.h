// The whole game as it is after its installation, set up again for each test. Nothing is written to the disk.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/base/Static.h"
#include "engine/scene/World.h"
#include "engine/store/Files.h"
#include "game/Game.h"
#include "game/shell/NavigationManager.h"
#include "tests/game/SettledPlayer.h"

class WholeGame : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Log::Keep();
    Files::KeepInMemory();
    RegisterGame();
    if (!isFirstEvening()) SettleIn();
    Log::Forget();
  }

  // Whether the player is new. For a new player everything begins by itself.
  virtual bool isFirstEvening() const { return false; }

  void TearDown() override {
    if (HasFailure()) {
      for (auto& line : Log::Lines()) std::cout << line.text << "\n";
    }
    Statics::Reset();
  }

  static bool Shows(const std::string& path) {
    Object* object = World::Find(path);
    return object && object->active();
  }

  static std::string TopScreen() {
    auto* nav = QvMatch3::NavigationManager::instance();
    return nav && nav->CurrentScreen() ? nav->CurrentScreen()->object->name : "";
  }
};
