// Previews of disco balls. Bolts grow from the ball to its pieces, one after the other. The pieces light up
// and tremble, and a saucer above the ball shows what it takes.
#pragma once

#include "game/match3/input/ChipAffectorBase.h"
#include "game/match3/input/DiscoPowerupBlast.h"
#include "game/match3/pieces/LightSlotComponent.h"

namespace QvMatch3 {

class DiscoAffectorBase : public ChipAffectorBase {
 public:
  void Update() final;
  void Clear() override;

 protected:
  struct BoltSlot {
    float delay;
    Slot* slot;
    LightingBolt* bolt;
    std::vector<LightingBolt*> neighbourBolts;  // to neighbours that are hit; shown after `bolt` has arrived
    BoardAction* action = nullptr;              // creates the powerup
    bool isReplaced = false;
  };

  DiscoAffectorBase(Match3Game& game, Slot& originSlot, Slot* otherSlot);

  // Starts a bolt to each slot, the first at once and the last after delayTime. otherSlot comes last.
  void Begin(const std::vector<Slot*>& slots, Lock& globalLock, float delayTime);
  void ShowSaucer(ChipType type, ItemColor color);

  virtual void OnBoltArrived(BoltSlot&) {}  // called in every frame once the bolt has arrived

  const DiscoBallAffectorSettings& settings;
  Slot& originSlot;
  Slot* const otherSlot;  // its piece glides towards the ball
  std::vector<BoltSlot> boltSlots;

 private:
  struct DistanceLight final : LightSlotComponent::PermanentLight {
    float intensity = 0;

    float GetCurrentIntensity(const LightSlotComponent&) const override { return intensity; }
  };

  DistanceLight distanceLight_;
  Shown* saucer_ = nullptr;
  float time_ = 0;
  float angle_ = 0;

  void ShakeSlot(Slot& slot);
  void Approach();
};

// A disco ball that takes one colour.
class DiscoChipAffector final : public DiscoAffectorBase {
 public:
  DiscoChipAffector(Match3Game& game, Slot& originSlot, Slot& otherSlot);  // takes the colour in otherSlot
  DiscoChipAffector(Match3Game& game, Slot& originSlot, const std::vector<Slot*>& slots, ItemColor itemColor);

 private:
  void AddNeighbourBolts();
};

// Two disco balls, which take every piece of the board, colour by colour.
class DoubleDiscoAffector final : public DiscoAffectorBase {
 public:
  DoubleDiscoAffector(Match3Game& game, Slot& originSlot, float delayTime);
};

// A disco ball with another powerup. Every piece of the most frequent colour becomes such a powerup during
// the preview. The move then sets them off.
class DiscoChipCombineWithPowerupAffector final : public DiscoAffectorBase {
 public:
  DiscoChipCombineWithPowerupAffector(Match3Game& game, Slot& originSlot, Slot& powerupSlot);

  bool canFinish() const override;
  void AddToInputAffectorExport(InputAffectorExport& record) override;
  void Cancel() override;

 private:
  const ChipType bombType_;

  void OnBoltArrived(BoltSlot& at) override;
  DiscoPowerupBlast::Params BlastParams() const;
  bool ShouldReplace(const BoltSlot& at) const { return at.slot != otherSlot && at.slot != &originSlot; }
};

}  // namespace QvMatch3
