#include "game/match3/rendering/PlayerInputFollower.h"

#include "game/core/QvUtil.h"

namespace QvMatch3 {

void PlayerInputFollower::Follow(const Fingers& fingers) {
  if (const Finger* pressed = track_.NewFinger(fingers)) {
    track_.Follow(*pressed);
    SetActive(false);
    MoveTo(pressed->pressPlace);
    SetActive(true);
    Clear();  // otherwise the trail would join the last finger's end to this beginning
  }
  const Finger* finger = track_.Find(fingers);
  const Vector2 before(transform().LocalPosition());
  if (finger) MoveTo(finger->place);
  for (ParticleSystem* system : particles) {
    if (system) system->emits = finger && finger->place != before;
  }
  track_.isMouseDown = finger && finger->isDown;
}

void PlayerInputFollower::MoveTo(Vector2 place) {
  transform().SetLocalPosition(Vector3(place, 0));
}

void PlayerInputFollower::SetActive(bool active) {
  for (ParticleSystem* system : particles) QvUtil::SetActive(system, active);
  for (Trail* trail : trails) {
    if (trail) active ? trail->Show() : trail->Hide();
  }
}

void PlayerInputFollower::Clear() {
  for (ParticleSystem* system : particles) {
    if (system) system->Clear();
  }
  for (Trail* trail : trails) {
    if (trail) trail->Clear();
  }
}

}  // namespace QvMatch3
