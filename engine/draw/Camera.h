// A camera that looks along its object's z axis. Board, user interface and effects share one upright camera
// that sees the whole screen. Others can draw into a render texture. Without any camera the world is drawn as
// by an upright one at the origin.
//
// The height and the field of view apply to a screen of 1080 x 1920. A larger screen shows more on all sides,
// at the same scale.
#pragma once

#include "engine/draw/RenderTexture.h"
#include "engine/draw/View.h"
#include "engine/scene/Component.h"

namespace engine {

class Camera : public Component {
 public:
  bool perspective = false;
  float height = 1920;                       // without perspective: units that it sees from bottom to top
  float fieldOfView = 60;                    // with perspective: degrees from bottom to top
  float nearest = -10000, farthest = 10000;  // along its view

  int order = 0;       // cameras with a higher order draw later
  int layers = -1;     // a bit for each layer of objects that it sees
  bool clears = true;  // erases the earlier picture first
  Color background{0, 0, 0, 1};
  Ref<RenderTexture> target;  // null: the screen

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
  float Taller() const;  // the screen's height divided by that of the least screen
};

}  // namespace engine
