// The board actions that pieces and blockers ask for when something happens to them: each record says what
// the action is to work on. The host makes the action, adds it to the board's queue, and has it run for the
// first time before the request returns.
#pragma once

#include <variant>
#include <vector>

#include "engine/base/Maths.h"
#include "game/Engine.h"
#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

class BurriedElementPiece;
class Chip;
class GoalBase;
class GrowingElementChip;
class MonsterElementPieces;
class Slot;
class SlotBurriedElement;
class SlotComponent;
class TransformBehaviour;
struct SlotDestroyParams;
struct SwapParams;

// Takes the piece off its slot, flies it to its goal or into a monster, and counts it there.
struct CollectGoalParams {
  GoalBase* goal = nullptr;  // none for what only feeds a monster or carries moves
  MonsterElementPieces* monsterToFeed = nullptr;
  Chip* chip = nullptr;
  TransformBehaviour* moveTransform = nullptr;  // flies in place of the piece
  Slot* chipSlot = nullptr;
  std::vector<Slot*> otherAffectedSlots;  // held for a moment, as chipSlot is

  bool isExplosion = false;
  bool isMagicHat = false;
  IntVector2 explosionCentre;  // it is pushed away from there
  SlotDestroyParams* destroyParams = nullptr;

  float delay = 0;
  bool skipScale = false;
  bool smallScale = false;
  int collectMoreMovesCount = 0;
};

struct CollectCoinParams {
  Slot* chipSlot = nullptr;
  float delay = 0;
};

struct CollectBurriedElementParams {
  GoalBase* goal = nullptr;
  BurriedElementPiece* burriedElement = nullptr;  // one of these two
  SlotBurriedElement* slotBurriedElement = nullptr;
  SlotDestroyParams* destroyParams = nullptr;
  Slot* slotToLock = nullptr;
  IntVector2 explosionCentre;
};

// The ways in which a piece that has left its slot vanishes.
struct DestroyChipParams {
  Chip* chip = nullptr;
  Slot* slot = nullptr;
  SlotDestroyParams* destroyParams = nullptr;
};
struct DestroyChipExplosionParams {
  Chip* chip = nullptr;
  Slot* slot = nullptr;
  IntVector2 bombOriginPostion;
  SlotDestroyParams* destroyParams = nullptr;
};
struct DestroyFromGravityParams {
  Chip* chip = nullptr;
  Slot* slot = nullptr;
};
struct DestroyBoxParams {
  SlotComponent* chip = nullptr;
  Slot* slot = nullptr;
};

// Holds a powerup that was hit, then calls its DestroyBomb.
struct DestroyAfterParams {
  SlotDestroyParams* destroyParams = nullptr;
  Slot* slot = nullptr;
  Chip* chip = nullptr;
  float delay = 0;
};

struct ExplosionParams {
  Chip* bombChip = nullptr;
  IntVector2 position;
  int radius = 0;
  bool isHavingCarpet = false;
  bool isUsingBombAreaOfEffect = false;
};

struct FlyLineRocketParams {
  Chip* bombChip = nullptr;
  IntVector2 position;
  ChipType rocketType = ChipType::HorizontalRocket;
  bool prelock = false;
  bool canUseScale = false;
  bool isHavingCarpet = false;
  bool isInstant = false;
  SwapParams* swapParams = nullptr;
};

// Hits every slot of the colour that a disco ball may take.
struct DiscoBallDestroyInstantParams {
  Slot* originSlot = nullptr;
  Chip* originBomb = nullptr;
  ItemColor itemColor = ItemColor::Red;
  bool replaceWithBombs = false;
};

struct SeekingMissileParams {
  Slot* startSlot = nullptr;
  bool isHavingCarpet = false;
  bool doCrossExplosion = false;
};

// Carries a powerup to a slot and puts it there in place of the piece.
struct AnimateCarryPieceParams {
  ChipType chipType = ChipType::Bomb;
  IntVector2 originPosition;
  Slot* destinationSlot = nullptr;
};

// Flies a flower to a piece, which then carries it.
struct AnimateGrowingElementOnChipParams {
  ItemColor itemColor = ItemColor::Red;
  Vector3 worldPositionStart{0};
  Chip* chipToConnectTo = nullptr;
  Slot* destinationSlot = nullptr;  // none: it asks growingElement for one when it sets off
  bool forceConvertChip = false;
  GrowingElementChip* growingElement = nullptr;
};

using ActionRequest =
    std::variant<CollectGoalParams, CollectCoinParams, CollectBurriedElementParams, DestroyChipParams,
                 DestroyChipExplosionParams, DestroyFromGravityParams, DestroyBoxParams, DestroyAfterParams,
                 ExplosionParams, FlyLineRocketParams, DiscoBallDestroyInstantParams, SeekingMissileParams,
                 AnimateCarryPieceParams, AnimateGrowingElementOnChipParams>;

}  // namespace QvMatch3
