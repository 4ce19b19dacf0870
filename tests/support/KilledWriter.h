// A process that writes without end and is killed at random moments. Any files that it leaves must be
// readable.
#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>
#include <stdexcept>

#include "engine/store/Files.h"

// Runs write(0), write(1) ... in a child process, kills it after up to 3 ms, then calls check() in the
// parent. Each round starts at a higher number, so that every value is new.
template <class Write, class Check>
void KillWhileWriting(int rounds, Write write, Check check) {
#if __has_feature(address_sanitizer)
  rounds /= 20;  // a fork takes a tenth of a second here; optimised builds run all rounds
#endif
  std::mt19937 random(42);
  for (int round = 0; round < rounds; ++round) {
    int ready[2];
    if (pipe(ready) != 0) throw std::runtime_error("no pipe");
    engine::Files::WaitForDisk();  // the child would lack a thread that is still working
    pid_t child = fork();
    if (child == 0) {
      for (int i = 0;; ++i) {
        write(round * 100000 + i);
        if (i == 0 && ::write(ready[1], "", 1) != 1) _exit(1);
      }
    }
    char started;
    if (read(ready[0], &started, 1) != 1) throw std::runtime_error("the writer did not start");
    usleep(random() % 3000);
    kill(child, SIGKILL);
    waitpid(child, nullptr, 0);
    close(ready[0]);
    close(ready[1]);
    check();
  }
}
