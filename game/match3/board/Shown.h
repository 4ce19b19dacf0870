// How one thing on a board is shown: its place, size, rotation and light. Everything visible has such a
// record, whether it lies on a slot or flies. Rules and actions write the record, and rendering reads all
// records once a frame. The course of the game never depends on them.
//
// Place and scale are each combined from several parts. Every part has one owner, so writing one leaves the
// others as they are.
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
  int64_t number = 0;  // unique on its board; 0 while nothing is to be seen
  PieceLook look;
  const SlotComponent* component = nullptr;  // source of its layers and counts; null if it only flies
  int count = 0;                             // the number shown, for points

  Vector3 localPosition{0};  // in the board's space, in cells
  Vector3 slotOffsetPosition{0};
  Vector3 localOffsetPosition{0};                // of a hop or a shake
  Vector3 localPotentialMatchOffsetPosition{0};  // of a hint

  Vector3 localScale{1};
  Vector3 showMatchActionLocalScale{1};  // of a hint or a hop
  Vector3 slotLocalScale{1};
  Vector3 wobbleLocalScale{1};
  std::optional<Vector3> scalerScale;  // replaces the product of all these
  float height = 0;                    // above the board: at 1 its shadow falls twice as far

  float localRotationOffset = 0;  // degrees
  Color color;
  float alpha = 1;
  float brightness = 1;
  std::optional<SpriteSortingSettings> sorting;  // if not set, its template's

  // Hides what is still inside a generator or a pipe, even after a hit there: the centre of the cell at its
  // opening, and of the neighbouring place where nothing of the thing is seen.
  struct Mouth {
    Vector3 cell, outside;
  };
  std::optional<Mouth> mouth;

  // Its destination outside the board. Only rendering knows where that is: as towardsTarget goes from 0 to 1,
  // rendering moves the thing from the place that the rules gave it to its destination.
  enum class Target { None, Goal, Moves, Coins };
  Target target = Target::None;
  const CollectItemsGoal* goal = nullptr;
  float towardsTarget = 0;

  bool isVanishing = false;       // plays the vanishing animation of its template
  const Shown* parent = nullptr;  // what it is attached to, as a flower is to its piece
  bool hasBounce = true;          // a soft body trails behind it
  int resets = 0;                 // how often PutAt moved it; a soft body doesn't react to that

  Vector3 offset() const {
    return slotOffsetPosition + localOffsetPosition + localPotentialMatchOffsetPosition;
  }
  Vector3 totalLocalScale() const {
    return scalerScale.value_or(localScale * showMatchActionLocalScale * slotLocalScale * wobbleLocalScale);
  }

  void PutAt(Vector3 position) {  // jumps there
    localPosition = position;
    ++resets;
  }
};

// Everything visible on one board.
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

  const std::vector<Shown*>& All() const { return list_; }  // in the order in which they were added

 private:
  std::vector<Shown*> list_;
  int64_t lastNumber_ = 0;
};

}  // namespace QvMatch3
