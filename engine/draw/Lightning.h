// A jagged, restless line of light between two places that may move.
//
// Its kinks stand at fixed distances from the source, so that one that grows shoots forward instead of being
// stretched. Each swerves from one side to another, and never stands still.
#pragma once

#include "engine/draw/ColorKeys.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Transform.h"

namespace engine {

class Lightning : public Drawable {
 public:
  Ref<Transform> source, destination;

  float width = 0.3f;  // in the object's own units, like all lengths here
  float kinkEvery = 0.3f;
  float swerve = 0.15f;     // how far at most, to either side
  float restlessness = 14;  // new shapes a second
  int strands = 2;          // each of a shape of its own, the second and further ones thinner
  Ref<Sprite> sprite;
  bool additive = true;
  ColorKeys colorOverLength;
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  void OnEnabled() override;
  void OnSettled() override;

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return sprite ? sprite->texture.get() : nullptr; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, source, destination, width, kinkEvery, swerve, restlessness, strands, sprite,
              additive, colorOverLength, sortingLayer, sortingOrder)

 private:
  uint64_t seed_ = 0;  // of the first shape; each further one has the next
  float shape_ = 0;    // which it has, and how far on the way to the next one

  float Swerve(int strand, int kink) const;  // -1 to 1
};

}  // namespace engine
