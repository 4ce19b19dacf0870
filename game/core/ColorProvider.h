// Eight colours that are easy to tell apart, for debugging and for the level editor.
#pragma once

#include <array>

#include "engine/base/Maths.h"
#include "game/Engine.h"

struct ColorProvider {
  std::array<Color, 8> colors{{{1, 0, 0, 1},
                               {0, 1, 0, 1},
                               {0, 0, 1, 1},
                               {0, 1, 1, 1},
                               {0.5f, 0.5f, 0.5f, 1},
                               {1, 0, 1, 1},
                               {1, 1, 1, 1},
                               {1, 0.9215686f, 0.0156863f, 1}}};

  const Color& GetColor(int index) const { return colors[index < 0 ? 0 : index % colors.size()]; }
};
