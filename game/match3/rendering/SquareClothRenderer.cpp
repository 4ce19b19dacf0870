#include "game/match3/rendering/SquareClothRenderer.h"

#include <algorithm>

#include "game/match3/rendering/ClothDemo.h"

namespace QvMatch3 {

void SquareClothRenderer::SetCloth(ClothDemo* cloth) {
  cloth_ = cloth;
  Redraw();
}

void SquareClothRenderer::SetClothTexture(ItemColor itemColor) {
  auto found = std::ranges::find(clothTextures, itemColor, &ClothTexture::itemColor);
  if (found == clothTextures.end()) return;
  texture_ = found->texture;
  if (shadowSprite) shadowSprite->sprite = found->shadow;
}

void SquareClothRenderer::BuildMesh(MeshBuilder& mesh) {
  if (cloth_) cloth_->BuildMesh(mesh);
}

}  // namespace QvMatch3
