// The project's own pages for players: terms, privacy, help.
#pragma once

#include <string>

class OwnPages {
 public:
  // Opens a page in the player's language, from the project's web site or from a file that comes with the
  // game. If that fails, the player is told. Returns false if the same page is already being opened, so that
  // a second tap doesn't open it twice.
  static bool Open(const std::string& page);
};
