// How a generator refills the board. The first of these rules that applies decides what it makes: pickups
// that replace collected ones, the first colours that the level fixed, bunnies only, the generator's own
// table, the level's table.
//
// Some random numbers are drawn although their result isn't used. Without these draws, games with a known
// seed would get other pieces.
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Slot.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/Match3Game.h"

namespace QvMatch3 {
namespace {

// The way down from a generator to the first piece at rest.
struct StatsToBottom {
  std::vector<Slot*> pathSlots;
  int totalDepth = 0;
  int movingChips = 0;
  Chip* firstChipBelow = nullptr;

  explicit StatsToBottom(Slot& generator) {
    size_t longest = generator.board->slots.size();  // a flow that runs in a circle has no bottom
    for (Slot* slot = &generator; slot && !slot->isBlockForGravity() && pathSlots.size() < longest;
         slot = slot->NextSlotToPushToWithoutSandflow()) {
      pathSlots.push_back(slot);
      ++totalDepth;
      Chip* chip = slot->chip();
      if (!chip) continue;
      if (!firstChipBelow) firstChipBelow = chip;
      if (!chip->isSlotGravitySuspended()) {
        --totalDepth;
        break;
      }
      ++movingChips;
    }
  }

  // Where a new piece comes to rest, after all those that are falling now.
  Slot& LandingSlot() const {
    return *pathSlots[static_cast<size_t>(std::max(0, totalDepth - movingChips - 1))];
  }
};

}  // namespace

void Slot::GenerateChip() {
  if (isChipGeneratorSuspended() || isSlotGravitySuspended()) return;
  if (!TryGenerateFallingChip()) GeneratePiece();
  ++createdChips;
}

bool Slot::TryGenerateFallingChip() {
  if (generatedFallingElements >= generatorSettings->maxFallingElementsToGenerate) return false;
  if (!board->extraFallingChips.ShouldGenerateExtraFallingChip(*this)) return false;
  if (&StatsToBottom(*this).LandingSlot() != this) return false;  // only if the column is full

  Chip* chip = game->pieces.CreateFallingElement(*this, ChipType::FallingGingerbreadMan);
  chip->chipTag = generatorSettings->chipTag;
  chip->OnCreatedBySlot(*this);
  ++generatedFallingElements;
  board->extraFallingChips.OnExtraFallingChipGenerated(*this);
  return true;
}

void Slot::GeneratePiece() {
  auto add = [&](Chip* chip) { chip->OnCreatedBySlot(*this); };

  if (generatorSetup && createdChips < static_cast<int>(generatorSetup->chips.size())) {
    ItemColor color = generatorSetup->chips[static_cast<size_t>(createdChips)].itemColor;
    return add(game->pieces.CreateChipInSlot(*this, ChipType::Chip, color));
  }
  if (generatorSettings->generateOnlyBunnies) {
    return add(game->pieces.CreateCharacterInSlot(*this, ChipType::BunnyChip, 0));
  }

  Match3Board::ChipCreateParams pick;
  if (generatorSlotSettings) pick = board->RandomChip(*generatorSlotSettings);
  if (pick.chipType == ChipType::Unknown) pick = board->RandomChip();

  switch (pick.chipType) {
    case ChipType::Bomb:
    case ChipType::HorizontalRocket:
    case ChipType::VerticalRocket:
    case ChipType::DiscoBall:
      add(game->pieces.CreatePowerupInSlot(*this, pick.chipType));
      break;
    case ChipType::BunnyChip:
      add(game->pieces.CreateCharacterInSlot(*this, ChipType::BunnyChip, 0));
      break;
    default: {
      bool isMonster = pick.chipType == ChipType::MonsterChip;
      ItemColor color = game->IsPreventAutomatedMachesIfPossible() ? ColorWithoutMatch() : pick.itemColor;
      add(game->pieces.CreateChipInSlot(*this, isMonster ? ChipType::MonsterChip : ChipType::Chip, color));
    }
  }
  if (pick.hasIce) game->pieces.AddIceToSlot(*this, pick.iceLevel);
}

// A colour that forms no match with the pieces that arrive beside the generator, if possible.
ItemColor Slot::ColorWithoutMatch() {
  StatsToBottom below(*this);
  std::vector<ItemColor> candidates = board->availableColors;
  bool isStrict = game->strictAsPossibleToprevent();
  auto chipAt = [&](IntVector2 place) {
    Slot* slot = board->GetSlot(place);
    return slot ? slot->FirstReacheableChip() : nullptr;
  };
  for (IntVector2 side : below.LandingSlot().gravity.orthoDirections()) {
    Chip* next = chipAt(position + side);
    if (!next) continue;
    auto isSame = [&](Chip* chip) { return chip && chip->itemColor == next->itemColor; };
    if (isStrict || isSame(chipAt(position + 2 * side)) || isSame(chipAt(position - side))) {
      std::erase(candidates, next->itemColor);
    }
  }
  if (below.firstChipBelow) std::erase(candidates, below.firstChipBelow->itemColor);

  ItemColor color = board->RandomColor();
  // If every new piece has only one possible colour, nothing is random, and a cascade can repeat for ever.
  // After as many such pieces as the board has slots, the next piece may have any colour.
  int& forced = board->colorsWithoutChoice;
  forced = candidates.size() == 1 ? forced + 1 : 0;
  const bool isCircle = forced > static_cast<int>(board->sortedSlotsUpdateList.size());
  if (isCircle) forced = 0;
  if (isCircle || candidates.empty()) return color;
  return candidates[static_cast<size_t>(board->RandomRange(0, static_cast<int>(candidates.size())))];
}

}  // namespace QvMatch3
