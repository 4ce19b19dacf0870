// Powerups that the player aims at a cell. The inventory stores them under these names.
#pragma once

#include <cstdint>

namespace QvMatch3 {

enum class PowerupType : int32_t { Hammer, PowerHammer };

}  // namespace QvMatch3
