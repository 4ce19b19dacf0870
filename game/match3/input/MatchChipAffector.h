// The preview of a match. Its pieces swell, and lightning may join them. If the player has just swapped two
// pieces, it also shows them moving.
#pragma once

#include <optional>

#include "game/match3/input/ChipAffectorBase.h"

namespace QvMatch3 {

// Shows two pieces moving that have already changed places on the board.
class SwitchAnimation {
 public:
  SwitchAnimation() = default;  // shows nothing
  SwitchAnimation(const Slot& slot, IntVector2 cameFrom, Chip* otherChip);

  explicit operator bool() const { return isSet_; }
  void Show(float progress) const;

 private:
  bool isSet_ = false;
  Chip* chip_ = nullptr;
  Chip* otherChip_ = nullptr;  // moves the other way; null if it is shown elsewhere
  Vector3 from_{0}, to_{0};
};

class MatchChipAffector final : public ChipAffectorBase {
 public:
  struct InitArguments {
    std::optional<IntVector2> cameFromPosition;  // empty for a match without a swap
    Chip* otherChipToMove = nullptr;
    Slot* originSlot = nullptr;
    bool isCreatingPowerup = false;
    std::vector<Slot*> matchingSlots;
    std::vector<Slot*> ignoreSlots;  // part of the move, so not hit as neighbours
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
    float brightness;  // before the preview
  };
  std::vector<Lit> chips_;  // the pieces of the match; one may fall or be hit meanwhile
  std::vector<LightingBolt*> bolts_;
  float duration_ = 0;
  float angle_ = 0;

  void AddBolts();
  void ShowSwitch(float progress);
};

}  // namespace QvMatch3
