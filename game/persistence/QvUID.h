// Two random texts that tell this installation from others, each in a file of its own. The first is for the
// game's server and stays for good; the private one goes with the player's progress.
#pragma once

#include <string>

class QvUID {
 public:
  static std::string InstallId();
  static std::string NewGuid();  // one more; it is kept nowhere
};

class QvUIDPrivate {
 public:
  static std::string InstallId();
  static void Reset();
};
