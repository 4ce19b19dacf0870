#include "game/match3/rendering/SquareClothRenderer.h"

#include <algorithm>

#include "engine/scene/Object.h"
#include "game/core/AuthoringTool.h"
#include "game/core/ConfigBase.h"
#include "game/match3/rendering/ClothDemo.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

void SquareClothRenderer::SetCloth(ClothDemo* cloth) {
  cloth_ = cloth;
  Redraw();
}

void SquareClothRenderer::SetClothTexture(ItemColor itemColor, bool isWanted) {
  itemColor_ = itemColor;
  auto found = std::ranges::find(clothTextures, itemColor, &ClothTexture::itemColor);
  if (found == clothTextures.end()) return;
  texture_ = isWanted && found->wantedTexture ? found->wantedTexture : found->texture;
  if (shadowSprite) shadowSprite->sprite = found->shadow;
}

void SquareClothRenderer::SetBrightness(float brightness) {
  tone.brightness = brightness_ * brightness;
}

void SquareClothRenderer::UpdateMaterialSettings(const Match3Settings& tuning) {
  const Match3Settings::ChipColorSettings* colors = tuning.GetColorSettings();
  if (!colors || !(AuthoringTool::isOpen() || ConfigBase::instance()->changeChipOnDevice)) return;
  const Match3Settings::ChipChange* change = colors->GetChipChange(itemColor_);
  for (SpriteRenderer* box : boxSprites) {
    if (!box) continue;
    box->object().SetActive(change && colors->hasBoxes);
    if (change) box->tone = {change->boxHue, change->boxSaturation, change->boxBrightness};
  }

  const Match3Settings::ChipChange none, &look = change && change->change ? *change : none;
  tone.hue = look.hue;
  tone.saturation = look.saturation;
  brightness_ = look.brightness;
  if (!look.textureReplace.empty()) texture_ = LoadAsset<Texture>(look.textureReplace);
  if (!localScale_) localScale_ = transform().scale;
  transform().SetLocalScale(*localScale_ * Vector3(look.scale, look.scale, 1));
}

void SquareClothRenderer::BuildMesh(MeshBuilder& mesh) {
  if (cloth_) cloth_->BuildMesh(mesh);
}

}  // namespace QvMatch3
