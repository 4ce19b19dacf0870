// A level: one authored board with its cells, what falls into it, its goals and its moves.
// The records hold only values, so a copy of a level is independent of the original. LevelText.h describes
// the text format.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Fields.h"
#include "game/match3/kinds/ChipType.h"
#include "game/match3/kinds/IntVector2.h"
#include "game/match3/kinds/ItemColor.h"
#include "game/match3/kinds/SuggestMoveType.h"

namespace QvMatch3 {

enum class SlotType : int32_t { Empty, PlayingSpace };

enum class GoalType : int32_t { CollectItems };

struct GoalConfig {
  GoalType goalType = GoalType::CollectItems;
  ChipType chipType = ChipType::Chip;
  ItemColor itemColor = ItemColor::Red;
  int32_t collectCount = 0;

  FIELDS(goalType, chipType, itemColor, collectCount)
  void WriteStored(Json& stored) const;

  bool isCollectAllPresentAtStart() const { return collectCount <= 0; }
  bool IsCompatible(const GoalConfig& other) const;  // both count the same things
};

struct GoalsDefinition {
  int32_t movesCount = 0;
  std::vector<GoalConfig> goals;

  FIELDS(movesCount, goals)
};

// A falling pickup that is released during play.
struct ExtraFallingElement {
  int32_t minMovesBeforeActive = 0;
  int32_t minCreatedChipsBeforeReactivate = 0;

  FIELDS(minMovesBeforeActive, minCreatedChipsBeforeReactivate)
};

struct ExtraFallingElements {
  std::vector<ExtraFallingElement> fallingElementsList;

  FIELDS(fallingElementsList)
};

struct GeneratorChipSetup {
  ItemColor itemColor = ItemColor::Red;

  FIELDS(itemColor)
  void WriteStored(Json& stored) const;
};

// The first colours that the generator at a position makes, in order.
struct GeneratorSetup {
  IntVector2 position;
  std::vector<GeneratorChipSetup> chips;

  FIELDS(position, chips)
};

struct LevelDefinition {
  struct Size {
    int32_t width = 12, height = 12;

    FIELDS(width, height)

    bool Contains(IntVector2 cell) const {
      return cell.x >= 0 && cell.y >= 0 && cell.x < width && cell.y < height;
    }
    bool operator==(const Size&) const = default;
  };

  struct ChipGenerationSettings {
    struct ChipSetting {
      ChipType chipType = ChipType::Chip;
      ItemColor itemColor = ItemColor::Red;
      float weight = 0;

      FIELDS(chipType, itemColor, weight)
      void WriteStored(Json& stored) const;
    };

    std::vector<ChipSetting> chipSettings;

    FIELDS(chipSettings)

    bool isConfigured() const { return !chipSettings.empty(); }
  };

  // Pieces that a single generator makes in addition to the level's pieces.
  struct GeneratorSlotSettings {
    float weight = 0;  // chance in percent that the piece comes from chipSettings
    bool hasIce = false;
    int32_t iceLevel = 0;
    std::vector<ChipGenerationSettings::ChipSetting> chipSettings;

    FIELDS(weight, hasIce, iceLevel, chipSettings)
  };

  struct GeneratorSettings {
    bool isGeneratorOn = false;
    bool generateOnlyBunnies = false;
    int32_t maxFallingElementsToGenerate = 0;
    int32_t chipTag = 0;                   // given to the falling pickups that it releases
    int32_t slotGeneratorSetupIndex = -1;  // in generatorSlotSettings; -1 for none

    FIELDS(isGeneratorOn, generateOnlyBunnies, maxFallingElementsToGenerate, chipTag, slotGeneratorSetupIndex)
  };

  struct GravitySettings {
    bool up = false, down = true, left = false, right = false;
    bool canJumpWithGravity = false;

    FIELDS(up, down, left, right, canJumpWithGravity)

    bool noGravity() const { return !up && !down && !left && !right; }
  };

  struct WallSettings {
    bool up = false, down = false, left = false, right = false;

    FIELDS(up, down, left, right)

    bool isWallActive() const { return up || down || left || right; }
    bool noWall() const { return !isWallActive(); }
  };

  struct SlotDefinition {
    IntVector2 position;

    GeneratorSettings generatorSettings;
    GravitySettings gravitySettings;
    WallSettings wallSettings;

    SlotType slotType = SlotType::Empty;
    ChipType chipType = ChipType::RandomChip;  // the contents at the start
    int32_t chipTag = 0;
    ItemColor itemColor = ItemColor::Unknown;

    // Layers of blockers over or under the piece; 0 for none.
    int32_t netLevel = 0;
    int32_t magicHatItemsCount = 0;  // shots of a hat that fires powerups; 0 for any number
    int32_t boxLevel = 0;
    bool hasBubbles = false;
    bool holeBlocker = false;
    int32_t snowCoverLevel = 0;
    int32_t basketLevel = 0;
    int32_t iceLevel = 0;
    bool hasCarpet = false;
    int32_t chainLevel = 0;
    int32_t itemLevel =
        0;  // one less than the hits that a rock or pickup needs, or the moves that a piece gives

    bool isPartOfConveyor = false;
    int32_t portalEntranceIndex = -1;  // the portal that starts here; -1 for none
    int32_t portalExitIndex = -1;      // the portal that ends here; -1 for none
    IntVector2 conveyorDirection;

    bool isExitForFallingChip = false;

    int32_t colorSlateLevel = 0;
    Color colorSlateColor{0, 0, 0, 0};                // its tint; the usual look if alpha is 0
    std::optional<std::string> colorSlateSpriteName;  // name of a picture in the slate's template

    FIELDS(position, generatorSettings, gravitySettings, wallSettings, slotType, chipType, chipTag, itemColor,
           netLevel, magicHatItemsCount, boxLevel, hasBubbles, holeBlocker, snowCoverLevel, basketLevel,
           iceLevel, hasCarpet, chainLevel, itemLevel, isPartOfConveyor, portalEntranceIndex, portalExitIndex,
           conveyorDirection, isExitForFallingChip, colorSlateLevel, colorSlateColor, colorSlateSpriteName)

    bool isPortalEntrance() const { return portalEntranceIndex >= 0; }
    bool isPortalExit() const { return portalExitIndex >= 0; }
    bool hasNet() const { return netLevel > 0; }
    bool hasBox() const { return boxLevel > 0; }
    bool hasBasket() const { return basketLevel > 0; }
    bool hasChain() const { return chainLevel > 0; }
    bool hasSnowCover() const { return snowCoverLevel > 0; }
    bool hasColorSlate() const { return colorSlateLevel > 0; }
    bool hasIce() const { return iceLevel > 0 && chipType != ChipType::EmptyChipSlot; }
    bool hasHoleInSlot() const { return chipType == ChipType::EmptyConveyorSpace || holeBlocker; }
    int32_t moreMovesCount() const { return chipType == ChipType::MoreMovesChip ? itemLevel + 1 : 0; }
    bool needsToBeGenerated() const {
      return chipType == ChipType::RandomChip ||
             (chipType == ChipType::MonsterChip && itemColor == ItemColor::RandomColor);
    }
    bool isConveyorDirectionSet() const { return isPartOfConveyor && conveyorDirection != IntVector2::zero; }
    bool isHoldingPiece() const;  // so that the piece can't fall, or leave at an exit

    // These depend on the monsters of the level.
    bool IsMonsterInSlot(const LevelDefinition& level) const;
    bool IsTakenForGood(const LevelDefinition& level) const;  // a hat or a pot stays here to the end
    bool CanTakeCarpet(const LevelDefinition& level) const;   // at the start, or during play
    bool isFormingMatchesSuspended(const LevelDefinition& level) const;
    bool isMoveSuspended(const LevelDefinition& level) const;
    bool isCoveringBurried(
        const LevelDefinition& level) const;  // buried elements below it can't be collected
  };

  // A goal item under a rectangle of cells, which extends from position, its top left cell, to the
  // right and down.
  struct BurriedElement {
    enum class Orientation : int32_t { Horizontal, Vertical };

    IntVector2 position, size;
    Orientation orientation = Orientation::Horizontal;  // if horizontal, a size of (1, 3) is three cells wide

    FIELDS(position, size, orientation)
    void ReadStored(const Json& stored, FieldReader& reader);  // in the text, size is the area covered
    void WriteStored(Json& stored) const;

    IntVector2 oppositeCornerPosition() const;
    bool ContainsPosition(IntVector2 cell) const;
  };

  struct BurriedElements {
    std::vector<BurriedElement> elements;

    FIELDS(elements)

    bool HasElementsUnderPosition(IntVector2 cell) const;
    void MoveByOffset(IntVector2 offset);
    int CountAllElements() const;  // in cells
  };

  // A monster on a rectangle of cells, which extends from its top left cell to the right and down.
  struct MonsterElement {
    IntVector2 position, size;
    ItemColor itemColor = ItemColor::Red;
    int32_t numberToCollect = 0;

    FIELDS(position, size, itemColor, numberToCollect)
    void WriteStored(Json& stored) const;

    IntVector2 oppositeCornerPosition() const;
    bool ContainsPosition(IntVector2 cell) const;
  };

  struct MonsterElements {
    std::vector<MonsterElement> elements;

    FIELDS(elements)

    bool HasElementsUnderPosition(IntVector2 cell) const;
    void MoveByOffset(IntVector2 offset);
  };

  struct TutorialMatch {
    bool isEnabled = false;
    std::vector<IntVector2> matchingSlots;
    IntVector2 slotToSwipe, exchangeSlot;

    FIELDS(isEnabled, matchingSlots, slotToSwipe, exchangeSlot)

    bool Contains(IntVector2 cell) const;
    void OffsetAllSlots(IntVector2 offset);
  };

  // Derived from the cells. The pointers point into this level.
  struct Portal {
    const SlotDefinition* entranceSlot = nullptr;
    const SlotDefinition* exitSlot = nullptr;

    bool isValid() const { return entranceSlot && exitSlot; }
    bool HasEntranceIndex(int index) const {
      return entranceSlot && entranceSlot->portalEntranceIndex == index;
    }
    bool HasExitIndex(int index) const { return exitSlot && exitSlot->portalExitIndex == index; }
  };
  struct ConveyorBeltLinearSegment;  // defined in ConveyorBelts.h
  struct ConveyorBelt;
  struct ConveyorBelts;

  std::optional<std::string> name;                          // used to find it in a level database
  std::optional<std::string> nextLevelName, prevLevelName;  // where the level editor goes from this level

  // For the level editor only.
  bool lockLevelForEditing = false;
  std::optional<std::string> description, notes, tags;
  int64_t versionIndex = 0;

  Size size;

  SuggestMoveType suggestMoveType = SuggestMoveType::Normal;
  std::optional<ShowPotentialMatchSetting> suggestMoveSetting;  // empty: usual pace, slower in hard stages

  int32_t numChips = 5;  // colours 0 to numChips - 1, unless generationSettings says otherwise
  ChipGenerationSettings generationSettings;

  bool isPowerupPlacementSuspended = false;  // boosters chosen before the stage are not placed here
  std::vector<TutorialMatch> tutorialMatches;

  bool isPreventingGeneratorChipMatching = false;  // new pieces avoid matches where possible
  bool useChanceToNotPreventChipMatching = false;
  float chanceToNotPreventChipMatching = 50;  // percent

  std::vector<SlotDefinition> slots;  // row by row from the bottom: cell (x, y) is at x + y * width
  BurriedElements burriedElements;
  MonsterElements monsterElements;
  GoalsDefinition goals;
  ExtraFallingElements extraFallingElements;
  std::vector<GeneratorSetup> generatorSetups;
  std::vector<GeneratorSlotSettings> generatorSlotSettings;

  FIELDS(name, nextLevelName, prevLevelName, lockLevelForEditing, description, notes, tags, versionIndex,
         size, suggestMoveType, suggestMoveSetting, numChips, generationSettings, isPowerupPlacementSuspended,
         tutorialMatches, isPreventingGeneratorChipMatching, useChanceToNotPreventChipMatching,
         chanceToNotPreventChipMatching, slots, burriedElements, monsterElements, goals, extraFallingElements,
         generatorSetups, generatorSlotSettings)

  void EnsureSizeAndInit();                    // adds missing cells and sets all positions
  LevelDefinition Clone() const;               // a copy to play, without data that only the editor needs
  void ExchangeBurriedElementsForSmallOnes();  // splits each into elements of one cell

  SlotDefinition* GetSlot(IntVector2 position);
  const SlotDefinition* GetSlot(IntVector2 position) const;
  void SetSlot(IntVector2 position, const SlotDefinition& slot);  // the position must lie on the board
  const GeneratorSlotSettings* GetGeneratorSlotSettings(int index) const;
  int portalIndexCount() const;  // the largest entrance number, plus one

  // The cells on the board. If a level was made smaller, `slots` contains more cells after these.
  std::span<const SlotDefinition> boardSlots() const;

  std::vector<Portal> GetAllPortals() const;
  ConveyorBelts GetConveyorBelts() const;
  int CountChips(ChipType chipType) const;  // the count for a goal that collects all of them
};

}  // namespace QvMatch3
