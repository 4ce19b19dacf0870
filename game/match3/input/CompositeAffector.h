// What the board shows of a move while a finger is down: one preview for each piece that it concerns, chosen
// by what the pieces are. It decides how long the move has to be seen before it is made, and hands over to it
// what the previews have built, so that the effects go on from there.
#pragma once

#include <optional>

#include "game/match3/actions/SwapActions.h"
#include "game/match3/input/ChipAffectorBase.h"

namespace QvMatch3 {

class CompositeAffector {
 public:
  struct SwipedSlot {
    Slot* slot = nullptr;
    std::optional<IntVector2> cameFromPosition;  // of its piece, when two have changed places
    Chip* otherChipToMove = nullptr;             // which went the other way, and matches nothing there
    std::vector<Slot*> matchingSlots;            // with it
    bool isCreatingPowerup = false;

    // Two powerups, or a disco ball in slot with a piece that has a colour.
    Slot* mixSlot = nullptr;
    bool isDiscoCombine = false;

    bool isMatching() const { return matchingSlots.size() > 1; }
    void SetMatch(Island* island);  // none is no match
  };

  explicit CompositeAffector(Match3Game& game) : game_(game) {}

  void Init(std::vector<SwipedSlot> swipedSlots);
  void OnUpdate();  // once a frame
  void Clear();
  void Cancel();  // there will be no move

  // It has been seen for long enough; who is in a hurry has seen enough as soon as the move can be made.
  bool canFinish(bool isInHurry) const;
  bool wantsToEnd() const;  // the swap is made, also if the finger stays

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
