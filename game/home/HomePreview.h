// For who makes rooms and cars: one of them alone, as far built as he likes, where things cost nothing. It
// has a folder of progress of its own, so that the player's is left alone.
#pragma once

#include <string>
#include <vector>

#include "game/home/HomeIndex.h"
#include "game/home/HomePlaces.h"

class HomePreview {
 public:
  // Before the first scene is loaded. An unknown name is an error that tells those that there are. The kind
  // is "room" or "car".
  static void Open(HomeIndex::Home home, const std::string& kind, const std::string& name,
                   HomePlaces& places);

  // How much of all its things is there: "half", "all", or nothing.
  static void Build(const std::string& place, const std::vector<std::string>& things,
                    const std::string& share);

  // These of them, and no others.
  static void Own(const std::string& place, const std::vector<std::string>& things,
                  const std::vector<std::string>& owned);

  static constexpr const char* scene = "MainUI";
};
