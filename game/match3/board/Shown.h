// How one thing of a board stands: where, how large, how turned, in which light. Everything that can be seen
// has such a record, on a slot or in flight. Rules and actions write it and never ask whether anybody looks,
// and nothing that happens on the board follows from it; the drawing walks the records once a frame.
//
// Place and scale are made of parts with an owner each: what one writes stays when another writes its own.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/base/Maths.h"
#include "game/Engine.h"
#include "game/match3/kinds/PieceLook.h"
#include "game/match3/tuning/SpriteSortingSettings.h"

namespace QvMatch3 {

class CollectItemsGoal;
class SlotComponent;

struct Shown {
  int64_t number = 0;  // never used twice on a board; 0 while there is nothing to see
  PieceLook look;
  const SlotComponent* component = nullptr;  // whose layers and counts it shows; none for what only flies
  int count = 0;                             // the number that it shows: of points

  Vector3 localPosition{0};  // in the board's space, in cells
  Vector3 slotOffsetPosition{0};
  Vector3 localOffsetPosition{0};                // of a hop or a shake
  Vector3 localPotentialMatchOffsetPosition{0};  // of a hint

  Vector3 localScale{1};
  Vector3 showMatchActionLocalScale{1};  // of a hint or a hop
  Vector3 slotLocalScale{1};
  Vector3 wobbleLocalScale{1};
  std::optional<Vector3> scalerScale;  // in place of the product of all these
  float height = 0;                    // above the board: at 1 its shadow falls twice as far

  float localRotationOffset = 0;  // degrees
  Color color;
  float alpha = 1;
  float brightness = 1;
  std::optional<SpriteSortingSettings> sorting;  // that of its template without

  // On its way through a pipe: the middle of the cell where it goes in or comes out. It is not seen beyond.
  std::optional<Vector3> pipeCell;

  // Where it flies to outside the board. Only the drawing knows that place: the closer to 1 towardsTarget is,
  // the closer it shows the thing there, instead of at the place above the board that the rules count with.
  enum class Target { None, Goal, Moves, Coins };
  Target target = Target::None;
  const CollectItemsGoal* goal = nullptr;
  float towardsTarget = 0;

  bool isVanishing = false;       // in the way that its template has for that
  const Shown* parent = nullptr;  // which it hangs on: a flower on its piece
  bool hasBounce = true;          // a soft body trails behind it
  int resets = 0;                 // how often it was put elsewhere at once, which a soft body must not feel

  Vector3 offset() const {
    return slotOffsetPosition + localOffsetPosition + localPotentialMatchOffsetPosition;
  }
  Vector3 totalLocalScale() const {
    return scalerScale.value_or(localScale * showMatchActionLocalScale * slotLocalScale * wobbleLocalScale);
  }

  void PutAt(Vector3 position) {  // at once, without a way there
    localPosition = position;
    ++resets;
  }
};

// All that can be seen of one board.
class ShownList {
 public:
  void Add(Shown& shown) {
    if (shown.number) return;
    shown.number = ++lastNumber_;
    list_.push_back(&shown);
  }
  void Remove(Shown& shown) {
    if (!shown.number) return;
    shown.number = 0;
    std::erase(list_, &shown);
  }

  const std::vector<Shown*>& All() const { return list_; }  // in the order in which they came

 private:
  std::vector<Shown*> list_;
  int64_t lastNumber_ = 0;
};

}  // namespace QvMatch3
