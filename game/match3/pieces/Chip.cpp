#include "game/match3/pieces/Chip.h"

#include <algorithm>

#include "game/match3/actions/CollectCoinAction.h"
#include "game/match3/actions/CollectGoalAction.h"
#include "game/match3/actions/CollectPointsAction.h"
#include "game/match3/actions/DestroyActions.h"
#include "game/match3/actions/DiscoBallActions.h"
#include "game/match3/actions/ExplosionActions.h"
#include "game/match3/actions/HoldActions.h"
#include "game/match3/actions/RocketActions.h"
#include "game/match3/actions/SeekingMissileActions.h"
#include "game/match3/board/Match3Board.h"
#include "game/match3/board/SlotDestroyParams.h"
#include "game/match3/pieces/LayeredBlockers.h"
#include "game/match3/pieces/MonsterElements.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/tuning/Match3Settings.h"
#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {
namespace {

const ChipJumpSettings* JumpSettingsOf(const Match3Settings& settings, ChipType type) {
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

}  // namespace

void Chip::Init(const Match3Settings& tuning, ChipType chipType, ItemColor itemColor) {
  this->chipType = chipType;
  this->itemColor = itemColor;
  if (auto* settings = JumpSettingsOf(tuning, chipType)) jumpBehaviour.emplace(*settings);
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

void Chip::AddToGoalsAtStart(Match3Game& game) {
  game.AddToGoalAtStart(goalKey(), 1);
}

bool Chip::IsCompatibleWithPickupGoal(const ChipTypeDef& what) const {
  return (hasGrowingElement && flowerKey().IsEqual(what)) || goalKey().IsEqual(what);
}

void Chip::AttachGrowingElement(Shown& graphics) {
  hasGrowingElement = true;
  growingElementGraphics = &graphics;
  graphics.parent = &shown;
  graphics.localScale = Vector3(1);
  graphics.localPosition = Vector3(0);
}

void Chip::DestroyGrowingElement() {
  if (lastConnectedSlot) lastConnectedSlot->game->pieces.Hide(growingElementGraphics);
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
  Match3Game& game = *slot.game;
  slot.RemoveComponent(this);
  if (destroyParams.isFromTap) game.OnUserMadeMove();
  if (!isPowerup()) CollectPointsAction::OnChipDestroy(*this, destroyParams);
  for (int i = 0; i < carriesCoins; ++i) {
    game.Start<CollectCoinAction>({.chipSlot = &slot, .delay = delayBetweenCoins * static_cast<float>(i)});
  }

  MonsterElementPieces* monster = hasGrowingElement ? nullptr : pieceThatWillBeFedThisPiece();
  if (monster) {
    FlyTo(nullptr, monster, destroyParams);
  } else if (isPowerup()) {
    Fire(destroyParams);
  } else {
    Vanish(destroyParams);
  }
  if (isPowerup() && destroyParams.isFromSwapOrTap()) slot.board->AddMatch();

  // A hit goes on to what lies below a plain piece. What lies below a powerup is hit by the
  // powerup's own effect.
  return {.stopPropagation = isPowerup()};
}

void Chip::Vanish(SlotDestroyParams& destroyParams) {
  Slot* slot = lastConnectedSlot;
  Match3Game& game = *slot->game;
  CollectItemsGoal* goal = game.GetActiveGoal(goalKey());
  if (!goal && hasGrowingElement) goal = game.GetActiveGoal(flowerKey());

  if (destroyParams.isCreatingPowerupFromThisMatch) {
    destroyParams.AddChipForPowerupCreateAnimation(*this);
  } else if (goal) {
    FlyTo(goal, nullptr, destroyParams);
  } else if (destroyParams.isHitByBomb && destroyParams.isExplosion) {
    game.Start<DestroyChipActionExplosion>({this, slot, destroyParams.explosionCentre, &destroyParams});
  } else {
    game.Start<DestroyChipAction>({this, slot, &destroyParams});
  }
}

void Chip::Fire(SlotDestroyParams& destroyParams) {
  Slot* slot = lastConnectedSlot;
  if (isRocket() && destroyParams.isHitByBomb && destroyParams.bombType == chipType) {
    // Nothing is left to hit along its own line.
    chipType = chipType == ChipType::HorizontalRocket ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
    shown.look.chipType = chipType;
  }
  bool isWaiting = destroyParams.isHitByBomb && destroyParams.bombType != ChipType::DiscoBall &&
                   slot->board->tuning.generalSettings.waitIfRocketHitsPowerup;
  if (destroyParams.activationDelay > 0 || isWaiting) {
    slot->game->Start<DestroyAfterAction>(
        {&destroyParams, slot, this, std::max(0.0f, destroyParams.activationDelay)});
  } else {
    DestroyBomb(destroyParams);
  }
}

void Chip::DestroyBomb(SlotDestroyParams& destroyParams) {
  Slot& origin = *lastConnectedSlot;
  Match3Game& game = *origin.game;
  if (chipType == ChipType::DiscoBall) {
    DiscoParams disco{
        .originSlot = &origin, .originBomb = this, .itemColor = game.BestItemColorForDiscoBomb(false)};
    game.Start<DiscoBallDestroyInstantAction>(disco);
    return;
  }
  if (!isPowerup()) return;

  CollectPointsAction::OnChipDestroy(*this, destroyParams);
  if (chipType == ChipType::Bomb) {
    game.Start<ExplosionAction>({.bombChip = this,
                                 .position = origin.position,
                                 .reach = Reaches::bomb,
                                 .isHavingCarpet = destroyParams.isHavingCarpet,
                                 .isUsingBombAreaOfEffect = true});
  } else if (isRocket()) {
    game.Start<FlyLineRocketAction>({.bombChip = this,
                                     .position = origin.position,
                                     .rocketType = chipType,
                                     .prelock = true,
                                     .canUseScale = destroyParams.isFromSwapOrTap(),
                                     .isHavingCarpet = destroyParams.isHavingCarpet,
                                     .swapParams = destroyParams.swapParams});
  } else {
    game.Start<SeekingMissileAction>(
        {.startSlot = &origin, .isHavingCarpet = destroyParams.isHavingCarpet, .doCrossExplosion = true});
    RemoveFromGame();
  }
}

void Chip::Arrive(float deltaTime) {
  motion.physics.OnUpdate(*this, {.udpateIteration = 0, .deltaTime = deltaTime});
  if (!motion.isActive()) shown.mouth.reset();
}

SlotDestroyResolution Chip::OnDestroyNeighbourSlotComponent(Slot&, SlotDestroyParams& destroyParams) {
  if (!isPickupElement() || !canBeDestroyed() || isMoving() || destroyParams.isSparingNeighbours()) return {};
  LoseLevel(destroyParams);
  return {.isDestroyed = true};
}

void Chip::LoseLevel(SlotDestroyParams& destroyParams) {
  Slot* slot = lastConnectedSlot;
  Match3Game& game = *slot->game;
  bool givesMoves = chipType == ChipType::MoreMovesChip;  // these leave at the first hit, and serve no goal
  if (!givesMoves && --itemLevel >= 0) {
    game.CreateParticles(shown.localPosition, {PositionType::OnDestroyChip, chipType, itemColor});
    return Wobble(&game.tuning.chipWobbleSettings);
  }
  slot->RemoveComponent(this);

  CollectItemsGoal* goal = givesMoves ? nullptr : game.GetActiveGoal(goalKey());
  if (goal || givesMoves) {
    FlyTo(goal, nullptr, destroyParams);
  } else {
    game.Start<DestroyFromGravityAction>({this, slot});
  }
}

void Chip::FlyTo(CollectItemsGoal* goal, MonsterElementPieces* monster,
                 const SlotDestroyParams& destroyParams) {
  IntVector2 centre = destroyParams.explosionCentre;
  if (isPickupElement() && !destroyParams.isExplosion) {  // it is pushed away from the match
    auto& match = destroyParams.matchIsland;
    centre = match.empty() ? IntVector2::zero : match.front()->position;
  }
  lastConnectedSlot->game->Start<CollectGoalAction>({.goal = goal,
                                                     .monsterToFeed = monster,
                                                     .chip = this,
                                                     .chipSlot = lastConnectedSlot,
                                                     .isExplosion = destroyParams.isExplosion,
                                                     .explosionCentre = centre,
                                                     .destroyParams = &destroyParams,
                                                     .collectMoreMovesCount = moreMovesCount()});
}

void Chip::RemoveFromGameWithPickupGoal(SlotDestroyParams* destroyParams) {
  if (!lastConnectedSlot) return RemoveFromGame();
  RemoveFromSlot();
  Match3Game& game = *lastConnectedSlot->game;
  CollectItemsGoal* goal = hasGrowingElement ? game.GetActiveGoal(flowerKey()) : nullptr;
  if (!goal) goal = game.GetActiveGoal(goalKey());
  if (!goal) return RemoveFromGame();
  game.Start<CollectGoalAction>({.goal = goal, .chip = this, .destroyParams = destroyParams});
}

// Each step.

void Chip::OnUpdate(float deltaTime) {
  if (!slot) return;
  UpdateShown(deltaTime);
  if (!motion.Update(*this, deltaTime)) return;
  slot->OnSlotComponentMadeATransformChange(*this);
  if (isFallingPickupElement() && slot->isExitForFallingChip && !slot->isSlotGravitySuspended())
    LeaveAtExit();
}

void Chip::UpdateShown(float deltaTime) {
  if (jumpBehaviour) jumpBehaviour->Update(*slot->board, shown, deltaTime);
  wobbleAnimation.Update(deltaTime);

  const GeneralSettings& settings = slot->board->tuning.generalSettings;
  float scale = isPowerup()         ? settings.bombScaleMult
                : isPickupElement() ? settings.pickupScaleMult
                                    : settings.chipScaleMult;
  if (slot->isSlotGravitySuspendedByComponentOtherThan(this)) scale *= settings.trapScaleMult;
  shown.slotOffsetPosition = slot->offsetPosition;
  shown.slotLocalScale = slot->offsetScale * Vector3(scale, scale, 1);
}

void Chip::LeaveAtExit() {
  Slot* exit = slot;
  RemoveFromSlot();
  // Ice without a piece would count as something that falls, so a belt below it would wait for ever.
  if (auto* ice = exit->GetSlotComponent<IceBlocker>()) ice->RemoveFromGame();
  exit->board->extraFallingChips.OnFallingElementPickup(*this);
  exit->game->Start<CollectGoalAction>(
      {.goal = exit->game->GetActiveGoal(goalKey()), .chip = this, .chipSlot = exit});
  exit->game->Play(SFXType::GingerbreadManRescue);
}

void Chip::Wobble(const WobbleSettings* settings) {
  if (settings) wobbleAnimation.Init(settings, &shown);
}

void Chip::OnMovedBySlotGravity(Slot& fromSlot, Slot& toSlot, const MoveContentsToSlotParams& moveParams) {
  motion.OnMovedBySlotGravity(*this, fromSlot, toSlot, moveParams);
}

void Chip::OnCreatedBySlot(Slot& toSlot) {
  motion.OnCreatedBySlot(*this, toSlot);
}

}  // namespace QvMatch3
