// The processor time of this thread so far, in milliseconds. Other threads and waiting don't count.
#pragma once

#include <ctime>

inline double ThreadTime() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}
