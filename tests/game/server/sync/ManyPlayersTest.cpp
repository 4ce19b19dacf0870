// Many players with two devices each, and random evenings. A state is replaced only by one that has something
// new. As long as no message is lost, no progress is ever lost. What was built in a room is never lost.
#include <algorithm>
#include <random>

#include "tests/game/server/sync/Devices.h"

namespace {

#if __has_feature(address_sanitizer)
constexpr int players = 5;
#else
constexpr int players = 100;
#endif
constexpr int sessions = 30;

class ManyPlayers : public Devices {
 protected:
  std::mt19937 random;
  Things mine;  // on the device in use
  int count = 0, forks = 0;
  Things built;  // in the room, on both devices together

  bool Happens(double often) { return std::bernoulli_distribution(often)(random); }
  double Between(double from, double to) { return std::uniform_real_distribution(from, to)(random); }

  static bool Includes(const Things& more, const Things& less) {
    return std::includes(more.begin(), more.end(), less.begin(), less.end());
  }
  // A state must not be replaced by one that has only a part of it: that would be a loss without a gain.
  void Follow(Things& state, const Things& next, const char* where) {
    if (!Includes(next, state)) {
      ++forks;
      EXPECT_FALSE(Includes(state, next)) << where << ", at the " << count << "th thing";
    }
    state = next;
  }
  void Look() { Follow(mine, Done(), "on the device"); }

  // Each device signs in on its first evening, after the game has started.
  void PlayAnEvening(const Device& device, bool isFirst) {
    Open(device);
    mine = Done();
    if (isFirst) SignInAs("mia");
    Look();
    EnergyManager::instance()->GetCurrentEnergyValue();  // some clocks are ahead
    PlayerInventory::instance()->UsedCount(QvMatch3::BoosterType::BombBooster);
    for (int things = static_cast<int>(Between(0, 4)); things > 0; --things) {
      Wait(Between(0.1, 40));
      Look();
      const std::string thing = Concat("thing ", ++count);
      const bool hasStar = QvMatch3::Match3StagesDB::instance()->passedStages() > 0;
      if (!hasStar || Happens(0.5)) {
        Win(thing);
      } else {
        Buy(thing);
        Build(thing);
        built.insert(thing);
      }
      mine = Done();
    }
    if (Happens(0.5)) Player().SetMusicOff(!Player().isMusicOff());  // makes no state newer
    Wait(Between(0, 1));
    Look();
  }

  void PlayAll(double lost, double killed) {
    for (int player = 0; player < players && !HasFailure(); ++player) {
      random.seed(static_cast<unsigned>(player));
      server = std::make_unique<TestServer>();
      server->fate = [this, lost](const std::string&) {
        if (!Happens(lost)) return TestServer::Arrives;
        return Happens(0.5) ? TestServer::RequestLost : TestServer::AnswerLost;
      };
      server->wayThere = server->wayBack = 0.1;
      Device devices[2];
      devices[1].clockIsAhead = Between(-7200, 7200);
      bool isSignedIn[2]{};
      count = 0;
      built.clear();
      Things onServer;
      for (int session = 0; session < sessions; ++session) {
        const size_t which = session == 0 ? 0 : random() % 2;
        PlayAnEvening(devices[which], !std::exchange(isSignedIn[which], true));
        if (lost == 0) {
          EXPECT_EQ(mine.size(), static_cast<size_t>(count))
              << "player " << player << ", session " << session;
        }
        Happens(killed) ? Kill() : Close();
        Follow(onServer, DoneOnServer(), "on the server");
      }

      server->fate = [](const std::string&) { return TestServer::Arrives; };
      for (const size_t which : {0, 1, 0, 1}) {
        Open(devices[which]);
        Wait(40);
        Close();
      }
      for (const Device& device : devices) {
        Switch(device);
        for (const std::string& thing : built)
          EXPECT_TRUE(IsBuilt(thing)) << thing << " of player " << player;
      }
    }
  }
};

TEST_F(ManyPlayers, LoseNothing) {
  PlayAll(0, 0);
  EXPECT_EQ(forks, 0);
}

TEST_F(ManyPlayers, LoseOnlyWhatHasForkedWhenRequestsAreLostAndGamesKilled) {
  PlayAll(0.15, 0.1);
  EXPECT_GT(forks, 0) << "otherwise this test has tried nothing";
}

}  // namespace
