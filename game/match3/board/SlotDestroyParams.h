// State passed along a chain of destroys: what caused it, and how the slots that it hit reacted. Board
// actions keep using the record long after the call that hit the slots, so it is created in the board's
// arena.
#pragma once

#include <vector>

#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/IntVector2.h"

namespace QvMatch3 {

class Chip;
class Slot;
struct SwapParams;  // the player's move, shared by the input and the swap action

struct SlotDestroyParams {
  bool isFromTap = false;
  bool isFromSwap = false;
  SwapParams* swapParams = nullptr;

  // A match, or the effect of a powerup.
  std::vector<Slot*> matchIsland;  // the slots of the match
  bool isCreatingPowerupFromThisMatch = false;
  bool isHitByBomb = false;
  ChipType bombType = ChipType::Chip;           // which powerup
  bool isBombAllowingNeighbourDestroy = false;  // neighbours react as they do to a match
  float activationDelay = 0;                    // of powerups that are hit
  bool isExplosion = false;                     // pieces are thrown away from the centre
  IntVector2 explosionCentre;
  bool isHavingCarpet = false;  // every slot that is hit gets carpet

  // How the slots reacted.
  bool isNeigbourDestroySuspended = false;
  std::vector<Slot*> slotsWithSuspendCheckNeighbor;
  bool isRocketStopped = false;
  int goalsCollected = 0;
  std::vector<Chip*> chipsAvailableForPowerupCreateAnimation;  // these fly into the new powerup

  // For the slot that is being hit. They are 0 before and after each slot.
  int chipBlockersDestroyed = 0;
  int chipsDestroyed = 0;
  int scoreAdded = 0;

  bool isFromSwapOrTap() const { return isFromTap || isFromSwap; }

  // Whether this is the effect of a powerup that doesn't hit the neighbours of its slots.
  bool isSparingNeighbours() const { return isHitByBomb && !isBombAllowingNeighbourDestroy; }

  void StartSlot() { chipBlockersDestroyed = chipsDestroyed = scoreAdded = 0; }
  void EndSlot() { StartSlot(); }

  void AddChipForPowerupCreateAnimation(Chip& chip) {
    chipsAvailableForPowerupCreateAnimation.push_back(&chip);
  }
  void AddSlotForSuspendedNeighbor(Slot& slot);
  bool IsNeigborDestraySuspended(const Slot& slot) const;
};

}  // namespace QvMatch3
