// The light that a finger draws over a board. It follows the same fingers as the game, even while the game
// ignores them.
#pragma once

#include "engine/draw/ParticleSystem.h"
#include "engine/draw/Trail.h"
#include "game/match3/input/Finger.h"

namespace QvMatch3 {

class PlayerInputFollower : public Component {
 public:
  // Each is on an object of its own, and emits while the finger moves.
  std::vector<Ref<ParticleSystem>> particles;
  std::vector<Ref<Trail>> trails;

  void Follow(const Fingers& fingers);  // once a frame

  void SetActive(bool active);
  void Clear();

  void OnEnabled() override { SetActive(false); }

  FIELDS(particles, trails)

 private:
  FingerTrack track_;

  void MoveTo(Vector2 place);
};

}  // namespace QvMatch3
