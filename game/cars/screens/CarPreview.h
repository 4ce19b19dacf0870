// One car alone, bare, half or fully built (HomePreview.h).
#pragma once

#include "game/home/HomePreview.h"

class CarPreview : public HomePreview {
 public:
  static void Prepare(const std::string& car, const std::string& built);  // "bare", "half", "all" or ""
};
