// The goals of one board: what has to be collected, how much has been collected, and how much destroying each
// slot would help.
#pragma once

#include <deque>
#include <vector>

#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/play/ActionScore.h"

namespace QvMatch3 {

class Match3Game;
class Match3Goals;
class Slot;

// How many things of one kind there were at the start, and how many have been collected since.
struct ChipTypeCounter {
  ChipTypeDef chipTypeDef;
  int count = 0;
  int countAtStart = 0;
};

class CollectItemsGoal {
 public:
  GoalConfig config;

  CollectItemsGoal(const GoalConfig& config, Match3Goals& goals) : config(config), goals_(&goals) {}

  ChipTypeDef chipTypeDef() const { return ChipTypeDef::Create(config.chipType, config.itemColor); }
  int CountAtStart() const;
  int RemainingCount() const;
  bool IsComplete() const { return RemainingCount() <= 0; }
  bool IsPartOfGoal(const ChipTypeDef& what) const { return chipTypeDef().IsEqual(what); }
  int ScoreForSlot(const Slot& slot) const;  // for destroying what lies there

 private:
  Match3Goals* goals_;
};

class Match3Goals {
 public:
  // What destroying one slot would achieve.
  struct SlotData {
    Slot* slot = nullptr;
    int score = 0;  // above 0 if it helps a goal
    int carpetScore = 0;
    int blockingLevel = 0;
    int fallingPickupScore = 0;
    int chipScore = 0;  // the part of score that belongs to the plain piece

    bool IsDestroyable() const;  // considers the hits that are already on their way
  };

  std::deque<CollectItemsGoal> goals;  // in the level's order; actions keep pointers to them
  GoalsDefinition goalsDefinition;

  void Init(const LevelDefinition& level, Match3Game& game);  // after the whole board is built

  // Goals.

  ChipTypeCounter& GetChipTypeCounter(const ChipTypeDef& what);  // created if missing
  void OnPickupGoal(const CollectItemsGoal* goal);
  CollectItemsGoal* GetActiveGoal(const ChipTypeDef& what);
  bool isAllGoalsComplete() const;
  int TotalMovesCount() const { return goalsDefinition.movesCount; }

  // Scores (GoalScores.cpp), as FillSlotData last computed them.

  void FillSlotData(Match3Game& game);
  ActionScore ActionScoreForDestroyingSlot(Slot* slot, bool isHavingCarpet, bool includeNeighbours) const;
  ActionScore ActionScoreForDestroyingSwitchingSlots(Slot* exchangeSlot, Slot* slotToSwipe,
                                                     bool isHavingCarpet, bool includeNeighbours) const;
  bool IsDestroyingSlotCompleatingAGoal(Slot* slot, bool includeNeighbours) const;

  ActionScore FreshActionScoreForDestroyingSlot(const Slot& slot) const;  // doesn't need FillSlotData

  // The best targets for a missile, all equally good. The next call reuses the list.
  const std::vector<Slot*>& BestSlotsForSeekingMissle(Match3Game& game, Slot& originSlot);
  const std::vector<Slot*>& BestSlotsForSeekingMissleWithChip(Match3Game& game, Slot& originSlot,
                                                              ChipType otherChipType);

 private:
  std::deque<ChipTypeCounter> chipTypeCounters_;
  std::vector<SlotData> slotData_;  // by cell
  std::vector<Slot*> bestSlotsForSeekingMissle_;

  const SlotData* DataOf(const Slot* slot) const;  // null before the first FillSlotData
  void AddWayOfFallingPickup(const Slot& pickup);
  ActionScore ScoreOfNeighbours(Slot& slot) const;  // of those that react to a match beside them
  template <class Value>
  const std::vector<Slot*>& BestSlots(Value value);
  const std::vector<Slot*>& BestBlockers();
};

}  // namespace QvMatch3
