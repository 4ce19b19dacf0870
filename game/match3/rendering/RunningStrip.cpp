#include "game/match3/rendering/RunningStrip.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace QvMatch3 {

void RunningStrip::Clear() {
  shape_.Clear();
  Redraw();
}

// The picture is split where its end meets its beginning, so that the texture needn't repeat.
void RunningStrip::AddCell(Vector2 centre, Vector2 way, float offset, Color color, float fade) {
  const Vector2 right{way.y, -way.x};
  const float cut = offset - std::floor(offset);
  std::array edges{0.0f, fade, cut, 1 - fade, 1.0f};
  std::ranges::sort(edges);
  for (size_t i = 1; i < edges.size(); ++i) {
    const float from = edges[i - 1], to = edges[i];
    if (to <= from) continue;
    auto corner = [&](float x, float y) {
      const Vector2 place = centre + right * (x - 0.5f) + way * (y - 0.5f);
      Color faded = color;
      if (fade > 0) faded.a *= Clamp01(std::min(y, 1 - y) / fade);
      return Vertex{
          .position = {place, 0}, .color = faded, .uv = {Vector2(x, from < cut ? y + 1 - cut : y - cut)}};
    };
    shape_.AddQuad({corner(0, from), corner(0, to), corner(1, to), corner(1, from)});
  }
  Redraw();
}

}  // namespace QvMatch3
