// The part of the world that is seen: upright, centred on the origin, 1080 x 1920 units at least. One unit is
// one pixel of the screen, however many the window has; places on it count from its lower left.
//
// A window of another shape shows more of the world, as far as there is scenery. What is then left of the
// window, the renderer fills.
#pragma once

#include "engine/scene/Component.h"

namespace engine {

class Screen {
 public:
  static constexpr Vector2 least{1080, 1920}, most{1440, 2400};

  static Vector2 Size();
  static void FitInto(Vector2 window);  // takes on its shape; whatever hangs on an edge is there at once

  // For a tool at a desk: the sides of a wide window belong to the screen, too, each at least 960 wide beside
  // a middle of 1440. Such a scene has its own things there; the game's stay in the middle.
  static void ShowSides(bool show);
  static bool hasSides();

  static float PixelsPerUnit();  // of the window that it was last fitted into

  // Where it lies in a window, in the window's pixels from the lower left: as large as possible, in the
  // middle.
  static Rect In(Vector2 window);
};

// On the first object of a scene that asks for the sides.
class ScreenSides : public Component {
 public:
  void OnEnabled() override { Screen::ShowSides(true); }
  void OnDisabled() override { Screen::ShowSides(false); }
};

}  // namespace engine
