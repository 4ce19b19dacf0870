// Marks the look of a net, which goes with it.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace QvMatch3 {

class NetBehaviour : public Component {
 public:
  void RemoveFromGame() { object().Destroy(); }
};

}  // namespace QvMatch3
