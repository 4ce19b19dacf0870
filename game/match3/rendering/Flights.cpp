#include "game/match3/rendering/Flights.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "engine/scene/Object.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/rendering/BoardView.h"
#include "game/match3/rendering/Icons.h"

namespace QvMatch3 {
namespace {

void SetActive(const Ref<Object>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

float FlyingBody::OnGone() {
  SetActive(body, false);
  for (auto* trail : object().GetAllBelow<Trail>()) trail->emits = false;
  for (auto* sparks : object().GetAllBelow<ParticleSystem>()) sparks->emits = false;
  return keepParticlesFor_;
}

void RocketPieceBehaviour::Show(const Shown& shown, BoardView& view) {
  keepParticlesFor_ = view.game().tuning.flyRocketPieceSettings.keepParticlesFor;
  const IntVector2 way = shown.look.direction;
  const float turn = way.x > 0 ? 90 : way.x < 0 ? 270 : way.y > 0 ? 180 : 0;
  if (rotatorTransform) rotatorTransform->transform().SetLocalEuler({0, 0, turn});
  for (const Ref<Object>& widget : verticalWidgets) SetActive(widget, way.y != 0);
  for (const Ref<Object>& widget : horizontalWidgets) SetActive(widget, way.x != 0);
}

void MissileBehaviour::Show(const Shown& shown, BoardView& view) {
  keepParticlesFor_ = view.game().tuning.seekingMissileSettings.keepParticlesFor;
  if (!cargo || shown.look.chipType == ChipType::Unknown) return;
  if (!cargo->sprite) cargo->sprite = IconOf(view.game().tuning, shown.look.chipType, ItemColor::Unknown);
  cargo->transform().SetLocalEuler({0, 0, -shown.localRotationOffset});
}

void HammerAnimationBehaviour::Show(const Shown& shown, BoardView&) {
  transform().SetLocalPosition(shown.localPosition + handleEnd);
  SetActive(hammerIcon, !shown.look.isPowerHammer);
  SetActive(powerHammerIcon, shown.look.isPowerHammer);
}

}  // namespace QvMatch3
