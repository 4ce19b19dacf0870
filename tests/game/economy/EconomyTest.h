// A player with lives, an inventory and a clock that the test sets. What the player owns is kept from one
// start of the game to the next.
#pragma once

#include <gtest/gtest.h>

#include "engine/base/Static.h"
#include "engine/store/Files.h"
#include "game/core/ConfigBase.h"
#include "game/core/Ticks.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/support/TemporaryFolder.h"

class EconomyTest : public testing::Test {
 protected:
  SteppedClock clock;
  ConfigBase* config = nullptr;
  EnergyControlConfig* lives = nullptr;  // with the defaults of its type: 10 points a life, one in 30 seconds

  void SetUp() override { StartAgain(); }
  void TearDown() override { Statics::Reset(); }

  virtual void StartAgain() {
    Statics::Reset();
    Log::Keep();
    Clock::Use(&clock);
    Files::UseFolder(folder_.path);
    config = Assets::Add("Config", std::make_unique<ConfigBase>());
    lives = Assets::Add("EnergyControlConfig", std::make_unique<EnergyControlConfig>());
  }

  // Lets time pass. Negative if the player has put the clock back.
  void Pass(double seconds) { clock.startTicks += static_cast<int64_t>(seconds * Ticks::perSecond); }
  void PassHours(double hours) { Pass(hours * 3600); }

  static QvPlayerSettings& Player() { return *QvPlayerSettings::instance(); }
  static EnergyManager& Energy() { return *EnergyManager::instance(); }
  static PlayerInventory& Inventory() { return *PlayerInventory::instance(); }

 private:
  TemporaryFolder folder_;
};
