// A source of small pictures that fly, turn, change and vanish: sparks, splinters, stuffing.
//
// It starts when its object becomes active. From then on IsAlive() is true until the last particle is gone,
// also in runs without a screen. Lengths are in the object's own units, angles in degrees, times in seconds.
#pragma once

#include "engine/draw/Between.h"
#include "engine/draw/ColorKeys.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Plane.h"
#include "engine/draw/Sprite.h"

namespace engine {

class ParticleSystem : public Drawable {
 public:
  struct Burst {
    float time = 0;
    Between count = 1;

    FIELDS(time, count)
  };

  // How many particles are emitted, and when.
  float delay = 0;
  float duration = 1;  // of the emission
  bool loop = false;   // starts again, for ever
  bool emits = true;
  float rate = 10;            // particles per second
  std::vector<Burst> bursts;  // in order of time
  bool staysBehind = false;   // particles keep their place in the world when the source moves

  // Where they start and how they fly.
  Vector2 area{0};       // anywhere in a rectangle of this size ...
  Ref<Texture> shape;    // ... or only where this picture, stretched over it, is visible
  Between radius = 0;    // distance from there, in the direction of flight
  float direction = 90;  // 0 is to the right, 90 up
  float spread = 360;    // the angle over which the directions are spread evenly
  Between speed = 1;
  float gravity = 0;  // downward in the world, whichever way the source is turned
  float drag = 0;     // the share of its speed that a particle loses per second, at first
  Between lifetime = 1;

  // How they look.
  Ref<Sprite> sprite;
  int variants = 1;       // the sprite contains this many pictures side by side; each particle shows one
  bool additive = false;  // adds light
  Between size = 1;       // height; the width follows from the picture
  Curve sizeOverLife;
  Between turn = 0, spin = 0;  // at the start; per second
  bool alongWay = false;       // the right side points in the direction of flight
  ColorBetween startColor;
  ColorKeys colorOverLife;

  std::optional<SortingLayer> sortingLayer;  // absent: by its place in the user interface's tree
  int sortingOrder = 0;

  // Whether this system, or one below it, still emits or has live particles.
  bool IsAlive() const;
  int ParticleCount() const { return static_cast<int>(particles_.size()); }

  // Removes all particles. New ones start from where the source is then.
  void Clear();

  void OnEnabled() override;
  void OnSettled() override;
  void OnDisabled() override { Clear(); }

  std::optional<Sorting> sorting() const override;
  Texture* texture() const override { return sprite ? sprite->texture.get() : nullptr; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, delay, duration, loop, emits, rate, bursts, staysBehind, area, shape, radius,
              direction, spread, speed, gravity, drag, lifetime, sprite, variants, additive, size,
              sizeOverLife, turn, spin, alongWay, startColor, colorOverLife, sortingLayer, sortingOrder)

 private:
  struct Particle {  // in world space if staysBehind, otherwise in the object's
    Vector2 place, velocity;
    float age, life, size, turn, spin;
    Color color;
    int variant;
  };

  // The effect of a time step, which is the same for all particles.
  struct Step {
    float time, keep, reach;  // the share of speed that remains, and the distance flown per unit of speed
    Vector2 pull, fall;       // changes by gravity: of the speed, and of the place

    Step(float time, float drag, Vector2 gravity);
    void Move(Particle& particle) const;
  };

  std::vector<Particle> particles_;  // the oldest first
  float time_ = 0, nextOfFlow_ = 0;
  size_t nextBurst_ = 0;
  std::optional<Plane> last_;  // the source in the last frame; absent: it has just appeared

  bool WillEmit() const;
  void Emit(const Plane& now, float step, Vector2 gravity);
  void EmitCycle(const Plane& now, float step, Vector2 gravity);
  void Add(const Plane& source, float share, float age, Vector2 gravity);
};

}  // namespace engine
