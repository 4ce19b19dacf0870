// Looks along its object's z axis. Board, interface and effects share one upright camera that sees all of the
// screen; others show rooms' characters and cars, often into a render texture. A world without a camera is
// seen as by an upright one at the origin.
//
// Its height and field of view are those on a screen of 1080 x 1920. Another screen shows more on all sides,
// and nothing larger or smaller.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/draw/View.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera : public Component {
 public:
  bool perspective = false;
  float height = 1920;                       // without perspective: the units that it sees from bottom to top
  float fieldOfView = 60;                    // with perspective: degrees from bottom to top
  float nearest = -10000, farthest = 10000;  // along its view

  int order = 0;       // those with a higher one draw later
  int layers = -1;     // a bit for each layer of objects that it sees
  bool clears = true;  // what was there before
  Color background{0, 0, 0, 1};
  Ref<RenderTexture> target;  // none: the screen

  View view() const;
  Vector2 Seen() const;        // without perspective: units across and up
  bool LooksStraight() const;  // along the world's z axis, without perspective

  // The active ones, in the order in which they draw.
  static std::vector<Camera*> InOrder();

  // The view of the first one that draws to the screen.
  static View Main();

  void OnEnabled() override;
  void OnDisabled() override;

  FIELDS(perspective, height, fieldOfView, nearest, farthest, order, layers, clears, background)

 private:
  Vector2 Pixels() const;
  float Taller() const;  // than the least screen: so many times
};

}  // namespace engine
