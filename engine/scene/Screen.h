// The visible part of the world: upright, centred on the origin, at least 1080 x 1920 units. One unit is one
// pixel of the screen, whatever the window's resolution; screen positions count from the lower left.
//
// A window of another shape shows more of the world, up to the size for which there is scenery. The renderer
// fills the rest of the window.
#pragma once

#include "engine/scene/Component.h"

namespace engine {

class Screen {
 public:
  static constexpr Vector2 least{1080, 1920}, most{1440, 2400};

  static Vector2 Size();
  static void FitInto(Vector2 window);  // adopts its shape; everything anchored to an edge moves at once

  // For desktop tools, which show their own objects to the left and right of the game. The screen then
  // consists of a middle for the game, 1440 wide, and two sides, each at least 960 wide.
  static void ShowSides(bool show);
  static bool hasSides();

  static float PixelsPerUnit();  // of the window last passed to FitInto

  // The screen's rectangle in a window, in window pixels from the lower left: as large as possible, centred.
  static Rect In(Vector2 window);
};

// For the first object of a scene that needs the sides.
class ScreenSides : public Component {
 public:
  void OnEnabled() override { Screen::ShowSides(true); }
  void OnDisabled() override { Screen::ShowSides(false); }
};

}  // namespace engine
