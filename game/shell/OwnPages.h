// The pages that the project has written for its players: terms, privacy, help.
#pragma once

#include <string>

class OwnPages {
 public:
  // On the project's web site, or as a file that comes with the game, in the player's language. He is told
  // when it can't be shown. False when it is just being opened: whoever taps again does not want it twice.
  static bool Open(const std::string& page);
};
