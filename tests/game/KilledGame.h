// The whole game without a screen, played by a child process that is killed at some moment. Then the game is
// opened again, to see what the player has.
#pragma once

#include <poll.h>
#include <sys/inotify.h>
#include <sys/wait.h>

#include <csignal>
#include <filesystem>
#include <random>
#include <set>
#include <string>

#include "engine/app/App.h"
#include "engine/ui/InputModule.h"
#include "game/profile/QvPlayerSettings.h"
#include "tests/game/WholeGame.h"
#include "tests/support/Person.h"
#include "tests/support/TemporaryFolder.h"

class KilledGame : public WholeGame {
 protected:
#if __has_feature(address_sanitizer)
  static constexpr int rounds = 3;  // a fork costs a tenth of a second here
#else
  static constexpr int rounds = 20;
#endif

  TemporaryFolder folder, asItWas;
  SteppedClock clock;
  std::unique_ptr<App> app;

  bool isFirstEvening() const override {
    return true;
  }  // the player settles in later, in UseFolder

  virtual void Play() = 0;          // what the child does
  virtual std::string Owned() = 0;  // what the player has afterwards
  virtual void OnOpenedAnew() {}    // after the next start, before Owned()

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

  // Saves the documents of a player who has settled in to the folder.
  void UseFolder() {
    WholeGame::SetUp();
    Clock::Use(&clock);
    Files::UseFolder(folder.path);
    SettleIn();
    QvPlayerSettings::instance()->Model()->acceptedTermsOfService = true;
  }

  void KeepAsItWas() {
    Files::WaitForDisk();  // a child would lack a thread that is still working
    Copy(folder.path, asItWas.path);
  }

  static void Copy(const std::string& from, const std::string& to) {
    for (auto& old : std::filesystem::directory_iterator(to)) std::filesystem::remove(old);
    std::filesystem::copy(from, to);
  }

  // Plays in a child process, and kills it this many microseconds after the folder has changed `mostChanges`
  // times. Returns the number of changes.
  int PlayAndDie(int mostChanges, int microseconds) {
    const int changes = inotify_init1(IN_NONBLOCK);
    inotify_add_watch(changes, folder.path.c_str(), IN_CREATE | IN_MODIFY | IN_MOVED_TO);
    const pid_t child = fork();
    if (child == 0) {
      alarm(60);  // in case it hangs
      Play();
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
    Files::KeepInMemory();  // so that the app writes nothing to the folder when it ends
    app.reset();
    Files::UseFolder(folder.path);
    Open();
    OnOpenedAnew();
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

  // Each round starts from the kept folder, and kills the child after a random number of changes, below
  // `changes`.
  void KillAtAnyMoment(int changes, const std::set<std::string>& sound, int times = rounds) {
    std::mt19937 random(42);
    for (int round = 0; round < times; ++round) {
      Copy(asItWas.path, folder.path);
      PlayAndDie(static_cast<int>(random() % static_cast<unsigned>(changes)), random() % 300);
      const std::string owned = OwnedAtNextStart();
      EXPECT_TRUE(sound.contains(owned)) << owned;
    }
  }
};
