#include "engine/draw/SpriteRenderer.h"

#include <utility>

namespace engine {

Rect SpriteRenderer::bounds() const {
  if (!sprite) return {};
  Vector2 size = sprite->size() / sprite->pixelsPerUnit;
  return {-size.x / 2, -size.y / 2, size.x, size.y};
}

Texture* SpriteRenderer::texture() const {
  return sprite ? sprite->texture.get() : nullptr;
}

void SpriteRenderer::BuildMesh(MeshBuilder& mesh) {
  if (!sprite) return;
  Rect uv = sprite->Uv();
  if (flipX) uv = {uv.x + uv.width, uv.y, -uv.width, uv.height};
  if (flipY) uv = {uv.x, uv.y + uv.height, uv.width, -uv.height};
  mesh.AddRect(bounds(), uv);
}

}  // namespace engine
