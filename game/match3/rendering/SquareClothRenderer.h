// Draws an ordinary piece: the picture of its colour, on the sheet of its ClothDemo, and below it a shadow.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "game/Engine.h"
#include "game/match3/kinds/ItemColor.h"

namespace QvMatch3 {

class ClothDemo;
class Match3Settings;

class SquareClothRenderer : public Drawable {
 public:
  struct ClothTexture {
    ItemColor itemColor = ItemColor::Unknown;
    Ref<Texture> texture;
    Ref<Texture> wantedTexture;  // used while it counts for a goal
    Ref<Sprite> shadow;

    FIELDS(itemColor, texture, wantedTexture, shadow)
  };

  std::vector<ClothTexture> clothTextures;
  Ref<SpriteRenderer> shadowSprite;             // below the piece
  std::vector<Ref<SpriteRenderer>> boxSprites;  // behind it; shown if the game's colours ask for them
  SortingLayer sortingLayer;
  int sortingOrder = 0;

  void SetCloth(ClothDemo* cloth);
  void SetClothTexture(ItemColor itemColor, bool isWanted = false);  // without an entry nothing changes
  void SetBrightness(float brightness);  // multiplies the brightness of its colour

  // Changes the piece's colour as the chosen colour settings say. Authors can always try them out; players
  // see them only if the configuration allows it.
  void UpdateMaterialSettings(const Match3Settings& tuning);

  std::optional<Sorting> sorting() const override { return Sorting{sortingLayer, sortingOrder}; }
  Texture* texture() const override { return texture_; }
  void BuildMesh(MeshBuilder& mesh) override;

  FIELDS_WITH(Drawable, clothTextures, shadowSprite, boxSprites, sortingLayer, sortingOrder)

 private:
  Ref<ClothDemo> cloth_;
  Ref<Texture> texture_;
  ItemColor itemColor_ = ItemColor::Unknown;
  float brightness_ = 1;               // of its colour
  std::optional<Vector3> localScale_;  // as authored
};

}  // namespace QvMatch3
