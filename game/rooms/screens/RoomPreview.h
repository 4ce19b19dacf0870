// One room alone, empty, half or fully furnished (HomePreview.h).
#pragma once

#include "game/home/HomePreview.h"

class RoomPreview : public HomePreview {
 public:
  // Furnished is "empty", "half", "all" or "". A scene of the room plays at once, by its name, with the
  // things that it is tried with, unless one says what is there.
  static void Prepare(const std::string& room, const std::string& furnished, const std::string& scene = "");
  static void Furnish(const std::string& room, const std::string& share);
};
