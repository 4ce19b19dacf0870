// Controls the driver's drawing in a benchmark. It can be left out, so that only the program's own work is
// measured. Or the benchmark can wait for it, because a driver delays pictures and skips some.
#pragma once

struct Drawing {
  static inline bool isLeftOut = false;

  static void Finish();  // waits until all pictures so far are complete
};
