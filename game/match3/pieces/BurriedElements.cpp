#include "game/match3/pieces/BurriedElements.h"

#include <algorithm>

#include "game/match3/actions/CollectBurriedElementAction.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/levels/ConveyorBelts.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

constexpr ChipTypeDef burriedKey{ChipType::BurriedElement, ItemColor::Unknown};

bool IsBlocking(const Slot* slot) {
  return slot && slot->isBlockingBurriedElement() && slot->totalBlockerLevel() > 0;
}

}  // namespace

// All items.

void BurriedElements::Init(Match3Game& game, const LevelDefinition& level) {
  const LevelDefinition::ConveyorBelts belts = level.GetConveyorBelts();
  for (auto& element : level.burriedElements.elements) {
    if (belts.IsPartOfConveyor(element.position)) {
      game.pieces.AddBurriedElementSlot(game.board.GetSlot(element.position), element);
      continue;
    }
    elementPieces.push_back(game.board.arena.New<BurriedElementPiece>());
    elementPieces.back()->Init(game, element);
  }
}

void BurriedElements::AddToGoalsAtStart(Match3Game& game) const {
  game.AddToGoalAtStart(burriedKey, static_cast<int>(elementPieces.size()));
}

bool BurriedElements::ContainsPosition(IntVector2 position) const {
  return std::ranges::any_of(elementPieces, [&](auto* piece) { return piece->ContainsPosition(position); });
}

bool BurriedElements::IsCompatibleWithPickupGoal(const Slot& slot, const ChipTypeDef& what) const {
  return what.chipType == ChipType::BurriedElement && IsBlocking(&slot) && ContainsPosition(slot.position);
}

// `visit` may remove the piece from the list.
template <class Visit>
void BurriedElements::ForEach(Visit visit) {
  for (size_t i = 0; i < elementPieces.size();) {
    BurriedElementPiece* piece = elementPieces[i];
    visit(*piece);
    if (i < elementPieces.size() && elementPieces[i] == piece) ++i;
  }
}

void BurriedElements::OnSlateDestroyed(Slot& slot, SlotDestroyParams& destroyParams) {
  ForEach([&](BurriedElementPiece& piece) { piece.OnSlateDestroyed(&slot, &destroyParams); });
}

void BurriedElements::WobbleAll(const WobbleSettings& settings) {
  for (auto* piece : elementPieces) piece->Wobble(settings);
}

void BurriedElements::Update(float deltaTime) {
  ForEach([&](BurriedElementPiece& piece) { piece.Update(deltaTime); });
}

// A single item.

PieceLook LookOfBurried(const LevelDefinition::BurriedElement& element) {
  using Orientation = LevelDefinition::BurriedElement::Orientation;
  return {.pieceType = PieceType::BurriedBunny,
          .direction = element.orientation == Orientation::Vertical ? IntVector2::up : IntVector2::right,
          .size = element.size};
}

void BurriedElementPiece::Init(Match3Game& game, const LevelDefinition::BurriedElement& element) {
  game_ = &game;
  elementDefinition = element;
  shown.look = LookOfBurried(element);
  shown.localPosition = (game.LocalPositionOfCenter(element.position) +
                         game.LocalPositionOfCenter(element.oppositeCornerPosition())) *
                        0.5f;
  shown.color = game.tuning.burriedElementPieceSettings.colorWhenBurried;
  game.board.shown.Add(shown);
}

bool BurriedElementPiece::IsCovered() const {
  IntVector2 from = elementDefinition.position, to = elementDefinition.oppositeCornerPosition();
  for (int x = from.x; x <= to.x; ++x) {
    for (int y = to.y; y <= from.y; ++y) {
      if (IsBlocking(game_->board.GetSlot({x, y}))) return true;
    }
  }
  return false;
}

void BurriedElementPiece::OnSlateDestroyed(Slot* destroyedSlot, SlotDestroyParams* destroyParams) {
  if (IsCovered()) return;
  shown.color = game_->tuning.burriedElementPieceSettings.colorWhenDugOut;
  RemoveFromElements();
  game_->Start<CollectBurriedElementAction>(
      {.goal = game_->GetActiveGoal(burriedKey),
       .burriedElement = this,
       .slotToLock = destroyedSlot,
       .explosionCentre = destroyParams ? destroyParams->explosionCentre : IntVector2::zero});
}

void BurriedElementPiece::Wobble(const WobbleSettings& settings) {
  if (!wobbleAnimation_.isActive()) wobbleAnimation_.Init(&settings, &shown);
}

void BurriedElementPiece::Update(float deltaTime) {
  OnSlateDestroyed(nullptr, nullptr);
  wobbleAnimation_.Update(deltaTime);
}

void BurriedElementPiece::RemoveFromElements() {
  std::erase(game_->board.burriedElements->elementPieces, this);
}

void BurriedElementPiece::RemoveFromGame() {
  RemoveFromElements();
  game_->board.shown.Remove(shown);
}

// An item on a belt.

void SlotBurriedElement::AddToGoalsAtStart(Match3Game& game) {
  game.AddToGoalAtStart(burriedKey, 1);
}

bool SlotBurriedElement::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return what.chipType == ChipType::BurriedElement;
}

bool SlotBurriedElement::canBeHammered() const {
  return !slot->isBlockingBurriedElement();
}

SlotDestroyResolution SlotBurriedElement::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (slot->isBlockingBurriedElement()) return {};
  RemoveFromSlot();
  Match3Game& game = *lastConnectedSlot->game;
  game.Start<CollectBurriedElementAction>({.goal = game.GetActiveGoal(burriedKey),
                                           .slotBurriedElement = this,
                                           .destroyParams = &destroyParams,
                                           .slotToLock = lastConnectedSlot,
                                           .explosionCentre = destroyParams.explosionCentre});
  return {.isDestroyed = true};
}

}  // namespace QvMatch3
