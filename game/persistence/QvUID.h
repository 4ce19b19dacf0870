// Two random identifiers of this installation, each stored in a file of its own. The first is for the game's
// server and never changes. The private one is for analytics, and changes when a developer resets the game.
#pragma once

#include <string>

class QvUID {
 public:
  static std::string InstallId();
  static std::string NewGuid();  // a new identifier, which is not stored
};

class QvUIDPrivate {
 public:
  static std::string InstallId();
  static void Reset();
};
