// The preview of a whole move while a finger is down. It consists of one preview for each piece that takes
// part, chosen by the types of the pieces. It decides how long the move must be shown before it is made. It
// passes what the previews have built on to the move, so that the effects continue from there.
#pragma once

#include <optional>

#include "game/match3/actions/SwapActions.h"
#include "game/match3/input/ChipAffectorBase.h"

namespace QvMatch3 {

class CompositeAffector {
 public:
  struct SwipedSlot {
    Slot* slot = nullptr;
    std::optional<IntVector2> cameFromPosition;  // of its piece, if two have changed places
    Chip* otherChipToMove = nullptr;             // this piece moved the other way, and matches nothing there
    std::vector<Slot*> matchingSlots;            // the match that includes this slot
    bool isCreatingPowerup = false;

    // For two powerups, or for a disco ball in `slot` and a coloured piece in mixSlot.
    Slot* mixSlot = nullptr;
    bool isDiscoCombine = false;

    bool isMatching() const { return matchingSlots.size() > 1; }
    void SetMatch(Island* island);  // null if there is no match
  };

  explicit CompositeAffector(Match3Game& game) : game_(game) {}

  void Init(std::vector<SwipedSlot> swipedSlots);
  void OnUpdate();  // once a frame
  void Clear();
  void Cancel();  // no move will be made

  // Whether the preview was shown for long enough. If the player is in a hurry, the minimum time
  // doesn't count.
  bool canFinish(bool isInHurry) const;
  bool wantsToEnd() const;  // the swap is made now, even if the finger stays down

  void ReleaseLocks();
  void ApplyLocks();

  void AddToSwitchSlotArguments(SwitchSlotsArguments& arguments);

 private:
  Match3Game& game_;
  std::vector<SwipedSlot> swipedSlots_;
  std::vector<std::unique_ptr<ChipAffectorBase>> chipAffectors_;
  float affectorDuration_ = 0;

  template <class Affector, class... Args>
  void Add(Args&&... args) {
    chipAffectors_.push_back(std::make_unique<Affector>(game_, std::forward<Args>(args)...));
  }
  void AddAffectorsFor(const SwipedSlot& swiped, const std::vector<Slot*>& ignoreSlots);
  void AddMix(const SwipedSlot& swiped);
  void AddPowerup(Slot& slot);
  float minAffectorDuration() const;
  float MinDurationOf(const SwipedSlot& swiped) const;
};

}  // namespace QvMatch3
