// The saved progress has only one index for the chosen room or car. When the player enters a home, that
// home's index is restored, and the other home's is stored separately. Both are saved, so this also works if
// the game was closed in the other home.
#pragma once

#include <cstdint>

class HomeIndex {
 public:
  enum class Home : uint8_t { Rooms, Cars };

  static void BringBack(Home home);
  static bool HasEverChanged();  // the player has been in both
};
