#include "game/match3/rendering/LightingBoltVisual.h"

#include "engine/scene/Object.h"

namespace QvMatch3 {

void LightingBoltVisual::Show(const LightingBolt& shown) {
  if (!bolt || !bolt->source || !bolt->destination) return;
  transform().SetLocalPosition({0, 0, 0});
  bolt->source->SetLocalPosition(shown.startPosition);
  bolt->destination->SetLocalPosition(shown.endPosition);
}

void LightingBoltVisual::HideParticle() {
  if (particleTransform) particleTransform->SetActive(false);
}

}  // namespace QvMatch3
