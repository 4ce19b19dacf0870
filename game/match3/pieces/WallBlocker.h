// A wall on one side of its slot. A belt carries it along.
#pragma once

#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

class WallBlocker final : public Blocker {
 public:
  const IntVector2 blockDirection;  // the side

  explicit WallBlocker(IntVector2 blockDirection) : Blocker(RidesBelt), blockDirection(blockDirection) {}

  // Diagonal ways across this side are closed, too.
  bool isBlockingDirection(IntVector2 direction) const override {
    return slot && ((blockDirection.y != 0 && blockDirection.y == direction.y) ||
                    (blockDirection.x != 0 && blockDirection.x == direction.x));
  }
};

}  // namespace QvMatch3
