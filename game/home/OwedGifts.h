// Gifts of a completed room or car that the player hasn't been shown yet. The debt is kept among the items
// that the player owns, so it follows the player to another device. It is added in the save that completes
// the room, and removed in the one that credits the gifts.
#pragma once

#include <string>

class OwedGifts {
 public:
  static void Note(const std::string& from);
  static bool Has(const std::string& from);
  static void Settle(const std::string& from);
};
