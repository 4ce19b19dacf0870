// Things that fly: rocket halves, missiles, hammers. Their bodies vanish when they arrive, while trails and
// sparks fade out behind them.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/match3/rendering/PieceVisual.h"

namespace QvMatch3 {

// The body of something that leaves a trail.
class FlyingBody : public PieceVisual {
 public:
  Ref<Object> body;

  float OnGone() override;

  FIELDS_WITH(PieceVisual, body)

 protected:
  float keepParticlesFor_ = 0;  // seconds after the body has gone, as the tuning says
};

class RocketPieceBehaviour : public FlyingBody {
 public:
  Ref<Object> rotatorTransform;  // the rocket in it points down
  std::vector<Ref<Object>> verticalWidgets, horizontalWidgets;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(FlyingBody, rotatorTransform, verticalWidgets, horizontalWidgets)
};

// Shows the powerup that the missile carries. That stays upright, because the direction of a rocket tells
// what it will clear.
class MissileBehaviour : public FlyingBody {
 public:
  Ref<SpriteRenderer> cargo;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(FlyingBody, cargo)
};

class HammerAnimationBehaviour : public PieceVisual {
 public:
  Ref<Object> hammerIcon, powerHammerIcon;
  Vector3 handleEnd{0};  // the point about which it turns, from the middle of the struck cell

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, hammerIcon, powerHammerIcon, handleEnd)
};

}  // namespace QvMatch3
