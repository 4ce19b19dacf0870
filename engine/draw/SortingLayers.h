// The project's list of sorting layers, from content/assets/SortingLayers.json. See Sorting.h.
#pragma once

#include "engine/base/Assets.h"

namespace engine {

class SortingLayers : public Asset {
 public:
  std::vector<std::string> names;  // the farthest first

  FIELDS(names)
};

}  // namespace engine
