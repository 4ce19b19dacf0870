// For who makes rooms: one of them, empty, half or fully furnished, where things cost nothing. It has a
// folder of progress of its own, so that the player's is left alone.
#pragma once

#include <string>

class RoomPreview {
 public:
  // Before the first scene is loaded. An unknown room is an error that names those that there are.
  static void Prepare(const std::string& room, const std::string& furnished);  // "empty", "half", "all" or ""

  static constexpr const char* scene = "MainUI";
};
