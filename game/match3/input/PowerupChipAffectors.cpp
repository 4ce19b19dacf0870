#include "game/match3/input/PowerupChipAffectors.h"

#include <utility>

#include "game/match3/tuning/Reaches.h"

namespace QvMatch3 {

// The base class.

PowerupChipAffector::PowerupChipAffector(Match3Game& game, Slot& originSlot,
                                         const PowerupAffectorSettings& settings)
    : ChipAffectorBase(game), originSlot(originSlot), settings_(settings), globalLock_(StillLock()) {}

void PowerupChipAffector::Affect(Slot& slot) {
  globalLock_.LockSlot(&slot);
  affectedSlots_.push_back(&slot);
}

void PowerupChipAffector::AddBolt(Kind kind, IntVector2 start, Slot& end) {
  LightingBolt& bolt = game.CreateLightingBolt(kind, originSlot, end);
  bolt.startSlotPosition = start;
  bolt.startPosition = bolt.endPosition = board.LocalPositionOfCenter(start);
  bolts_.push_back(&bolt);
}

void PowerupChipAffector::GiveBoltsTo(InputAffectorExport& record) {
  record.affectorExports.push_back({&originSlot, std::exchange(bolts_, {})});
}

void PowerupChipAffector::Update() {
  affectorDuration_ += board.currentFrameTime;
  angle_ += board.currentFrameTime * settings_.angleSpeed;
  const Vector3 centre = originSlot.localPositionOfCenter();
  for (Slot* slot : affectedSlots_) slot->offsetPosition += Shake(*slot, centre, settings_, angle_);
  const float grown = InverseLerp(0, settings_.outDuration, affectorDuration_);
  for (LightingBolt* bolt : bolts_) bolt->SetEndPositionFromLerp(grown);
}

void PowerupChipAffector::Clear() {
  for (Slot* slot : affectedSlots_) slot->ResetOffsets();
  for (LightingBolt* bolt : std::exchange(bolts_, {})) game.RemoveFromGame(bolt);
  lockContainer.UnlockAll();
}

// Blasts.

BombChipAffector::BombChipAffector(Match3Game& game, Slot& originSlot, PowerupType type)
    : PowerupChipAffector(game, originSlot, game.tuning.seekingMissleAffectorSettings) {
  const IntVector2 centre = originSlot.position;
  const std::vector<Slot*>& area = type == PowerupType::Seeking ? game.GetSeekingMissleArea(centre)
                                   : type == PowerupType::Bomb  ? game.GetBombArea(centre, Reaches::bomb)
                                                                : game.GetArea(centre, Reaches::doubleBomb);
  const bool hasBolts = type == PowerupType::Seeking || !tuning.playerInputSettings.disableBombLighting;
  for (Slot* slot : area) {
    Affect(*slot);
    if (hasBolts) AddBolt(Kind::Powerup, *slot);
  }
}

// Rockets.

LineChipAffector::LineChipAffector(Match3Game& game, Slot& originSlot, IntVector2 direction)
    : PowerupChipAffector(game, originSlot, game.tuning.powerLineAffectorSettings) {
  const PlayerInputSettings& input = tuning.playerInputSettings;
  const bool isVertical = direction.y != 0;
  for (Slot* slot :
       isVertical ? game.GetVerticalLine(originSlot.position) : game.GetHorizontalLine(originSlot.position)) {
    Affect(*slot);
    if (!input.disableLightingInAffectors && !input.useSimpleLineBolts) AddBolt(Kind::Powerup, *slot);
  }
  if (!input.useSimpleLineBolts) return;
  for (IntVector2 way : {direction, -direction}) {
    Slot* last = game.LastSlotOnDirection(&originSlot, way);
    if (last != &originSlot) AddBolt(Kind::Powerup, *last);
  }
}

PowerCrossChipAffector::PowerCrossChipAffector(Match3Game& game, Slot& originSlot, int radius)
    : PowerupChipAffector(game, originSlot, game.tuning.powerCrossAffectorSettings) {
  const bool isSimple = tuning.playerInputSettings.useSimpleLineBolts;
  const IntVector2 origin = originSlot.position;
  for (Slot* slot : board.slots) {
    if (!slot || slot == &originSlot) continue;
    const int a = std::abs(slot->position.x - origin.x), b = std::abs(slot->position.y - origin.y);
    if (std::min(a, b) > radius) continue;
    Affect(*slot);
    if (isSimple) continue;
    IntVector2 start = origin;
    if (std::min(a, b) > 0) {
      const bool isFromColumn = std::max(a, b) <= radius || b < a;
      (isFromColumn ? start.y : start.x) = isFromColumn ? slot->position.y : slot->position.x;
    }
    AddBolt(Kind::Chip, start, *slot);
  }
  if (!isSimple) return;
  for (IntVector2 axis : {IntVector2::up, IntVector2::left}) {
    for (int j = -radius; j <= radius; ++j) {
      const IntVector2 start = origin + axis * j;
      for (IntVector2 way : {axis.orthogonal(), -axis.orthogonal()}) {
        Slot* last = game.LastSlotOnDirection(game.FirstSlotOnDirection(start, way), way);
        if (last) AddBolt(Kind::Chip, start, *last);
      }
    }
  }
}

}  // namespace QvMatch3
