// Draws an ordinary piece: the picture of its colour, on the sheet of its ClothDemo, and below it a shadow.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/Engine.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

class ClothDemo;

class SquareClothRenderer : public Drawable {
 public:
  struct ClothTexture {
    ItemColor itemColor = ItemColor::Unknown;
    Ref<Texture> texture;
    Ref<Sprite> shadow;

    FIELDS(itemColor, texture, shadow)
  };

  std::vector<ClothTexture> clothTextures;
  Ref<SpriteRenderer> shadowSprite;  // below the piece
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  void SetCloth(ClothDemo* cloth);
  void SetClothTexture(ItemColor itemColor);  // a colour without an entry changes nothing

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return texture_; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, clothTextures, shadowSprite, sortingLayer, sortingOrder)

 private:
  Ref<ClothDemo> cloth_;
  Ref<Texture> texture_;
};

}  // namespace QvMatch3
