#include "game/match3/input/CombineChipAffectors.h"

namespace QvMatch3 {

CombineChipAffectors::CombineChipAffectors(Match3Game& game, Slot& slot, Slot& mixSlot)
    : ChipAffectorBase(game),
      slot_(slot),
      mixSlot_(mixSlot),
      bolt_(&game.CreateLightingBolt(LightingBolt::Kind::Powerup, slot, mixSlot)) {}

void CombineChipAffectors::Update() {
  const CombineChipAffectorSettings& settings = tuning.combineChipAffectorSettings;
  time_ += board.currentFrameTime;
  const float way = InverseLerp(0, settings.durationToGetClose, time_);
  const float scale = Lerp(1.0f, settings.maxScale, way);
  slot_.offsetPosition = (mixSlot_.localPositionOfCenter() - slot_.localPositionOfCenter()) *
                         Clamp01(way * settings.normalizedClosePosition);
  mixSlot_.offsetScale = {scale, scale, scale};
  bolt_->SetPositionFromSlots();
}

void CombineChipAffectors::Clear() {
  game.RemoveFromGame(bolt_);
  for (Slot* slot : {&slot_, &mixSlot_}) slot->ResetOffsets();
}

}  // namespace QvMatch3
