#include "game/match3/pieces/Chip.h"

#include <algorithm>

#include "game/match3/board/Match3Board.h"
#include "game/match3/board/Match3GameHost.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {
namespace {

const ChipJumpSettings* JumpSettingsOf(ChipType type) {
  const Match3Settings& settings = *Match3Settings::instance();
  switch (type) {
    case ChipType::BunnyChip:
    case ChipType::CookiePickup:
    case ChipType::FallingGingerbreadMan:
    case ChipType::MoreMovesChip:
      return &settings.chipJumpSettings;
    case ChipType::Bomb:
      return &settings.bombJumpSettings;
    case ChipType::HorizontalRocket:
      return &settings.horizontalRocketJumpSettings;
    case ChipType::VerticalRocket:
      return &settings.verticalRocketJumpSettings;
    case ChipType::DiscoBall:
      return &settings.discoBallJumpSettings;
    case ChipType::SeekingMissle:
      return &settings.seekingMissleJumpSettings;
    default:
      return nullptr;
  }
}

constexpr float delayBetweenCoins = 0.15f;
constexpr int bombRadius = 3;

}  // namespace

void Chip::Init(ChipType chipType, ItemColor itemColor) {
  this->chipType = chipType;
  this->itemColor = itemColor;
  if (auto* settings = JumpSettingsOf(chipType)) jumpBehaviour.emplace(*settings);
}

bool Chip::canBeDestroyed() const {
  return !isFallingPickupElement() &&
         std::ranges::none_of(slotComponentLocks, &SlotComponentLock::isDestroySuspended);
}

// Goals.

MonsterElementPieces* Chip::pieceThatWillBeFedThisPiece() const {
  if (!lastConnectedSlot) return nullptr;
  return lastConnectedSlot->board->monsterElements->GetPieceThatNeedsFeeding(goalKey());
}

bool Chip::isPartOfActiveGoal() const {
  if (!lastConnectedSlot) return false;
  return (!hasGrowingElement && pieceThatWillBeFedThisPiece()) ||
         lastConnectedSlot->game->GetActiveGoal(goalKey());
}

void Chip::AddToGoalsAtStart(Match3GameHost& game) {
  game.AddToGoalAtStart(goalKey(), 1);
}

bool Chip::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return (hasGrowingElement && flowerKey().IsEqual(what)) || goalKey().IsEqual(what);
}

void Chip::AttachGrowingElement(TransformBehaviour* graphics) {
  hasGrowingElement = true;
  growingElementGraphics = graphics;
  if (!graphics || !transformBehaviour()) return;
  transformBehaviour()->AddChild(*graphics);
  graphics->SetLocalScale(Vector3(1));
  graphics->SetLocalPosition(Vector3(0));
}

void Chip::DestroyGrowingElement() {
  if (growingElementGraphics) growingElementGraphics->ForceRemoveFromGame();
  growingElementGraphics = nullptr;
  hasGrowingElement = false;
}

// Destruction.

SlotDestroyResolution Chip::OnDestroySlotComponent(SlotDestroyParams& destroyParams) {
  if (!canBeDestroyed()) return {};
  if (isPickupElement()) {
    destroyParams.isRocketStopped |= isStoppingRocket();
    LoseLevel(destroyParams);
    return {.isDestroyed = true, .stopPropagation = true};
  }

  Slot& slot = *lastConnectedSlot;
  Match3GameHost& game = *slot.game;
  slot.RemoveComponent(this);
  if (destroyParams.isFromTap) game.OnUserMadeMove();
  if (!isPowerup()) game.CollectPointsOnChipDestroy(*this, destroyParams);
  for (int i = 0; i < carriesCoins; ++i) {
    game.Run(CollectCoinParams{.chipSlot = &slot, .delay = delayBetweenCoins * static_cast<float>(i)});
  }

  MonsterElementPieces* monster = hasGrowingElement ? nullptr : pieceThatWillBeFedThisPiece();
  if (monster) {
    CollectGoalParams feeding = Collecting(nullptr, destroyParams);
    feeding.monsterToFeed = monster;
    game.Run(feeding);
  } else if (isPowerup()) {
    Fire(destroyParams);
  } else {
    Vanish(destroyParams);
  }
  if (isPowerup() && destroyParams.isFromSwapOrTap()) slot.board->AddMatch();
  return {};  // whatever lies below is hit, too
}

void Chip::Vanish(SlotDestroyParams& destroyParams) {
  Slot* slot = lastConnectedSlot;
  Match3GameHost& game = *slot->game;
  GoalBase* goal = game.GetActiveGoal(goalKey());
  if (!goal && hasGrowingElement) goal = game.GetActiveGoal(flowerKey());

  if (destroyParams.isCreatingPowerupFromThisMatch) {
    destroyParams.AddChipForPowerupCreateAnimation(*this);
  } else if (goal) {
    game.Run(Collecting(goal, destroyParams));
  } else if (destroyParams.isHitByBomb && destroyParams.isExplosion) {
    game.Run(DestroyChipExplosionParams{this, slot, destroyParams.explosionCentre, &destroyParams});
  } else {
    game.Run(DestroyChipParams{this, slot, &destroyParams});
  }
}

void Chip::Fire(SlotDestroyParams& destroyParams) {
  Slot* slot = lastConnectedSlot;
  if (isRocket() && destroyParams.isHitByBomb && destroyParams.bombType == chipType) {
    // Along its own line there is nothing left to hit.
    chipType = chipType == ChipType::HorizontalRocket ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
    if (auto* shown = GetComponentBehaviour<SolidPieceRenderer>()) shown->Init(chipType);
  }
  bool isWaiting = destroyParams.isHitByBomb && destroyParams.bombType != ChipType::DiscoBall &&
                   Match3Settings::instance()->generalSettings.waitIfRocketHitsPowerup;
  if (destroyParams.activationDelay > 0 || isWaiting) {
    slot->game->Run(
        DestroyAfterParams{&destroyParams, slot, this, std::max(0.0f, destroyParams.activationDelay)});
  } else {
    DestroyBomb(destroyParams);
  }
}

void Chip::DestroyBomb(SlotDestroyParams& destroyParams) {
  Slot& origin = *lastConnectedSlot;
  Match3GameHost& game = *origin.game;
  if (chipType == ChipType::DiscoBall) {
    ItemColor color = game.BestItemColorForDiscoBomb(false);
    return game.Run(
        DiscoBallDestroyInstantParams{.originSlot = &origin, .originBomb = this, .itemColor = color});
  }
  if (!isPowerup()) return;

  game.CollectPointsOnChipDestroy(*this, destroyParams);
  if (chipType == ChipType::Bomb) {
    game.Run(ExplosionParams{.bombChip = this,
                             .position = origin.position,
                             .radius = bombRadius,
                             .isHavingCarpet = destroyParams.isHavingCarpet,
                             .isUsingBombAreaOfEffect = true});
  } else if (isRocket()) {
    game.Run(FlyLineRocketParams{.bombChip = this,
                                 .position = origin.position,
                                 .rocketType = chipType,
                                 .prelock = true,
                                 .canUseScale = destroyParams.isFromSwapOrTap(),
                                 .isHavingCarpet = destroyParams.isHavingCarpet,
                                 .swapParams = destroyParams.swapParams});
  } else {
    game.Run(SeekingMissileParams{
        .startSlot = &origin, .isHavingCarpet = destroyParams.isHavingCarpet, .doCrossExplosion = true});
    RemoveFromGame();
  }
}

SlotDestroyResolution Chip::OnDestroyNeighbourSlotComponent(Slot&, SlotDestroyParams& destroyParams) {
  if (!isPickupElement() || !canBeDestroyed() || isMoving() || destroyParams.isSparingNeighbours()) return {};
  LoseLevel(destroyParams);
  return {.isDestroyed = true};
}

void Chip::LoseLevel(SlotDestroyParams& destroyParams) {
  Slot* slot = lastConnectedSlot;
  Match3GameHost& game = *slot->game;
  bool givesMoves = chipType == ChipType::MoreMovesChip;  // at once, and serves no goal
  if (!givesMoves) {
    --itemLevel;
    if (auto* layers = GetComponentBehaviour<MultiLayerItemBehaviour>()) layers->SetLayerIndex(itemLevel);
    if (itemLevel >= 0) return;
  }
  slot->RemoveComponent(this);

  GoalBase* goal = givesMoves ? nullptr : game.GetActiveGoal(goalKey());
  if (!goal && !givesMoves) return game.Run(DestroyFromGravityParams{this, slot});

  CollectGoalParams flight = Collecting(goal, destroyParams);
  flight.collectMoreMovesCount = moreMovesCount();
  if (!destroyParams.isExplosion) {  // it is pushed away from the match
    auto& match = destroyParams.matchIsland;
    flight.explosionCentre = match.empty() ? IntVector2::zero : match.front()->position;
  }
  game.Run(flight);
}

CollectGoalParams Chip::Collecting(GoalBase* goal, SlotDestroyParams& destroyParams) {
  return {.goal = goal,
          .chip = this,
          .chipSlot = lastConnectedSlot,
          .isExplosion = destroyParams.isExplosion,
          .explosionCentre = destroyParams.explosionCentre,
          .destroyParams = &destroyParams};
}

void Chip::RemoveFromGameWithPickupGoal(SlotDestroyParams* destroyParams) {
  if (!lastConnectedSlot) return RemoveFromGame();
  RemoveFromSlot();
  Match3GameHost& game = *lastConnectedSlot->game;
  GoalBase* goal = hasGrowingElement ? game.GetActiveGoal(flowerKey()) : nullptr;
  if (!goal) goal = game.GetActiveGoal(goalKey());
  if (!goal) return RemoveFromGame();
  game.Run(CollectGoalParams{.goal = goal, .chip = this, .destroyParams = destroyParams});
}

// Each step.

void Chip::OnUpdate(float deltaTime) {
  if (!slot) return;
  if (transformBehaviour()) UpdateVisual(deltaTime);
  if (!motion.Update(*this, deltaTime)) return;
  if (transformBehaviour()) slot->OnSlotComponentMadeATransformChange(*this);
  if (isFallingPickupElement() && slot->isExitForFallingChip && !slot->isSlotGravitySuspended())
    LeaveAtExit();
}

void Chip::UpdateVisual(float deltaTime) {
  TransformBehaviour& shown = *transformBehaviour();
  if (jumpBehaviour) jumpBehaviour->Update(*slot->board, shown, deltaTime);
  shown.SetPartOfGoalActive(isPartOfActiveGoal());
  wobbleAnimation.Update(deltaTime);

  const GeneralSettings& settings = Match3Settings::instance()->generalSettings;
  float scale = isPowerup()         ? settings.bombScaleMult
                : isPickupElement() ? settings.pickupScaleMult
                                    : settings.chipScaleMult;
  if (slot->isSlotGravitySuspendedByComponentOtherThan(this)) scale *= settings.trapScaleMult;
  shown.SetSlotOffsetPosition(slot->offsetPosition);
  shown.SetSlotLocalScale(slot->offsetScale * Vector3(scale, scale, 1));
}

void Chip::LeaveAtExit() {
  Slot* exit = slot;
  RemoveFromSlot();
  exit->board->extraFallingChips.OnFallingElementPickup(*this);
  exit->game->Run(
      CollectGoalParams{.goal = exit->game->GetActiveGoal(goalKey()), .chip = this, .chipSlot = exit});
  exit->game->Play(SFXType::GingerbreadManRescue);
}

void Chip::Wobble(const WobbleSettings* settings) {
  if (settings) wobbleAnimation.Init(settings, transformBehaviour());
}

void Chip::OnMovedBySlotGravity(Slot& fromSlot, Slot& toSlot, const MoveContentsToSlotParams& moveParams) {
  motion.OnMovedBySlotGravity(*this, fromSlot, toSlot, moveParams);
}

void Chip::OnCreatedBySlot(Slot& toSlot) {
  motion.OnCreatedBySlot(*this, toSlot);
}

void Chip::OnAddedToSlot(Slot&) {
  if (transformBehaviour()) transformBehaviour()->SetPartOfGoalActive(isPartOfActiveGoal());
}

}  // namespace QvMatch3
