// What the board calls when something happens on it that is not its own business: goals, actions, points, new
// pieces, sounds and effects. The controller of the game implements it.
//
// Nothing here may draw from the board's random source but where it says so: a seeded game repeats only if
// every draw comes in its order.
#pragma once

#include "game/core/SFXType.h"
#include "game/match3/board/ActionRequests.h"
#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/kinds/PositionType.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class BurriedElementBehaviour;
class CarpetSpreadBehaviour;
class Match3Board;
class MonsterElementBehaviour;

class Match3GameHost {
 public:
  Match3Board* board = nullptr;  // the one that is played

  virtual ~Match3GameHost() = default;

  // Goals.
  virtual void AddToGoalAtStart(const ChipTypeDef& what, int count) = 0;  // so many are there at the start
  virtual GoalBase* GetActiveGoal(const ChipTypeDef& what) = 0;  // the first unfinished one that counts it
  virtual void OnPickupGoal(GoalBase* goal, SlotDestroyParams* destroyParams) = 0;  // one was collected
  virtual void OnUserMadeMove() = 0;

  // Points. Each decides for itself whether the destroy is worth any.
  virtual void CollectPointsOnSlotDestroy(Slot& slot, SlotDestroyParams& destroyParams) = 0;
  virtual void CollectPointsOnChipDestroy(Chip& chip, SlotDestroyParams& destroyParams) = 0;
  virtual void CollectPointsOnBlockerDestroy(Slot& slot, SlotDestroyParams& destroyParams) = 0;

  virtual void Run(const ActionRequest& request) = 0;

  // New pieces, with their visuals. Each is in the slot when the call returns.
  virtual Chip* CreateChipInSlot(Slot& slot, ChipType chipType, ItemColor itemColor) = 0;
  virtual Chip* CreatePowerupInSlot(Slot& slot, ChipType chipType) = 0;
  virtual Chip* CreateCharacterInSlot(Slot& slot, ChipType chipType, int itemLevel) = 0;
  virtual Chip* CreateFallingElement(Slot& slot, ChipType chipType) = 0;
  virtual void AddIceToSlot(Slot& slot, int iceLevel) = 0;
  virtual void AddBubblesToSlot(Slot& slot) = 0;
  virtual void AddBurriedElementSlot(Slot* slot, const LevelDefinition::BurriedElement& element) = 0;

  // Visuals of what lies on several slots; none on a board without visuals.
  virtual MonsterElementBehaviour* CreateMonsterElementBehaviour() = 0;
  virtual CarpetSpreadBehaviour* CreateCarpetSpread() = 0;
  virtual BurriedElementBehaviour* CreateBurriedElement() = 0;

  // Whether a generator should avoid making a match, and whether as strictly as it can. The first may draw
  // from the board's random source, and is asked first.
  virtual bool IsPreventAutomatedMachesIfPossible() = 0;
  virtual bool strictAsPossibleToprevent() const = 0;

  // What others know of the board.
  virtual bool IsInMatch(IntVector2 position) const = 0;  // of the last search for matches
  virtual bool isInputActive() const = 0;                 // the player is touching the board
  virtual ItemColor BestItemColorForDiscoBomb(bool replaceWithBombs) = 0;
  virtual Slot* GetSlotThatCanBeReplacedWithPowerup(ChipType powerup) = 0;  // draws from the board's source

  // Sounds and effects; nothing happens on a board without them.
  virtual void Play(SFXType sound, int variationIndex = 0) = 0;
  virtual void CreateParticles(Vector3 localPosition, const ParticlesKind& kind) = 0;
  virtual void CreateParticlesWorld(Vector3 worldPosition, const ParticlesKind& kind) = 0;
};

}  // namespace QvMatch3
