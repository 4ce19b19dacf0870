// Gifts that the player has earned and not yet been shown: a room or a car is complete, and its box has not
// opened. The note stands with all else that he owns, so that it follows him to another device. It is made in
// the save that completes the room, and ends in the one that credits the gifts.
#pragma once

#include <string>

class OwedGifts {
 public:
  static void Note(const std::string& from);
  static bool Has(const std::string& from);
  static void Settle(const std::string& from);
};
