#include "game/match3/pieces/LayeredBlockers.h"

#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/actions/DestroyActions.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/BubblesBoardComponent.h"
#include "game/match3/pieces/BurriedElements.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/pieces/LightSlotComponent.h"
#include "game/match3/pieces/MovingElement.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

struct LayeredBlocker::Kind {
  enum class Goal { None, EachLayer, Whole };  // what counts as one item for a goal

  int sortingOrder;
  uint32_t rules;
  std::optional<ChipType> chipType = {};  // for goals and effects; if empty, it bursts like a bubble
  Goal goal = Goal::None;

  SFXType sound;
  std::optional<int> lastVariation = {};  // of the sound, for the last layer; plus 1 for each layer left
  bool isEndShown = true;                 // with an effect

  bool canFallthroughPickup = false;  // the hit that breaks it goes on to a pickup below
};

// clang-format off
const LayeredBlocker::Kind
    LayeredBlocker::ice{
        .sortingOrder = 20,
        .rules = NoSwap | NoFlower | CoversChip | NoDiscoPowerups | RidesBelt | Falls | Wobbles,
        .chipType = ChipType::IceOnChip,
        .sound = SFXType::BreakIce},
    LayeredBlocker::rock{
        .sortingOrder = 10,
        .rules = FillsSlot | Occupies | RidesBelt | Wobbles,
        .chipType = ChipType::RockBlocker, .goal = Kind::Goal::EachLayer,
        .sound = SFXType::RockBreak, .lastVariation = 0},
    LayeredBlocker::snow{
        .sortingOrder = 110,
        .rules = FillsSlot | HitFromBeside | Wobbles,
        .sound = SFXType::SnowDestroy},
    LayeredBlocker::slate{
        .sortingOrder = 5,
        .rules = HoldsBurried | HoldsCarpet,
        .chipType = ChipType::PickupGrass, .goal = Kind::Goal::Whole,
        .sound = SFXType::BreakColorSlate, .lastVariation = 0, .isEndShown = false},
    LayeredBlocker::basket{
        .sortingOrder = 30,
        .rules = NoSwap | NoMatch | NoMoveInto | NoFlower | NoDisco | CoversChip | HitFromBeside | RidesBelt | Falls,
        .chipType = ChipType::BasketBlocker,
        .sound = SFXType::ChocolateBreak, .lastVariation = 1,
        .canFallthroughPickup = true},
    LayeredBlocker::net{
        .sortingOrder = 50,
        .rules = ClosesSlot | NoDiscoPowerups | HoldsCarpet | CoversChip | HitFromBeside | RidesBelt,
        .chipType = ChipType::Box, .goal = Kind::Goal::EachLayer,
        .sound = SFXType::BreakBox, .lastVariation = 0, .isEndShown = false,
        .canFallthroughPickup = true},
    LayeredBlocker::box{
        .sortingOrder = 100,
        .rules = FillsSlot | HitFromBeside | RidesBelt | Wobbles,
        .chipType = ChipType::Box, .goal = Kind::Goal::EachLayer,
        .sound = SFXType::BreakBox, .lastVariation = 1, .isEndShown = false},
    LayeredBlocker::chain{
        .sortingOrder = 50,
        .rules = ClosesSlot | NoDiscoPowerups | HoldsCarpet | CoversChip | RidesBelt | Wobbles,
        .chipType = ChipType::Chain, .goal = Kind::Goal::EachLayer,
        .sound = SFXType::BreakChain, .lastVariation = 1},
    LayeredBlocker::bubble{
        .sortingOrder = 150,
        .rules = FillsSlot | HitFromBeside,
        .sound = SFXType::SnowDestroy};
// clang-format on

LayeredBlocker::LayeredBlocker(const Kind& kind, int level)
    : Blocker(kind.rules, kind.sortingOrder), level(level), kind_(kind) {}

void LayeredBlocker::AddToGoalsAtStart(Match3Game& game) {
  if (kind_.goal == Kind::Goal::None) return;
  game.AddToGoalAtStart(GoalKey(), kind_.goal == Kind::Goal::EachLayer ? level : 1);
}

bool LayeredBlocker::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return kind_.goal != Kind::Goal::None && what.chipType == kind_.chipType && level > 0;
}

SlotDestroyResolution LayeredBlocker::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (destroyParams.isFromTap && isBlockingChip()) return {.isDestroyed = true, .stopPropagation = true};
  return LoseLayer(destroyParams);
}

SlotDestroyResolution LayeredBlocker::OnDestroyNeighbourSlotComponent(Slot&,
                                                                      SlotDestroyParams& destroyParams) {
  if (!isDestroyedByMatchingNextTo()) return {.stopPropagation = isBlockingChip()};
  if (destroyParams.isSparingNeighbours()) return {};
  return LoseLayer(destroyParams);
}

SlotDestroyResolution LayeredBlocker::LoseLayer(SlotDestroyParams& destroyParams) {
  Slot& at = *lastConnectedSlot;
  Match3Game& game = *at.game;
  const bool isLast = --level == 0;

  if (kind_.goal == Kind::Goal::Whole && isLast) CountForGoal(destroyParams);
  if (kind_.goal == Kind::Goal::EachLayer) {
    CountForGoal(destroyParams);
    CollectPointsAction::OnBlockerDestroy(at, destroyParams);
  }

  int variation = kind_.lastVariation ? *kind_.lastVariation + level : 0;
  game.Play(kind_.sound, variation);
  if (!isLast || kind_.isEndShown) game.CreateParticles(at.localPositionOfCenter(), Effect());
  if (rules() & Wobbles) at.Wobble(&at.board->tuning.chipWobbleSettings);

  const bool isLettingThrough =
      isLast && kind_.canFallthroughPickup && at.chip() && at.chip()->isPickupElement();
  if (isLast && kind_.chipType == ChipType::Box) {
    RemoveFromSlot();
    game.Start<DestroyBoxAction>({this, &at});  // the action then removes it from the game
  } else if (isLast) {
    RemoveFromGame();
  }
  return {.isDestroyed = true,
          .stopPropagation = !isLettingThrough,
          .isNeigbourDestroySuspendedForThisChipOnly = true};
}

ChipTypeDef LayeredBlocker::GoalKey() const {
  return {*kind_.chipType, ItemColor::Unknown};
}

ParticlesKind LayeredBlocker::Effect() const {
  if (!kind_.chipType) return {PositionType::BubblesDestroy};
  return {PositionType::BoxDestroy, kind_.chipType, ItemColor::Unknown, level};
}

void LayeredBlocker::CountForGoal(SlotDestroyParams& destroyParams) {
  Match3Game& game = *lastConnectedSlot->game;
  CollectItemsGoal* goal = game.GetActiveGoal(GoalKey());
  if (!goal) return;
  ++destroyParams.goalsCollected;
  game.OnPickupGoal(goal, &destroyParams);
}

// A blocker that falls with a piece is shown where the piece is.

void LayeredBlocker::OnSlotComponentMadeATransformChange(SlotComponent& changed) {
  if (isMovedByGravity()) ShowWhere(&changed);
}

void LayeredBlocker::ShowWhere(const SlotComponent* piece) {
  if (!piece) return;
  shown.localPosition = piece->shown.localPosition;
  shown.slotOffsetPosition = piece->shown.slotOffsetPosition;
  shown.mouth = piece->shown.mouth;
  shown.scalerScale = piece->shown.scalerScale;
}

// Ice.

void IceBlocker::OnUpdate(float deltaTime) {
  LayeredBlocker::OnUpdate(deltaTime);
  ShowWhere(slot->chip());
}

// Rocks.

SlotDestroyResolution RockBlocker::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (level == 1 || destroyParams.isHitByBomb) return LayeredBlocker::OnDestroySlotComponent(destroyParams);
  if (cancelsSnow) slot->board->bubblesBoardComponent->CancelSpread();
  return {.isDestroyed = true};
}

SlotDestroyResolution RockBlocker::OnDestroyNeighbourSlotComponent(Slot&, SlotDestroyParams& destroyParams) {
  if (level > 1) return {.stopPropagation = true};
  if (destroyParams.isSparingNeighbours()) return {};
  return LoseLayer(destroyParams);
}

void RockBlocker::OnRemovedFromSlot(Slot& slot) {
  if (cancelsSnow && level == 0) slot.board->bubblesBoardComponent->CancelSpread();
}

// Colour slates.

SlotDestroyResolution SlotColorSlate::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  BurriedElements& burried = *slot->board->burriedElements;
  if (!burried.ContainsPosition(slot->position)) level = 1;
  LoseLayer(destroyParams);
  if (level == 0) burried.OnSlateDestroyed(*lastConnectedSlot, destroyParams);
  return {.isDestroyed = true, .stopPropagation = true};
}

// Nets, boxes and chains.

NetMatchOrDestroyNextToLock::NetMatchOrDestroyNextToLock(Type type, int level)
    : LayeredBlocker(type == Type::Net   ? net
                     : type == Type::Box ? box
                                         : chain,
                     level),
      type(type) {}

// Baskets.

void BasketBlocker::OnSlotComponentMadeAStartMove(const SlotStartMoveParams& moveParams) {
  const Match3Settings& tuning = slot->board->tuning;
  moveParams.fromSlot->backLight->AddLightWithDuration(tuning.lightSlotSettings.maxIntensity,
                                                       tuning.basketBlockerSettings.lightDuration);
}

void BasketBlocker::OnUpdate(float) {
  // The basket is empty: a gingerbread man left it at an exit, or a rock or a hat in it was removed.
  if (slot->isEmpty() && !slot->isPreventingGravity()) {
    slot->game->pieces.CreateMovingElementInSlot(*slot);
    shown.look.isHoldingNothing = true;
  }
  const SlotComponent* held = slot->chip();
  ShowWhere(held ? held : slot->GetSlotComponent<MovingElement>());
}

// Bubbles.

SlotDestroyResolution BubblesPieceBlocker::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  return LoseLayer(destroyParams);  // taps burst it, too
}

void BubblesPieceBlocker::OnRemovedFromSlot(Slot& slot) {
  slot.board->bubblesBoardComponent->isAnyBubbleBurst = true;
}

}  // namespace QvMatch3
