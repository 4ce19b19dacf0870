// A match before it goes: its pieces swell, and lightning joins them where a powerup comes of it. Under a
// finger, where the pieces have just changed places, it also shows them on their way.
#pragma once

#include <optional>

#include "game/match3/input/ChipAffectorBase.h"

namespace QvMatch3 {

// Two pieces that have changed places already are still seen on their way.
class SwitchAnimation {
 public:
  SwitchAnimation() = default;  // of nothing
  SwitchAnimation(const Slot& slot, IntVector2 cameFrom, Chip* otherChip);

  explicit operator bool() const { return isSet_; }
  void Show(float progress) const;

 private:
  bool isSet_ = false;
  Chip* chip_ = nullptr;
  Chip* otherChip_ = nullptr;  // which goes the other way, unless it is shown elsewhere
  Vector3 from_{0}, to_{0};
};

class MatchChipAffector final : public ChipAffectorBase {
 public:
  struct InitArguments {
    std::optional<IntVector2> cameFromPosition;  // none for what matches by itself
    Chip* otherChipToMove = nullptr;
    Slot* originSlot = nullptr;
    bool isCreatingPowerup = false;
    std::vector<Slot*> matchingSlots;
    std::vector<Slot*> ignoreSlots;  // not hit as neighbours: they belong to the move
  };

  MatchChipAffector(Match3Game& game, const InitArguments& arguments);

  void Update() override;
  void Clear() override;
  void AddToInputAffectorExport(InputAffectorExport& record) override;
  void GiveLightingBoltsTo(std::vector<LightingBolt*>& list);

 private:
  const SwipeAffectorSettings& settings_;
  const InitArguments arguments_;
  const SwitchAnimation switch_;
  struct Lit {
    Chip* chip;
    float brightness;  // before
  };
  std::vector<Lit> chips_;  // that match; one may fall or be hit meanwhile
  std::vector<LightingBolt*> bolts_;
  float duration_ = 0;
  float angle_ = 0;

  void AddBolts();
  void ShowSwitch(float progress);
};

}  // namespace QvMatch3
