// A piece that falls: a plain coloured piece, a powerup or a pickup. Matching and goals read its kind and
// colour. When its slot is hit, a plain piece leaves the board, a powerup fires, and a pickup loses a layer.
// Board actions animate all of this.
#pragma once

#include <optional>

#include "game/match3/board/SlotComponent.h"
#include "game/match3/pieces/ChipJumpBehaviour.h"
#include "game/match3/pieces/PieceMotion.h"
#include "game/match3/pieces/WobbleAnimation.h"

namespace QvMatch3 {

class CollectItemsGoal;
class Match3Settings;
class MonsterElementPieces;

class Chip final : public SlotComponent {
 public:
  ChipType chipType = ChipType::Chip;
  ItemColor itemColor = ItemColor::Red;
  int itemLevel = 0;  // for a pickup, hits left minus 1; for a more-moves piece, its moves minus 1
  int chipTag = 0;    // for a falling pickup: which generators may replace it
  int carriesCoins = 0;

  bool hasGrowingElement = false;  // it carries a flower
  Shown* growingElementGraphics = nullptr;

  PieceMotion motion;
  std::optional<ChipJumpBehaviour> jumpBehaviour;
  WobbleAnimation wobbleAnimation;

  Chip() : SlotComponent(Kind::Chip) {}

  void Init(const Match3Settings& tuning, ChipType chipType, ItemColor itemColor);

  // Its kind.

  bool isPowerup() const { return IsPowerup(chipType); }
  bool isRocket() const { return IsRocket(chipType); }
  bool canBeTappedToActivate() const { return isPowerup() && chipType != ChipType::DiscoBall; }
  bool isPickupElement() const { return IsPickup(chipType); }
  bool canFormColorMatches() const { return CanFormColorMatches(chipType); }
  bool isStoppingRocket() const { return chipType == ChipType::CookiePickup; }
  bool isFallingPickupElement() const { return chipType == ChipType::FallingGingerbreadMan; }
  int moreMovesCount() const { return chipType == ChipType::MoreMovesChip ? itemLevel + 1 : 0; }
  bool canBeDestroyed() const;

  // Goals.

  ChipTypeDef goalKey() const { return ChipTypeDef::Create(chipType, itemColor); }
  ChipTypeDef flowerKey() const { return {ChipType::GrowingElementPiece, itemColor}; }  // of its flower
  MonsterElementPieces* pieceThatWillBeFedThisPiece() const;
  bool isPartOfActiveGoal() const;

  void AttachGrowingElement(Shown& graphics);
  void DestroyGrowingElement();

  void DestroyBomb(SlotDestroyParams& destroyParams);  // fires the powerup
  // Lets a powerup that has already left its slot go on falling there, while it waits to fire.
  void Arrive(float deltaTime);
  void RemoveFromGameWithPickupGoal(SlotDestroyParams* destroyParams);

  // Answers for its slot.

  int sortingOrder() const override { return 10; }
  int64_t lastMoveFrameIndex() const override { return motion.lastMoveFrameIndex(); }
  float lastMoveTime() const override { return motion.lastMoveTime(); }
  bool isSlotSwapSuspended() const override { return motion.isActive(); }
  bool isSlotMatchingSuspended() const override { return motion.isActive(); }
  bool isSlotGravitySuspended() const override { return motion.isActive(); }
  bool isPlaceBubbleSuspended() const override { return chipType > ChipType::Bomb; }
  bool isMoving() const override { return motion.isActive(); }
  bool isMoveByConveyorSuspended() const override { return motion.isActive(); }
  bool canReactWithBomb() const override { return true; }
  bool isAttachGrowingElementSuspended() const override {
    return chipType != ChipType::Chip || hasGrowingElement;
  }
  bool isMovingWithConveyor() const override { return true; }
  bool isMovedByGravity() const override { return true; }
  bool isDestroyedByMatchingNextTo() const override { return isPickupElement(); }
  bool isPreventingOtherChipsToFallIntoSlot() const override { return true; }
  bool isPreventingReplaceByOtherChips() const override { return chipType != ChipType::Chip; }
  bool canBeHammered() const override { return canBeDestroyed(); }

  void AddToGoalsAtStart(Match3Game& game) override;
  SlotDestroyResolution OnDestroyNeighbourSlotComponent(Slot& slotBeingDestroyed,
                                                        SlotDestroyParams&) override;
  SlotDestroyResolution OnDestroySlotComponent(SlotDestroyParams&) override;
  bool IsCompatibleWithPickupGoal(const ChipTypeDef& what) const override;
  void Wobble(const WobbleSettings* settings) override;
  void OnUpdate(float deltaTime) override;
  void OnMovedBySlotGravity(Slot& fromSlot, Slot& toSlot, const MoveContentsToSlotParams&) override;
  void OnCreatedBySlot(Slot& toSlot) override;
  void OnRemovedFromGame() override { DestroyGrowingElement(); }
  int shownLayer() const override { return itemLevel; }

 private:
  void Vanish(SlotDestroyParams& destroyParams);
  void Fire(SlotDestroyParams& destroyParams);
  void LoseLevel(SlotDestroyParams& destroyParams);
  void FlyTo(CollectItemsGoal* goal, MonsterElementPieces* monster, const SlotDestroyParams& destroyParams);

  void UpdateShown(float deltaTime);
  void LeaveAtExit();
};

}  // namespace QvMatch3
