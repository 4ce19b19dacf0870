// The preview of two powerups that will be combined: the touched one glides towards the other, which grows.
#pragma once

#include "game/match3/input/ChipAffectorBase.h"

namespace QvMatch3 {

class CombineChipAffectors final : public ChipAffectorBase {
 public:
  CombineChipAffectors(Match3Game& game, Slot& slot, Slot& mixSlot);

  void Update() override;
  void Clear() override;

 private:
  Slot& slot_;
  Slot& mixSlot_;
  LightingBolt* bolt_;
  float time_ = 0;
};

}  // namespace QvMatch3
