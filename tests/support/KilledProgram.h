// Runs a whole program, kills it at random moments and starts it again, until it ends by itself. The program
// is a disabled test in the same test binary, run in a process of its own, so that it can start its own Java
// machine.
//
//   TEST(Shop, DISABLED_Buys) { ... KilledProgram::Begin(); ... }  // ends when all is bought
//   TEST(Shop, IsHonest) { ... KilledProgram::Run("Shop.DISABLED_Buys", folder.path, 300, 20); ... }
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
  // The program's folder. It still holds the files that the last killed run left.
  static std::string Folder() { return std::getenv("KILLED_PROGRAM"); }

  // From this call on the program may be killed at any moment.
  static void Begin() { std::ofstream(Folder() + "/begun"); }

  // Returns how often the program was killed. Each run is killed after a random time of up to `milliseconds`;
  // after `mostKills` kills the program is left to finish.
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
        alarm(60);  // in case it hangs or never calls Begin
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
