// A jagged, restless line of light between two places that may move.
//
// Its kinks are at fixed distances from the source, so that a growing line shoots forward instead of being
// stretched. They keep swerving from side to side.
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
  int strands = 2;          // each has its own shape; all but the first are thinner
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
  uint64_t seed_ = 0;  // of the current shape; the next shape has the next seed
  float shape_ = 0;    // progress from the current shape to the next, 0 to 1

  float Swerve(int strand, int kink) const;  // -1 to 1
};

}  // namespace engine
