// A source of small pictures that fly, turn, change and vanish: sparks, splinters, stuffing.
//
// It starts when its object becomes active, and is alive from within that call until its last particle is
// gone, on a screen or without one. Lengths are in the object's own units, angles in degrees, times in
// seconds.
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

  // How many come, and when.
  float delay = 0;
  float duration = 1;  // of the emission
  bool loop = false;   // it begins again, for ever
  bool emits = true;
  float rate = 10;            // so many a second
  std::vector<Burst> bursts;  // in order of time
  bool staysBehind = false;   // where it is in the world, when the source moves on

  // Where they start and how they fly.
  Vector2 area{0};       // anywhere in a rectangle of that size ...
  Ref<Texture> shape;    // ... or only where this picture, as large as that, shows something
  Between radius = 0;    // and so far off, the way that they fly
  float direction = 90;  // 0 is to the right, 90 up
  float spread = 360;    // the angle that they share evenly
  Between speed = 1;
  float gravity = 0;  // downward in the world, whichever way the source is turned
  float drag = 0;     // the share of its speed that one loses at first, a second
  Between lifetime = 1;

  // How they look.
  Ref<Sprite> sprite;
  int variants = 1;       // the picture holds so many side by side; each shows one of them
  bool additive = false;  // it is light
  Between size = 1;       // height; the width follows from the picture
  Curve sizeOverLife;
  Between turn = 0, spin = 0;  // at the start; a second
  bool alongWay = false;       // their right side goes first
  ColorBetween startColor;
  ColorKeys colorOverLife;

  std::optional<SortingLayer> sortingLayer;  // none: at its place in the interface's tree
  int sortingOrder = 0;

  // It, or one below it, still emits or has live particles.
  bool IsAlive() const;
  int ParticleCount() const { return static_cast<int>(particles_.size()); }

  // All particles are gone, and what comes next starts where it stands then.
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
  struct Particle {  // in the world's space when it stays behind, else in the object's
    Vector2 place, velocity;
    float age, life, size, turn, spin;
    Color color;
    int variant;
  };

  // What a step of time does to all of them alike.
  struct Step {
    float time, keep, reach;  // the share of its speed that one keeps, and the time that this speed lasts for
    Vector2 pull, fall;       // by gravity: of its speed, and of its place

    Step(float time, float drag, Vector2 gravity);
    void Move(Particle& particle) const;
  };

  std::vector<Particle> particles_;  // the oldest first
  float time_ = 0, nextOfFlow_ = 0;
  size_t nextBurst_ = 0;
  std::optional<Plane> last_;  // how it stood in the last frame; none: it has just come here

  bool WillEmit() const;
  void Emit(const Plane& now, float step, Vector2 gravity);
  void EmitCycle(const Plane& now, float step, Vector2 gravity);
  void Add(const Plane& source, float share, float age, Vector2 gravity);
};

}  // namespace engine
