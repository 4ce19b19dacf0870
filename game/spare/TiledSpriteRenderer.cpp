#include "game/spare/TiledSpriteRenderer.h"

namespace QvMatch3 {

void TiledSpriteRenderer::Clear() {
  shape_.Clear();
  Redraw();
}

void TiledSpriteRenderer::DrawRectangle(const Rect& place, const Rect& uv) {
  shape_.AddRect(place, uv);
  Redraw();
}

}  // namespace QvMatch3
