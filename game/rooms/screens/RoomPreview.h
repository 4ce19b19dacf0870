// One room alone, empty, half or fully furnished (HomePreview.h).
#pragma once

#include "game/home/HomePreview.h"

class RoomPreview : public HomePreview {
 public:
  // furnished is "empty", "half" or "all", or "" for the room as it is. A scene that is named plays at once.
  // With furnished "", the room then has the things of the scene's testSetup.
  static void Prepare(const std::string& room, const std::string& furnished, const std::string& scene = "");
  static void Furnish(const std::string& room, const std::string& share);
};
