// The battery dies, at any moment from the dialog before a stage to the way home: what was bought, paid, won
// and given back belongs together, and the player has it once.
#include <gtest/gtest.h>
#include <poll.h>
#include <sys/inotify.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <random>
#include <set>

#include "engine/app/App.h"
#include "engine/base/Random.h"
#include "engine/ui/InputModule.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/PlayerInventory.h"
#include "game/match3/levels/LevelGrid.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/PreGameDialogBoosterPrefab.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

namespace QvMatch3 {
namespace {

#if __has_feature(address_sanitizer)
constexpr int rounds = 3;  // a fork costs a tenth of a second here
#else
constexpr int rounds = 20;
#endif

class KilledStage : public WholeGame {
 protected:
  TemporaryFolder folder, asItWas;
  SteppedClock clock;
  std::unique_ptr<App> app;
  bool endsInCelebration = false;  // while the coins of the moves that were left are counted

  void Open() {
    app = std::make_unique<App>(App::Settings{.scene = "MainUI", .screen = App::Screen::None});
    WaitUntil([] { return TopScreen() != ""; });
  }
  void Frame() {
    clock.seconds += 0.05;
    app->Frame();
  }
  void Wait(double seconds) {
    for (double end = clock.seconds + seconds; clock.seconds < end;) Frame();
  }
  template <class Condition>
  void WaitUntil(Condition holds) {
    for (int frames = 0; !holds(); ++frames) {
      if (frames > 5000) throw std::runtime_error("the game does not go on; in front is " + TopScreen());
      Frame();
    }
  }
  void Drag(Vector2 from, Vector2 to) {
    InputModule::Press(0, from);
    Frame();
    InputModule::Move(0, to);
    Frame();
    InputModule::Release(0, to);
    Frame();
  }
  void Tap(const Object& object) {
    Wait(0.6);
    const Vector2 place = Person::PlaceOf(object);
    Drag(place, place);
  }
  void Tap(const std::string& path) {
    WaitUntil([&] { return Shows(path); });
    Tap(*World::Find(path));
  }

  void SetUp() override {
    WholeGame::SetUp();
    Clock::Use(&clock);
    Files::UseFolder(folder.path);
    auto& player = *QvPlayerSettings::instance();
    player.Model()->acceptedTermsOfService = true;
    player.walletManager().SetCurrency(CurrencyType::coins, 700);
    Open();
    auto& stages = *Match3StagesDB::instance();
    stages.SetPassedStages(1);
    for (auto& stage : stages.stages) stage.startMessages.clear();  // nobody talks at home
    LevelDefinition& level = *stages.currentStage().levelReference.level();
    const auto name = level.name;
    level = LevelFromRows({"R+ G+ R+ R+", "G R G B", "B Y B Y", "G B Y G"});
    level.name = name;
    level.goals = {4, {{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 3}}};
    Random::Game().Seed(5);
    Tap("Screens/DecorateRoomScreen/Play");
    Wait(1);
    Files::WaitForDisk();  // a thread that is at work would be missing in a child
    Copy(folder.path, asItWas.path);
  }

  static void Copy(const std::string& from, const std::string& to) {
    for (auto& old : std::filesystem::directory_iterator(to)) std::filesystem::remove(old);
    std::filesystem::copy(from, to);
  }

  // From the dialog with a bomb, through the stage, to the home.
  void PlayStage() noexcept {  // what fails in a child ends there
    const std::string preGame = "Dialogs/PreGameDialog/Look/Panel";
    auto boosters = World::Find(preGame)->GetAllBelow<PreGameDialogBoosterPrefab>();
    const Object& bomb =
        (*std::ranges::find_if(boosters, [](auto* shown) {
          return shown->object().active() && shown->GetBooster().boosterType == BoosterType::BombBooster;
        }))->object();
    Tap(bomb);
    Tap("Dialogs/BuyBoosterDialog/Look/Panel/Buy");
    Tap(bomb);
    Tap(preGame + "/Play");
    auto& screen = *NavigationManager::instance()->GetObject<GameScreen>();
    WaitUntil([&] { return screen.stage() && screen.stage()->stage().game().gameStarted; });
    Match3Game& game = screen.stage()->stage().game();
    WaitUntil([&] { return game.board.isBoardSettled && !game.isUserInteractionSuspended(); });
    auto placeOf = [&](IntVector2 cell) {
      return Vector2(screen.boards().boards[0]->view->ToWorld(game.LocalPositionOfCenter(cell))) +
             Screen::Size() * 0.5f;
    };
    if (!game.board.isGameEnded) Drag(placeOf({1, 3}), placeOf({1, 2}));
    if (endsInCelebration) return WaitUntil([] { return Shows("Screens/GameScreen/TapToContinue"); });
    WaitUntil([] { return Shows("Dialogs/WinScreen"); });
    Tap("Dialogs/WinScreen");
    Wait(0.6);
    Tap("Dialogs/WinScreen");
    WaitUntil([] { return TopScreen() == "DecorateRoomScreen" && !Shows("Dialogs/WinScreen"); });
  }

  static std::string Owned() {
    const WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
    auto& stages = *Match3StagesDB::instance();
    return Concat(wallet.CurrencyCount(CurrencyType::coins), " coins, ",
                  wallet.CurrencyCount(CurrencyType::diamonds), " stars, ",
                  EnergyManager::instance()->ownedPlayCoins(), " lives, ",
                  PlayerInventory::instance()->OwnedCount(BoosterType::BombBooster), " bombs, played ",
                  stages.stages[1].timesPlayed(), ", passed ", stages.passedStages());
  }

  // In a child, which is killed as soon as its folder has changed so often, and some moments later. Answers
  // how often it has.
  int PlayStageAndDie(int mostChanges, int microseconds) {
    const int changes = inotify_init1(IN_NONBLOCK);
    inotify_add_watch(changes, folder.path.c_str(), IN_CREATE | IN_MODIFY | IN_MOVED_TO);
    const pid_t child = fork();
    if (child == 0) {
      alarm(60);  // should it hang
      PlayStage();
      _exit(0);
    }
    int count = 0;
    bool isAlive = true;
    while (count < mostChanges && (isAlive = waitpid(child, nullptr, WNOHANG) == 0)) {
      pollfd waiting{.fd = changes, .events = POLLIN, .revents = 0};
      poll(&waiting, 1, 10);
      alignas(inotify_event) char events[4096];
      const ssize_t size = read(changes, events, sizeof events);
      for (ssize_t at = 0; at < size; ++count)
        at +=
            static_cast<ssize_t>(sizeof(inotify_event) + reinterpret_cast<inotify_event*>(events + at)->len);
    }
    close(changes);
    if (!isAlive) return count;
    usleep(static_cast<useconds_t>(microseconds));
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    return count;
  }

  std::string OpenAnew() noexcept {
    Files::KeepInMemory();  // whatever this one saves at its end
    app.reset();
    Files::UseFolder(folder.path);
    Open();
    return Owned();
  }

  // What the next start finds.
  std::string OwnedAtNextStart() {
    int answer[2];
    if (pipe(answer) != 0) throw std::runtime_error("no pipe");
    const pid_t child = fork();
    if (child == 0) {
      alarm(60);
      const std::string owned = OpenAnew();
      _exit(write(answer[1], owned.data(), owned.size()) > 0 ? 0 : 1);
    }
    close(answer[1]);
    char text[200];
    const ssize_t size = read(answer[0], text, sizeof text);
    close(answer[0]);
    waitpid(child, nullptr, 0);
    return std::string(text, static_cast<size_t>(std::max<ssize_t>(size, 0)));
  }
};

TEST_F(KilledStage, LeavesEverySumAsItWasOrAsItShouldBe) {
  const int changes = PlayStageAndDie(1 << 30, 0);
  std::set<std::string> sound{"700 coins, 3 stars, 5 lives, 0 bombs, played 0, passed 1",
                              "100 coins, 3 stars, 5 lives, 3 bombs, played 0, passed 1",
                              "100 coins, 3 stars, 4 lives, 2 bombs, played 1, passed 1",
                              "150 coins, 4 stars, 5 lives, 2 bombs, played 1, passed 2"};
  const std::string withBonus = OwnedAtNextStart();
  EXPECT_TRUE(withBonus.ends_with(" coins, 4 stars, 5 lives, 2 bombs, played 1, passed 2")) << withBonus;
  EXPECT_TRUE(sound.insert(withBonus).second);
  Copy(asItWas.path, folder.path);
  endsInCelebration = true;
  PlayStageAndDie(1 << 30, 0);
  EXPECT_EQ(OwnedAtNextStart(), withBonus);
  endsInCelebration = false;
  std::mt19937 random(42);
  for (int round = 0; round < rounds; ++round) {
    Copy(asItWas.path, folder.path);
    PlayStageAndDie(static_cast<int>(random() % static_cast<unsigned>(changes)), random() % 300);
    const std::string owned = OwnedAtNextStart();
    EXPECT_TRUE(sound.contains(owned)) << owned;
  }
}

}  // namespace
}  // namespace QvMatch3
