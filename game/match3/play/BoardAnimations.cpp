// Sequences that affect the whole board: a board without a possible move gets new colours, and a win sets off
// everything that is left. They advance by the frame's time, not the step's.
#include <algorithm>
#include <array>
#include <map>

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/match3/actions/PlacePowerupAction.h"
#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/play/StageState.h"

namespace QvMatch3 {

// Shuffles.

void Match3Game::ShuffleBoard() {
  board.isShufflingBoard = true;
  ++board.gameStats.shuffles;
  shuffleBoardAnimation_.Start(DoShuffleBoardAnimation());
}

Steps Match3Game::DoShuffleBoardAnimation() {
  co_await NextFrame{};  // the step that found no move ends normally
  const BoardAnimationSettings& settings = tuning.boardAnimationSettings;
  board.bubblesBoardComponent->CancelSpread();
  Tell({ScreenNews::ShuffleBannerShown});
  co_await Seconds{settings.shuffleBannerIn - settings.shuffleTurn};
  co_await ScalePieces(1, 0);

  // The first try leaves pieces with flowers as they are. More than three tries have never helped.
  bool hasMove = false;
  for (int i = 0; i < 3 && !hasMove; ++i) {
    Recolour(i > 0);
    RefreshMoves();
    hasMove = HasMove();
  }
  co_await ScalePieces(0, 1);
  co_await Seconds{settings.shuffleDuration - settings.shuffleTurn};
  Tell({ScreenNews::ShuffleBannerHidden});
  co_await Seconds{settings.shuffleBannerOut};
  board.isShufflingBoard = false;
  if (hasMove) co_return;

  // More moves wouldn't help on such a board, so none are offered for sale.
  Log::Warning("No move is possible on the board, whatever its colours: ", level.name.value_or("a level"));
  board.isGameEnded = board.isInteractionSuspended = true;
  news.push_back(GameEndNews{GameEndNews::NoMovePossible});
}

// The banner leaves most of the board visible, so pieces are shrunk to nothing while their colours change.
Steps Match3Game::ScalePieces(float from, float to) {
  const float duration = tuning.boardAnimationSettings.shuffleTurn;
  for (float time = 0;; time += co_await NextFrame{}) {
    const float scale = time < duration ? Lerp(from, to, time / duration) : to;
    for (Slot* slot : board.sortedSlotsUpdateList) {
      Chip* chip = slot->chip();
      if (chip && chip->chipType == ChipType::Chip) chip->shown.localScale = {scale, scale, 1};
    }
    if (time >= duration) co_return;
  }
}

// Changes only colours. With generateFlowerChips, flowers move to the first pieces that now
// have their colour.
void Match3Game::Recolour(bool generateFlowerChips) {
  std::map<ItemColor, int> flowers;
  if (generateFlowerChips) {
    for (const Slot* slot : board.sortedSlotsUpdateList) {
      if (slot->chip() && slot->chip()->hasGrowingElement) ++flowers[slot->chip()->itemColor];
    }
  }
  std::vector<ItemColor> colors = board.availableColors;
  Shuffle(colors, *board.randomProvider);  // a built-in move takes the first colour that fits
  board.populateBoard.board.Init(*this, generateFlowerChips);
  board.populateBoard.RandomPopulate({.availableColors = std::move(colors),
                                      .maxPotentialMatches = tuning.maxPotentialMatchesAtStart,
                                      .randomProvider = board.randomProvider.get()});
  for (Slot* slot : board.slots) {
    Chip* chip = slot ? slot->chip() : nullptr;
    if (!chip || chip->chipType != ChipType::Chip) continue;
    const PopulateBoard::RepresentationSlot& cell = *board.populateBoard.board.GetSlot(slot->position);
    if (!cell.needsToBeGenerated || !cell.isGenerated) continue;
    chip->itemColor = chip->shown.look.itemColor = cell.itemColor;
    chip->Wobble(&tuning.chipWobbleSettings);  // seen once the banner has gone
    if (!generateFlowerChips) continue;
    const bool getsFlower = flowers[cell.itemColor]-- > 0;
    if (getsFlower && !chip->hasGrowingElement) {
      chip->AttachGrowingElement(pieces.Show({PieceType::Chip, ChipType::GrowingElementPiece}, Vector3(0)));
    } else if (!getsFlower && chip->hasGrowingElement) {
      chip->DestroyGrowingElement();
    }
  }
}

// Wins.

int Match3Game::CoinsPerChipType(ChipType chipType, int coinsPerPowerup) {
  if (chipType == ChipType::Bomb) return 2 * coinsPerPowerup;
  return chipType == ChipType::DiscoBall ? 5 * coinsPerPowerup : coinsPerPowerup;
}

void Match3Game::StartWinAnimation(int64_t baseStageWonCoins) {
  board.isUpdateSuspended = false;
  board.isInteractionSuspended = true;
  board.currentCoins = baseStageWonCoins;
  additionalCoins_ = 0;
  stage.movesCelebrated = 0;
  isWinAnimationDone_ = false;
  animationEnum_.Start(DoWinAnimation());
}

void Match3Game::TapDuringWinAnimation() {
  animationEnum_.Stop();
  EndWinAnimation();
}

void Match3Game::EndWinAnimation() {
  Tell({ScreenNews::TapToContinueHidden});
  stage.movesCelebrated = std::max(0, stage.MovesRemaining());
  isWinAnimationDone_ = true;
}

// Turns all remaining moves into powerups, and sets off powerups until none is left. All coins are counted in
// the call that starts this, so that they can be saved before the celebration.
Steps Match3Game::DoWinAnimation() {
  constexpr int coinsPerMove = 1;
  auto powerups = [this] {
    std::vector<Chip*> found;
    for (const Slot* slot : board.sortedSlotsUpdateList) {
      if (slot->chip() && slot->chip()->isPowerup()) found.push_back(slot->chip());
    }
    return found;
  };
  for (Chip* chip : powerups()) {
    chip->carriesCoins = CoinsPerChipType(chip->chipType, coinsPerMove);
    additionalCoins_ += chip->carriesCoins;
  }
  constexpr std::array kinds{ChipType::HorizontalRocket, ChipType::VerticalRocket, ChipType::Bomb,
                             ChipType::SeekingMissle, ChipType::Bomb};
  std::vector<ChipType> ofMoves;
  for (int left = stage.MovesRemaining(); left > 0; --left) {
    ofMoves.push_back(kinds[static_cast<size_t>(board.otherRandomProvider.Range(0, 5))]);
    additionalCoins_ += CoinsPerChipType(ofMoves.back(), coinsPerMove);
  }

  co_await NextFrame{};  // the next step reports the news
  if (isWellDoneShown) {
    co_await WaitForOwnBanner();
  } else {
    Tell({ScreenNews::WellDoneShown});
    co_await Seconds{tuning.boardAnimationSettings.wellDoneDuration};
  }
  for (size_t i = 0; i < ofMoves.size(); ++i) {
    Start<PlacePowerupAction>({.powerup = ofMoves[i],
                               .initialDelay = 0.1f * static_cast<float>(i),
                               .addCoins = CoinsPerChipType(ofMoves[i], coinsPerMove),
                               .onComplete = [this] { ++stage.movesCelebrated; }});
  }
  Tell({ScreenNews::TapToContinueShown});

  // The time is limited: if generators make powerups, or few colours keep matching, this would never end.
  for (float time = 0; time < tuning.boardAnimationSettings.longestParty; time += co_await NextFrame{}) {
    if (!board.isBoardFullySettled()) continue;
    std::vector<Chip*> left = powerups();
    if (left.empty()) break;
    Shuffle(left, board.otherRandomProvider);
    left.resize(std::min<size_t>(left.size(), 5));
    for (size_t i = 0; i < left.size(); ++i) {
      if (!left[i]->slot) continue;
      auto& params = *board.arena.NewUntilRest<SlotDestroyParams>();
      params.activationDelay = 0.05f * static_cast<float>(i);
      left[i]->slot->OnDestroySlot(params);
    }
  }
  EndWinAnimation();
}

// The time is limited, so that the player never waits for ever.
Steps Match3Game::WaitForOwnBanner() {
  constexpr float longest = 8;
  for (float time = 0; time < longest && !(isWellDoneShownDone && board.isBoardFullySettled());)
    time += co_await NextFrame{};
}

}  // namespace QvMatch3
