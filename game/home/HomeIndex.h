// Rooms and cars share the index of the chosen one. So each home brings back its own when the player comes
// there, and keeps that of the other: it also counts when the game was closed in the other.
#pragma once

#include <cstdint>

class HomeIndex {
 public:
  enum class Home : uint8_t { Rooms, Cars };

  static void BringBack(Home home);
  static bool HasEverChanged();  // the player has been in both
};
