// The state of one board: its slots, the components that act on the whole board, its queues of actions, its
// random sources, and the counters and flags of the running game. Match3Game builds it, fills it and steps
// it. Time passes only by these steps: nothing here uses a clock, a window or a sound.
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
  // The number of the next match that the player's current move makes: 1 for the first one.
  struct MatchesInBoard {
    int currentMove = 0;
    int matchesCount = 0;

    void AddMatch(int currentMoveIndex);
  };

  // Counts rounds of matches since the player's last move. After 15 s without a move or a match, it starts
  // again at 0.
  struct TimedCounter {
    static constexpr float duration = 15;

    float timeLeft = 0;
    int eventCount = 0;

    void OnUserMadeMove() { *this = {duration, 0}; }
    void Update(float deltaTime);
  };

  // A random draw for a new piece.
  struct ChipCreateParams {
    ChipType chipType = ChipType::Unknown;
    ItemColor itemColor = ItemColor::Unknown;
    bool hasIce = false;
    int iceLevel = 0;
  };

  const Match3Settings& tuning;

  BoardArena arena;  // owns everything on this board
  ShownList shown;   // everything visible on it
  std::vector<LightingBolt*> bolts;

  // The cells.
  IntVector2 size;
  Vector2 slotPhysicalSize{1, 1};            // of a cell, in the board's space
  std::vector<Slot*> slots;                  // row by row from the bottom; null for a hole
  std::vector<Slot*> sortedSlotsUpdateList;  // all slots, starting with those where falling pieces end up
  uint32_t searches = 0;  // number of the latest search for a piece that can fall into a slot

  // Things that act on the whole board.
  std::vector<BoardComponent*> boardComponents;            // updated in this order
  BubblesBoardComponent* bubblesBoardComponent = nullptr;  // one of them
  BurriedElements* burriedElements;
  MonsterElements* monsterElements;
  CarpetSpread* carpet;

  // Matches and possible moves.
  PopulateBoard populateBoard;
  FindMatches findMatches;         // searched in every step
  FindMatches findMatchesOutside;  // searched for the player's swap
  PotentialMatches potentialMatches;
  PowerupActivations powerupActivations;
  PowerupCombines powerupCombines;
  GameStats gameStats;

  // Two random sources, both seeded with the game. The board's own draws, such as those for new pieces, come
  // from the first, in a fixed order. Hints, shakes and all other draws come from the second, so that they
  // don't disturb that order.
  std::unique_ptr<RandomProvider> randomProvider = std::make_unique<RandomProvider>();
  RandomProvider otherRandomProvider;

  // What generators make.
  LevelDefinition::ChipGenerationSettings generationSettings;
  std::vector<ItemColor> availableColors;  // of the level's plain pieces
  int colorsWithoutChoice = 0;  // how many new pieces, one after another, had only one possible colour
  ExtraFallingChips extraFallingChips;

  ActionManager actionManager;                // actions that change the board
  ActionManager nonChangeStateActionMenager;  // actions that don't: hints

  // Time.
  int64_t currentFrameIndex = 0;  // steps so far
  float currentTime = 0;          // seconds
  float currentDeltaTime = 0;     // of the current step
  float currentFrameTime = 0;     // length of the frame in which the step runs

  // The player's moves and their results.
  int userMovesCount = 0;
  int lastSettledMove = 0;  // the player's last move after which the board came to rest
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
  bool isEndConditionReached = false;  // goals met or moves used up; the game ends when the board rests
  bool ignoreEndConditions = false;
  bool isBoardSettled = false;
  bool isShufflingBoard = false;
  bool isUpdateSuspended = false;
  bool isInteractionSuspended = false;
  bool isTutorialBetweenMoves = false;    // suspends the player's moves, but not the belts
  bool isPowerupSelectionActive = false;  // the player is choosing where to use a powerup
  int powerupAnimationsInProgress = 0;
  bool isGameSoundsSuspended = false;
  bool isAnyConveyorMoveSuspended = false;
  int moveCountWhenConveyorTookAction = 0;

  explicit Match3Board(const Match3Settings& tuning);
  Match3Board(const Match3Board&) = delete;

  // To build a board, set its size, then add the slots, then link them, then sort them.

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
  Vector3 LocalPositionOfCenter(IntVector2 p) const;  // from the board's centre; also for cells outside

  // Random draws.

  int RandomRange(int min, int max) { return randomProvider->Range(min, max); }
  float RandomRange(float min, float max) { return randomProvider->Range(min, max); }
  // The first draws from the table of one generator, and returns Unknown if chance skips that table. The
  // second draws from the level's table.
  ChipCreateParams RandomChip(const LevelDefinition::GeneratorSlotSettings& settings);
  ChipCreateParams RandomChip();
  ItemColor RandomColor();

  // Moves.

  void AddMatch() { matchesInBoard.AddMatch(userMovesCount); }
  void ResetMatchesInBoard() { matchesInBoard = {userMovesCount, 1}; }
  int currentMoveMatches() const { return matchesInBoard.matchesCount; }
  int totalAdditionalMoves() const { return additionalMoves + collectedAdditionalMoves; }
  bool hasPlayedAnyMoves() const { return userMovesCount > 0; }

  // The state of the whole board.

  bool isInteractionSuspendedBecausePowerupAnimation() const { return powerupAnimationsInProgress > 0; }
  bool isAnySlotMoving() const;
  bool isBoardFullySettled() const;
  bool isBubblesSuspended() const { return isGameEnded || isInteractionSuspended; }
  bool isConveyorSuspended() const;

  void ApplySlotGravityForAllSlots();
};

}  // namespace QvMatch3
