// Blockers that are broken hit by hit: ice, rocks, snow, colour slates, baskets, nets, boxes, chains,
// bubbles.
//
// A hit takes off one layer, the last one takes the blocker away. They differ in their rules and in a few
// values, which stand side by side in the source file; the classes here say only what goes beyond that.
//
// A blocker that lies over a piece takes the hits in its place. It swallows taps, which are meant for the
// piece, and keeps off what reaches it from beside, unless it reacts to that itself.
#pragma once

#include <string_view>

#include "game/match3/kinds/PositionType.h"
#include "game/match3/pieces/Blocker.h"

namespace QvMatch3 {

class Chip;

class LayeredBlocker : public Blocker {
 public:
  int level;  // layers left

  int blockerLevel() const override { return level; }
  bool canBeHammered() const override { return true; }
  int shownLayer() const override { return level - 1; }
  void AddToGoalsAtStart(Match3Game& game) override;
  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const override;
  void OnSlotComponentMadeATransformChange(SlotComponent& changed) override;
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;

 protected:
  struct Kind;

  LayeredBlocker(const Kind& kind, int level);

  SlotDestroyResolution LoseLayer(SlotDestroyParams& destroyParams);
  void ShowWhere(const SlotComponent* piece);

  static const Kind ice, rock, snow, slate, basket, net, box, chain, bubble;

 private:
  const Kind& kind_;

  ChipTypeDef GoalKey() const;
  ParticlesKind Effect() const;
  void CountForGoal(SlotDestroyParams& destroyParams);
};

// Freezes a piece, which can still match and fall.
class IceBlocker final : public LayeredBlocker {
 public:
  explicit IceBlocker(int level) : LayeredBlocker(ice, level) {}

  void OnUpdate(float deltaTime) override;
  void OnAddedToSlot(Slot&) override { OnUpdate(0); }  // to be seen before the first step
};

// Only powerups break it, but for the last layer.
class RockBlocker final : public LayeredBlocker {
 public:
  const bool cancelsSnow;  // it keeps bubbles from growing after the move that hits it

  RockBlocker(int itemLevel, bool cancelsSnow)
      : LayeredBlocker(rock, itemLevel + 1), cancelsSnow(cancelsSnow) {}

  int sortingOrder() const override { return cancelsSnow ? 200 : 10; }
  bool canBeHammered() const override { return level == 1 || cancelsSnow; }
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnRemovedFromSlot(Slot& slot) override;
};

class SnowCover final : public LayeredBlocker {
 public:
  SnowCover() : LayeredBlocker(snow, 1) {}

  void Wobble(const WobbleSettings*) override {}  // it is shown as one cover with the snow around it
};

// Lies under the pieces. Where nothing is buried below it, one hit is enough.
class SlotColorSlate final : public LayeredBlocker {
 public:
  const std::string_view
      spriteName;  // the level's, of a picture that its template has; empty for the usual one

  explicit SlotColorSlate(int level, std::string_view spriteName = {})
      : LayeredBlocker(slate, level), spriteName(spriteName) {}

  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
};

// Falls with the piece in it. An empty one has a moving element in the place of the piece.
class BasketBlocker final : public LayeredBlocker {
 public:
  explicit BasketBlocker(int level) : LayeredBlocker(basket, level) {}

  bool isMovingElementRequired() const override { return true; }
  void OnSlotComponentMadeAStartMove(const SlotStartMoveParams& moveParams) override;
  void OnUpdate(float deltaTime) override;
};

// Holds a piece, or fills the place of one.
class NetMatchOrDestroyNextToLock final : public LayeredBlocker {
 public:
  enum class Type { Net, Box, Chain };

  const Type type;

  NetMatchOrDestroyNextToLock(Type type, int level);
};

// One of those that spread (BubblesBoardComponent.h).
class BubblesPieceBlocker final : public LayeredBlocker {
 public:
  BubblesPieceBlocker() : LayeredBlocker(bubble, 1) {}

  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnRemovedFromSlot(Slot& slot) override;
};

}  // namespace QvMatch3
