// Previews of what a powerup will hit. Lightning grows from it to the pieces that it reaches, and all of them
// shake. Meanwhile, nothing falls into their slots.
#pragma once

#include "game/match3/input/ChipAffectorBase.h"

namespace QvMatch3 {

class PowerupChipAffector : public ChipAffectorBase {
 public:
  void Update() final;
  void Clear() final;

 protected:
  using Kind = LightingBolt::Kind;

  PowerupChipAffector(Match3Game& game, Slot& originSlot, const PowerupAffectorSettings& settings);

  void Affect(Slot& slot);
  void AddBolt(Kind kind, Slot& end) { AddBolt(kind, originSlot.position, end); }
  void AddBolt(Kind kind, IntVector2 start, Slot& end);
  void GiveBoltsTo(InputAffectorExport& record);

  Slot& originSlot;

 private:
  const PowerupAffectorSettings& settings_;
  Lock& globalLock_;
  std::vector<Slot*> affectedSlots_;
  std::vector<LightingBolt*> bolts_;
  float affectorDuration_ = 0;
  float angle_ = 0;
};

// For a bomb, a missile, or two bombs.
class BombChipAffector final : public PowerupChipAffector {
 public:
  enum class PowerupType { Block, Bomb, Seeking };

  BombChipAffector(Match3Game& game, Slot& originSlot, PowerupType type);
};

// For a rocket, which takes over the bolts.
class LineChipAffector final : public PowerupChipAffector {
 public:
  LineChipAffector(Match3Game& game, Slot& originSlot, IntVector2 direction);

  void AddToInputAffectorExport(InputAffectorExport& record) override { GiveBoltsTo(record); }
};

// For two rockets, or a rocket with a bomb. The bolts run along rows and columns, as the rockets will fly.
class PowerCrossChipAffector final : public PowerupChipAffector {
 public:
  PowerCrossChipAffector(Match3Game& game, Slot& originSlot, int radius);

  void AddToInputAffectorExport(InputAffectorExport& record) override { GiveBoltsTo(record); }
};

}  // namespace QvMatch3
