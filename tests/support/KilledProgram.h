// A whole program that is killed at random moments and started again, until it ends by itself. It is a
// disabled test of the same test program, so that it can start a Java of its own.
//
//   TEST(Shop, DISABLED_Buys) { ... KilledProgram::Begin(); ... }      // ends when all is bought
//   TEST(Shop, IsHonest) { TemporaryFolder folder; KilledProgram::Run("Shop.DISABLED_Buys", folder.path); ...
//   }
#pragma once

#include <fcntl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <random>
#include <stdexcept>
#include <string>

class KilledProgram {
 public:
  // Its folder has what the last one left.
  static std::string Folder() { return std::getenv("KILLED_PROGRAM"); }

  // From here on it may be killed at any moment.
  static void Begin() { std::ofstream(Folder() + "/begun"); }

  // Answers how often it was killed. Each time it lives for up to so many milliseconds; after so many kills
  // nobody stops it any more.
  static int Run(const std::string& test, const std::string& folder, int milliseconds, int mostKills) {
    std::mt19937 random(42);
    const std::string begun = folder + "/begun", filter = "--gtest_filter=" + test;
    for (int kills = 0;; ++kills) {
      std::filesystem::remove(begun);
      pid_t child = fork();
      if (child == 0) {
        setenv("KILLED_PROGRAM", folder.c_str(), 1);
        int nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, 1);
        alarm(60);  // should it hang, or never begin
        execl("/proc/self/exe", "killed", filter.c_str(), "--gtest_also_run_disabled_tests", nullptr);
        _exit(1);
      }
      int state = 0;
      while (waitpid(child, &state, WNOHANG) == 0 && !std::filesystem::exists(begun)) usleep(1000);
      if (kills < mostKills) {
        usleep(random() % static_cast<unsigned>(milliseconds * 1000));
        kill(child, SIGKILL);
      }
      waitpid(child, &state, 0);
      if (WIFSIGNALED(state) && WTERMSIG(state) == SIGKILL) continue;
      if (state != 0) throw std::runtime_error(test + " failed");
      return kills;
    }
  }
};
