// The trail of light or smoke behind a moving object.
//
// It starts afresh whenever it is shown or cleared, or its object becomes active, so that nothing connects
// the old place with the new one. Clear it after the object has jumped to another place.
#pragma once

#include <deque>

#include "engine/draw/ColorKeys.h"
#include "engine/draw/Drawable.h"
#include "engine/draw/Sprite.h"

namespace engine {

class Trail : public Drawable {
 public:
  float lifetime = 0.4f;  // of each of its places, in seconds
  float width = 0.5f;     // where the object is, in its own units
  Curve widthOverLife;    // a factor; absent: it narrows to a point
  float spacing = 0.1f;   // between the places that it remembers
  bool emits = true;      // false: it stops growing, and fades
  Ref<Sprite> sprite;
  bool additive = false;
  ColorKeys colorOverLife;
  std::optional<SortingLayer> sortingLayer;  // absent: by its place in the user interface's tree
  int sortingOrder = 0;

  void Show();
  void Hide();  // at once
  void Clear();
  bool IsAlive() const { return enabled() && visible && (emits || !places_.empty()); }

  void OnEnabled() override { Clear(); }
  void OnSettled() override;

  std::optional<Sorting> sorting() const override;
  Texture* texture() const override { return sprite ? sprite->texture.get() : nullptr; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, lifetime, width, widthOverLife, spacing, emits, sprite, additive, colorOverLife,
              sortingLayer, sortingOrder)

 private:
  struct Place {  // in the world
    Vector2 place;
    float age, width;
  };
  std::deque<Place> places_;  // the newest first
};

}  // namespace engine
