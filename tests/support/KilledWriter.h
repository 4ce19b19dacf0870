// A process that writes for ever and is killed at a random moment, again and again: whatever it leaves behind
// must be readable.
#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <random>
#include <stdexcept>

#include "engine/store/Files.h"

// Runs write(0), write(1) ... in a child until it is killed after up to 3 ms, then check() here. The child
// counts on from round to round, so that every value is new.
template <class Write, class Check>
void KillWhileWriting(int rounds, Write write, Check check) {
#if __has_feature(address_sanitizer)
  rounds /= 20;  // a fork costs a tenth of a second here; the optimised tests run them all
#endif
  std::mt19937 random(42);
  for (int round = 0; round < rounds; ++round) {
    int ready[2];
    if (pipe(ready) != 0) throw std::runtime_error("no pipe");
    engine::Files::WaitForDisk();  // a thread that is at work would be missing in the child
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
