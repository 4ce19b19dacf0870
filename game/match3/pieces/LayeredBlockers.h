// Blockers that are broken hit by hit: ice, rocks, snow, colour slates, baskets, nets, boxes, chains,
// bubbles.
//
// Each hit removes one layer, and the last hit removes the blocker. The kinds differ in their rules and
// in a few values, which LayeredBlockers.cpp lists side by side. The classes here contain only what
// goes beyond that.
//
// A blocker over a piece takes the hits in its place. It absorbs taps, which are meant for the piece. It also
// protects the piece from matches beside it, unless it reacts to them itself.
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
  void OnAddedToSlot(Slot&) override { OnUpdate(0); }  // so that it is shown before the first step
};

// Only powerups break it, except for the last layer.
class RockBlocker final : public LayeredBlocker {
 public:
  const bool cancelsSnow;  // a move that hits it makes no new bubble grow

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

  void Wobble(const WobbleSettings*) override {}  // it is drawn as one cover with the snow around it
};

// Lies under the pieces. If nothing is buried below it, one hit is enough.
class SlotColorSlate final : public LayeredBlocker {
 public:
  const std::string_view spriteName;  // picture that the level chose; empty for the usual one

  explicit SlotColorSlate(int level, std::string_view spriteName = {})
      : LayeredBlocker(slate, level), spriteName(spriteName) {}

  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
};

// Falls with the piece in it. An empty basket holds a MovingElement instead.
class BasketBlocker final : public LayeredBlocker {
 public:
  explicit BasketBlocker(int level) : LayeredBlocker(basket, level) {}

  bool isMovingElementRequired() const override { return true; }
  void OnSlotComponentMadeAStartMove(const SlotStartMoveParams& moveParams) override;
  void OnUpdate(float deltaTime) override;
};

// Holds a piece, or takes its place.
class NetMatchOrDestroyNextToLock final : public LayeredBlocker {
 public:
  enum class Type { Net, Box, Chain };

  const Type type;

  NetMatchOrDestroyNextToLock(Type type, int level);
};

// A bubble. BubblesBoardComponent.h explains how they spread.
class BubblesPieceBlocker final : public LayeredBlocker {
 public:
  BubblesPieceBlocker() : LayeredBlocker(bubble, 1) {}

  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  void OnRemovedFromSlot(Slot& slot) override;
};

}  // namespace QvMatch3
