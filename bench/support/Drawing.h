// What the driver does when something is drawn, in a benchmark: left out, so that only the program's own work
// is measured, or waited for, since a driver puts pictures off, and leaves some out.
#pragma once

struct Drawing {
  static inline bool isLeftOut = false;

  static void Finish();  // the pictures so far are complete
};
