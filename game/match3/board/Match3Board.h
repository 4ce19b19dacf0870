// The state of one board: its slots, what acts on the board as a whole, its queues of actions, its random
// sources, and the counters and flags of the running game. The controller of the game builds it, fills it and
// steps it; time is what a step is told, and nothing here knows a clock, a window or a sound.
#pragma once

#include <memory>
#include <vector>

#include "game/match3/board/ActionManager.h"
#include "game/match3/board/BoardArena.h"
#include "game/match3/board/BoardComponent.h"
#include "game/match3/board/ExtraFallingChips.h"
#include "game/match3/board/LightingBolt.h"
#include "game/match3/board/RandomProvider.h"
#include "game/match3/board/Shown.h"
#include "game/match3/board/Slot.h"
#include "game/match3/levels/LevelDefinition.h"
#include "game/match3/play/FindMatches.h"
#include "game/match3/play/GameStats.h"
#include "game/match3/play/PopulateBoard.h"
#include "game/match3/play/PotentialMatches.h"
#include "game/match3/play/PowerupActivations.h"
#include "game/match3/play/PowerupCombines.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

class BubblesBoardComponent;
class BurriedElements;
class CarpetSpread;
class MonsterElements;

class Match3Board {
 public:
  // How many matches the current move of the player has made.
  struct MatchesInBoard {
    int currentMove = 0;
    int matchesCount = 0;

    void AddMatch(int currentMoveIndex);
  };

  // Counts events for 15 s after a move of the player.
  struct TimedCounter {
    static constexpr float duration = 15;

    float timeLeft = 0;
    int eventCount = 0;

    void OnUserMadeMove() { *this = {duration, 0}; }
    void Update(float deltaTime);
  };

  // A piece as the dice gave it.
  struct ChipCreateParams {
    ChipType chipType = ChipType::Unknown;
    ItemColor itemColor = ItemColor::Unknown;
    bool hasIce = false;
    int iceLevel = 0;
  };

  const Match3Settings& tuning;

  BoardArena arena;  // of everything that lives on this board
  ShownList shown;   // all that can be seen of it
  std::vector<LightingBolt*> bolts;

  // The cells.
  IntVector2 size;
  Vector2 slotPhysicalSize{1, 1};            // of a cell, in the board's space
  std::vector<Slot*> slots;                  // row by row from the bottom; none where there is a hole
  std::vector<Slot*> sortedSlotsUpdateList;  // all slots, those at the end of the flow first
  uint32_t searches = 0;                     // for what can fall into a slot; each has a number

  // What lies on the board as a whole.
  std::vector<BoardComponent*> boardComponents;            // updated in this order
  BubblesBoardComponent* bubblesBoardComponent = nullptr;  // one of them
  BurriedElements* burriedElements;
  MonsterElements* monsterElements;
  CarpetSpread* carpet;

  // What matches, and which moves there are.
  PopulateBoard populateBoard;
  FindMatches findMatches;         // searched in every step
  FindMatches findMatchesOutside;  // by the player's swap
  PotentialMatches potentialMatches;
  PowerupActivations powerupActivations;
  PowerupCombines powerupCombines;
  GameStats gameStats;

  // Two random sources, both seeded with the game. What the board itself draws comes from the first, in its
  // order; hints, shakes and all else that the rules draw from the second, so that it disturbs nothing.
  std::unique_ptr<RandomProvider> randomProvider = std::make_unique<RandomProvider>();
  RandomProvider otherRandomProvider;

  // What generators make.
  LevelDefinition::ChipGenerationSettings generationSettings;
  std::vector<ItemColor> availableColors;  // of the level's plain pieces
  int colorsWithoutChoice = 0;             // pieces in a row that could have only one without a match
  ExtraFallingChips extraFallingChips;

  ActionManager actionManager;                // actions that change the board
  ActionManager nonChangeStateActionMenager;  // hints

  // Time.
  int64_t currentFrameIndex = 0;  // steps so far
  float currentTime = 0;          // seconds
  float currentDeltaTime = 0;     // of the current step
  float currentFrameTime = 0;     // of the frame that it belongs to

  // The player's moves and what they brought.
  int userMovesCount = 0;
  int lastSettledMove = 0;  // the last one after which the board came to rest
  float lastTimeWhenUserMadeMove = 0;
  int additionalMoves = 0;           // from offers and rewards
  int collectedAdditionalMoves = 0;  // from pieces
  bool hasMoreMoves = false;         // the level has such pieces
  int userScore = 0;
  int64_t currentCoins = 0;
  MatchesInBoard matchesInBoard;
  TimedCounter matchCounter;
  int currentMatchesCount = 0;  // found in the current step

  // The course of the game.
  bool isGameEnded = false;
  bool isEndConditionReached = false;  // won or lost, once the board has come to rest
  bool ignoreEndConditions = false;
  bool isBoardSettled = false;
  bool isShufflingBoard = false;
  bool isUpdateSuspended = false;
  bool isInteractionSuspended = false;
  bool isTutorialBetweenMoves = false;    // it stops the player, not the belts
  bool isPowerupSelectionActive = false;  // the player chooses a place for one
  int powerupAnimationsInProgress = 0;
  bool isGameSoundsSuspended = false;
  bool isAnyConveyorMoveSuspended = false;
  int moveCountWhenConveyorTookAction = 0;

  explicit Match3Board(const Match3Settings& tuning);
  Match3Board(const Match3Board&) = delete;

  // Building it: size, then the slots, then the links between them, then their order.

  void Init(IntVector2 size);
  void SetSlot(IntVector2 position, Slot* slot) { slots[static_cast<size_t>(Index(position))] = slot; }
  void SortSlots();  // fills sortedSlotsUpdateList, once portals and jumps are linked
  void Add(BoardComponent* component) { boardComponents.push_back(component); }

  // Cells.

  int Index(IntVector2 p) const { return p.x + p.y * size.x; }
  IntVector2 PositionFromIndex(int index) const { return {index % size.x, index / size.x}; }
  bool IsInBoard(IntVector2 p) const { return p.x >= 0 && p.y >= 0 && p.x < size.x && p.y < size.y; }
  bool IsOutOfBoard(IntVector2 p) const { return !IsInBoard(p); }
  int DistanceOutsideBoard(IntVector2 p) const;
  Slot* GetSlot(IntVector2 p) const { return IsInBoard(p) ? slots[static_cast<size_t>(Index(p))] : nullptr; }
  Vector3 LocalPositionOfCenter(IntVector2 p) const;  // from the board's centre; for cells outside, too

  // Draws.

  int RandomRange(int min, int max) { return randomProvider->Range(min, max); }
  float RandomRange(float min, float max) { return randomProvider->Range(min, max); }
  // From the table of one generator, or Unknown when the dice pass it by; and from the level's table.
  ChipCreateParams RandomChip(const LevelDefinition::GeneratorSlotSettings& settings);
  ChipCreateParams RandomChip();
  ItemColor RandomColor();

  // Moves.

  void AddMatch() { matchesInBoard.AddMatch(userMovesCount); }
  void ResetMatchesInBoard() { matchesInBoard = {userMovesCount, 1}; }
  int currentMoveMatches() const { return matchesInBoard.matchesCount; }
  int totalAdditionalMoves() const { return additionalMoves + collectedAdditionalMoves; }
  bool hasPlayedAnyMoves() const { return userMovesCount > 0; }

  // The state as a whole.

  bool isInteractionSuspendedBecausePowerupAnimation() const { return powerupAnimationsInProgress > 0; }
  bool isAnySlotMoving() const;
  bool isBoardFullySettled() const;
  bool isBubblesSuspended() const { return isGameEnded || isInteractionSuspended; }
  bool isConveyorSuspended() const;

  void ApplySlotGravityForAllSlots();
};

}  // namespace QvMatch3
