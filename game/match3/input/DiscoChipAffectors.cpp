#include "game/match3/input/DiscoChipAffectors.h"

#include <tuple>
#include <utility>

#include "game/match3/actions/CreatePowerupAction.h"
#include "game/match3/pieces/Chip.h"
#include "game/match3/tuning/Eased.h"

namespace QvMatch3 {

// The base class.

DiscoAffectorBase::DiscoAffectorBase(Match3Game& game, Slot& originSlot, Slot* otherSlot)
    : ChipAffectorBase(game),
      settings(tuning.discoBallAffectorSettings),
      originSlot(originSlot),
      otherSlot(otherSlot) {}

void DiscoAffectorBase::Begin(const std::vector<Slot*>& slots, Lock& globalLock, float delayTime) {
  globalLock.LockSlots(slots);
  std::vector<Slot*> affected = slots;
  if (otherSlot) affected.push_back(otherSlot);
  const float step = affected.empty() ? 0 : delayTime / static_cast<float>(affected.size());
  for (Slot* slot : affected) {
    slot->light()->AddLight(distanceLight_);
    LightingBolt& bolt = game.CreateLightingBolt(LightingBolt::Kind::Powerup, originSlot, *slot);
    bolt.endPosition = bolt.startPosition;
    boltSlots.push_back({step * static_cast<float>(boltSlots.size()), slot, &bolt});
  }
}

void DiscoAffectorBase::ShowSaucer(ChipType type, ItemColor color) {
  saucer_ = &game.pieces.Show({.pieceType = PieceType::FlyingSaucer, .chipType = type, .itemColor = color},
                              originSlot.localPositionOfCenter());
}

void DiscoAffectorBase::Update() {
  const float frameTime = board.currentFrameTime;
  const float lit = InverseLerp(0, settings.timeToFullIntensity, time_ + frameTime);
  distanceLight_.intensity = settings.lightIntensity * Eased(settings.intensityCurve, lit);
  angle_ += frameTime * settings.angleSpeed;

  for (BoltSlot& at : boltSlots) {
    at.bolt->isShown = time_ >= at.delay;
    if (!at.bolt->isShown) continue;
    const float grown = InverseLerp(0, settings.outDuration, time_ - at.delay);
    at.bolt->SetEndPositionFromLerp(grown);
    for (LightingBolt* bolt : at.neighbourBolts) bolt->isShown = grown >= 1;
    if (grown >= 1) OnBoltArrived(at);
    ShakeSlot(*at.slot);
  }
  time_ += frameTime;
  if (otherSlot) Approach();
}

void DiscoAffectorBase::ShakeSlot(Slot& slot) {
  const Vector3 target = Shake(slot, originSlot.localPositionOfCenter(), settings, angle_);
  const float pull = settings.displacePull * board.currentFrameTime;
  slot.offsetPosition = slot.prevOffsetPosition = Lerp(slot.prevOffsetPosition, target, pull);
  slot.positionIntegrator.SetPosition(slot.offsetPosition);
  slot.offsetScale = Vector3(1);
}

void DiscoAffectorBase::Approach() {
  const float way = InverseLerp(0, settings.durationToGetClose, time_);
  const float scale = Lerp(1.0f, settings.maxScale, way);
  otherSlot->offsetPosition = (originSlot.localPositionOfCenter() - otherSlot->localPositionOfCenter()) *
                              Clamp01(way * settings.normalizedClosePosition);
  originSlot.offsetScale = {scale, scale, scale};
}

void DiscoAffectorBase::Clear() {
  lockContainer.UnlockAll();
  for (BoltSlot& at : std::exchange(boltSlots, {})) {
    at.slot->light()->RemoveLight(distanceLight_);
    at.slot->light()->AddLight(distanceLight_.intensity);  // this light fades
    at.slot->ResetOffsets();
    game.RemoveFromGame(at.bolt);
    for (LightingBolt* bolt : at.neighbourBolts) game.RemoveFromGame(bolt);
  }
  originSlot.ResetOffsets();
  game.pieces.Hide(std::exchange(saucer_, nullptr));
}

// One colour.

namespace {

// Only slots that are still free: the player's two pieces are locked.
std::vector<Slot*> SlotsOfColor(Match3Board& board, ItemColor itemColor) {
  std::vector<Slot*> slots;
  for (Slot* slot : board.sortedSlotsUpdateList) {
    if (slot->CanParticipateInDiscoBombAffectedArea(itemColor, false)) slots.push_back(slot);
  }
  return slots;
}

}  // namespace

DiscoChipAffector::DiscoChipAffector(Match3Game& game, Slot& originSlot, Slot& otherSlot)
    : DiscoAffectorBase(game, originSlot, &otherSlot) {
  const ItemColor itemColor = otherSlot.chip()->itemColor;
  Begin(SlotsOfColor(board, itemColor), StillLock(), settings.delayTime);
  ShowSaucer(ChipType::Chip, itemColor);
  AddNeighbourBolts();
}

DiscoChipAffector::DiscoChipAffector(Match3Game& game, Slot& originSlot, const std::vector<Slot*>& slots,
                                     ItemColor itemColor)
    : DiscoAffectorBase(game, originSlot, nullptr) {
  Begin(slots, StillLock(), settings.delayTime);
  ShowSaucer(ChipType::Chip, itemColor);
  AddNeighbourBolts();
}

void DiscoChipAffector::AddNeighbourBolts() {
  for (BoltSlot& at : boltSlots) {
    for (IntVector2 step : IntVector2::upDownLeftRight) {
      Slot* neighbour = game.GetSlot(at.slot->position + step);
      if (!neighbour || !neighbour->isDestroyedByMatchingNextTo()) continue;
      LightingBolt& bolt = game.CreateLightingBolt(LightingBolt::Kind::Chip, *at.slot, *neighbour);
      bolt.hasParticle = bolt.isShown = false;
      at.neighbourBolts.push_back(&bolt);
    }
  }
  game.Play(SFXType::DiscoBallElectricity);
}

// Two disco balls.

DoubleDiscoAffector::DoubleDiscoAffector(Match3Game& game, Slot& originSlot, float delayTime)
    : DiscoAffectorBase(game, originSlot, nullptr) {
  std::vector<Slot*> slots;
  for (Slot* slot : board.sortedSlotsUpdateList) {
    if (slot->chip() && slot->chip()->canFormColorMatches()) slots.push_back(slot);
  }
  std::ranges::sort(slots, {}, [&](const Slot* slot) {
    const IntVector2 way = slot->position - originSlot.position;
    return std::tuple(slot->chip()->itemColor, way.x * way.x + way.y * way.y, slot->position.x);
  });
  Begin(slots, StillLock(), delayTime);
  for (BoltSlot& at : boltSlots) at.bolt->hasParticle = false;
  game.Play(SFXType::DiscoBallElectricity, 1);
}

// A disco ball with another powerup.

DiscoChipCombineWithPowerupAffector::DiscoChipCombineWithPowerupAffector(Match3Game& game, Slot& originSlot,
                                                                         Slot& powerupSlot)
    : DiscoAffectorBase(game, originSlot, &powerupSlot), bombType_(powerupSlot.chip()->chipType) {
  Lock& lock = lockContainer.NewLock();
  lock.SuspendAllButArrivals();
  const std::vector<Slot*> slots = game.SlotsInDiscoBallDestroy(game.BestItemColorForDiscoBomb(true), true);
  Begin(slots, lock, settings.delayTime);
  ShowSaucer(bombType_, ItemColor::Uncolored);
  for (BoltSlot& at : boltSlots) at.bolt->hasParticle = false;
}

void DiscoChipCombineWithPowerupAffector::OnBoltArrived(BoltSlot& at) {
  if (at.isReplaced || !ShouldReplace(at)) return;
  at.isReplaced = true;
  auto& params = *board.arena.NewUntilRest<SlotDestroyParams>();
  params.isHitByBomb = params.isBombAllowingNeighbourDestroy = true;
  params.bombType = ChipType::DiscoBall;
  if (at.slot->chip()) at.slot->chip()->RemoveFromGameWithPickupGoal(&params);

  ChipType type = bombType_;
  if (IsRocket(type))
    type = game.RandomRange(0, 100) < 50 ? ChipType::VerticalRocket : ChipType::HorizontalRocket;
  at.action = &game.Start<CreatePowerupAction>(
      {.positionWherePowerupWillBeCreated = at.slot->position, .powerupToCreate = type});
}

bool DiscoChipCombineWithPowerupAffector::canFinish() const {
  return std::ranges::all_of(boltSlots, [&](const BoltSlot& at) {
    return !ShouldReplace(at) || (at.isReplaced && !at.action->isAlive);
  });
}

DiscoPowerupBlast::Params DiscoChipCombineWithPowerupAffector::BlastParams() const {
  DiscoPowerupBlast::Params blast{.originSlot = &originSlot, .powerupSlot = otherSlot};
  for (const BoltSlot& at : boltSlots) {
    if (ShouldReplace(at)) blast.slots.push_back(at.slot);
  }
  return blast;
}

void DiscoChipCombineWithPowerupAffector::AddToInputAffectorExport(InputAffectorExport& record) {
  record.AddAction(std::make_shared<DiscoPowerupBlast>(game, BlastParams()));
}

// Powerups that exist already go off, after the last of them has been created.
void DiscoChipCombineWithPowerupAffector::Cancel() {
  DiscoPowerupBlastAction::Params late{.blast = BlastParams()};
  for (const BoltSlot& at : boltSlots) {
    if (at.isReplaced) late.creations.push_back(at.action);
  }
  Clear();
  if (!late.creations.empty()) game.Start<DiscoPowerupBlastAction>(late);
}

}  // namespace QvMatch3
