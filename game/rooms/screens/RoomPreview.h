// One room alone, empty, half or fully furnished (HomePreview.h).
#pragma once

#include "game/home/HomePreview.h"

class RoomPreview : public HomePreview {
 public:
  static void Prepare(const std::string& room, const std::string& furnished);  // "empty", "half", "all" or ""
  static void Furnish(const std::string& room, const std::string& share);
};
