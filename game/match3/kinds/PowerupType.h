// What a player aims at a cell. The inventory keeps them by these names.
#pragma once

#include <cstdint>

namespace QvMatch3 {

enum class PowerupType : int32_t { Hammer, PowerHammer };

}  // namespace QvMatch3
