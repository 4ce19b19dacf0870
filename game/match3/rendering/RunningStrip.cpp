#include "game/match3/rendering/RunningStrip.h"

#include <cmath>

namespace QvMatch3 {

void RunningStrip::Clear() {
  shape_.Clear();
  Redraw();
}

// The picture is cut where its end meets its beginning, so that it needs no texture that repeats.
void RunningStrip::AddCell(Vector2 centre, Vector2 way, float offset, Color color) {
  const Vector2 right{way.y, -way.x};
  const float cut = offset - std::floor(offset);
  auto add = [&](float from, float to, float fromV, float toV) {
    if (to <= from) return;
    auto corner = [&](float x, float y, float v) {
      const Vector2 place = centre + right * (x - 0.5f) + way * (y - 0.5f);
      return Vertex{.position = {place, 0}, .color = color, .uv = {Vector2(x, v)}};
    };
    shape_.AddQuad({corner(0, from, fromV), corner(0, to, toV), corner(1, to, toV), corner(1, from, fromV)});
  };
  add(0, cut, 1 - cut, 1);
  add(cut, 1, 0, 1 - cut);
  Redraw();
}

}  // namespace QvMatch3
