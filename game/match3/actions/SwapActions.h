// The player's swap: two pieces change places, which may cause a match or set off a powerup. Otherwise
// they change back.
#pragma once

#include "game/match3/actions/SteppedAction.h"
#include "game/match3/play/CombineType.h"
#include "game/match3/play/SwapRequest.h"

namespace QvMatch3 {

// The two pieces of a swap, sorted into powerups and coloured pieces.
struct PowerupList {
  std::vector<Chip*> powerupList;
  std::vector<Chip*> coloredChips;

  void Add(Chip* chip);

  int CountChipType(ChipType type) const;
  Chip* PowerupOfType(ChipType type) const;
  Chip* OtherPowerup(ChipType type) const;  // the first of another type

  bool isMixingPowerups() const { return powerupList.size() > 1; }
  bool isMixingDiscoBallWithColorElement() const {
    return CountChipType(ChipType::DiscoBall) == 1 && coloredChips.size() == 1;
  }
  bool isContainingSingleActivateablePowerup() const {
    return powerupList.size() == 1 && CountChipType(ChipType::DiscoBall) == 0;
  }
  bool isActivatingPowerup() const {
    return isMixingPowerups() || isMixingDiscoBallWithColorElement() ||
           isContainingSingleActivateablePowerup();
  }
};

class SwapToMatchAction final : public SteppedAction {
 public:
  struct Params {
    Slot* slot1 = nullptr;  // where the finger started
    Slot* slot2 = nullptr;
    SwitchSlotsArguments switchSlotsArgument;
  };

  const Params params;

  SwapToMatchAction(Match3Game& game, const Params& params);

 private:
  Slot& slot1_;
  Slot& slot2_;
  Lock& slotLock_;

  Steps Run() override;
  Steps DoSwapToMixPowerups(PowerupList powerups);

  // The animation. Each piece moves from where it is to the centre of a cell.
  Steps Move(Chip* chip1, IntVector2 to1, Chip* chip2, IntVector2 to2);
  Steps MoveOne(Chip* chip, IntVector2 to);
  void ComeToRest(const std::vector<Slot*>& slots);

  SwapParams& NewSwapParams() const;
  void StartMixedEffect(const PowerupList& powerups, bool hasCarpet, SwapParams& swapParams);
  void KeepWhereSeen();  // pieces that the preview has displaced
};

}  // namespace QvMatch3
