// Opens a single room or car for designers, built as far as they like, where things cost nothing. Its
// progress has a folder of its own, so the player's progress stays untouched.
#pragma once

#include <string>
#include <vector>

#include "game/home/HomeIndex.h"
#include "game/home/HomePlaces.h"

class HomePreview {
 public:
  // Call it before the first scene is loaded. The kind is "room" or "car". An unknown name throws an error
  // that lists the known ones.
  static void Open(HomeIndex::Home home, const std::string& kind, const std::string& name,
                   HomePlaces& places);

  // Marks things as owned: the first half of them for "half", all of them for "all", and otherwise none.
  static void Build(const std::string& place, const std::vector<std::string>& things,
                    const std::string& share);

  // Marks exactly these of the things as owned.
  static void Own(const std::string& place, const std::vector<std::string>& things,
                  const std::vector<std::string>& owned);

  static constexpr const char* scene = "MainUI";
};
