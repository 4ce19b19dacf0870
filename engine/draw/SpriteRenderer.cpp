#include "engine/draw/SpriteRenderer.h"

namespace engine {

Texture* SpriteRenderer::texture() const {
  return sprite ? sprite->texture.get() : nullptr;
}

void SpriteRenderer::BuildMesh(MeshBuilder& mesh) {
  built_ = {sprite, flipX, flipY};
  if (!sprite) return;
  Rect uv = sprite->Uv();
  if (flipX) uv = {uv.x + uv.width, uv.y, -uv.width, uv.height};
  if (flipY) uv = {uv.x, uv.y + uv.height, uv.width, -uv.height};
  mesh.AddRect(sprite->bounds(), uv);
}

}  // namespace engine
