// What is drawn before what: a drawing layer, and an order within it.
#pragma once

#include "engine/base/Fields.h"

namespace QvMatch3 {

struct SpriteSortingSettings {
  int32_t sortingLayerId = 0;
  int32_t sortingOrder = 0;

  FIELDS(sortingLayerId, sortingOrder)
};

}  // namespace QvMatch3
