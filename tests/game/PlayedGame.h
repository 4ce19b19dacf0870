// The whole game, and a person who plays it in its window. No error may be logged, whatever the person does.
#pragma once

#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"

class PlayedGame : public WholeGame {
 protected:
  std::unique_ptr<Person> person;

  void TearDown() override {
    EXPECT_EQ(Log::Count(Log::Level::Error), 0);
    WholeGame::TearDown();
  }

  virtual void Open(double time = 0) = 0;  // continues where the game was left

  // Ends the game as a crash does: everything that is not saved yet is lost.
  void Kill() {
    const std::string saved = *Files::Read("preferences");
    person.reset();
    for (const char* name : {"preferences", "preferences.copy"}) Files::Write(name, saved);
  }
  void KillAndOpen() {
    const double now = person->clock.seconds;
    Kill();
    Open(now);
  }

  void See(const std::string& path) {
    ASSERT_TRUE(person->WaitUntil([&] { return Shows(path); })) << path << " below " << TopScreen();
    person->Wait(0.6);
  }
  void Tap(const std::string& path) {
    See(path);
    if (Shows(path)) person->Tap(*World::Find(path));
  }

  static WalletManager& Wallet() { return QvPlayerSettings::instance()->walletManager(); }
  static int64_t Stars() { return Wallet().CurrencyCount(CurrencyType::diamonds); }
};
