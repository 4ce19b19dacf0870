// Falling pickups that generators release during play. Each replaces one that the player has collected. The
// level lists a rule for each pickup, in the order of their release. A tag says which generators replace
// which pickups.
#pragma once

#include <vector>

#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class Chip;
class Slot;

class ExtraFallingChips {
 public:
  struct FallingChipCreation {
    const Slot* slot;
    int userMovesCount;
    int slotCreatedChipsNum;  // how many pieces the generator had made
    int chipTag;
  };

  ExtraFallingElements setup;
  std::vector<FallingChipCreation> createdList;
  std::vector<int> pickedUpList;  // their tags

  void Init(const ExtraFallingElements& setup) { this->setup = setup; }

  bool ShouldGenerateExtraFallingChip(const Slot& slot) const;
  void OnExtraFallingChipGenerated(const Slot& slot);
  void OnFallingElementPickup(const Chip& chip);

  int generatedFallingChips() const { return static_cast<int>(createdList.size()); }
  int GeneratedFallingChipsForTag(int tag) const;
  int PickedUpChipsForTag(int tag) const;
  int LastSlotCreatedChipsNum(const Slot& slot) const;  // when the slot last released a pickup; -1 if never
};

}  // namespace QvMatch3
