// Marks the visible object of a net, which is removed together with the net.
#pragma once

#include "engine/scene/Object.h"
#include "game/Engine.h"

namespace QvMatch3 {

class NetBehaviour : public Component {
 public:
  void RemoveFromGame() { object().Destroy(); }
};

}  // namespace QvMatch3
