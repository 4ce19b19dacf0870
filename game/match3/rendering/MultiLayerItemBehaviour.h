// Things that show how many layers they have left: boxes, chains, baskets, rocks, slates, ice, pickups. One
// template has pictures for each kind that it serves.
#pragma once

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Object.h"
#include "game/match3/rendering/PieceVisual.h"

namespace QvMatch3 {

// A picture for each number of layers, the one for the last layer first.
struct Layers {
  std::vector<Ref<Sprite>> pictures;

  void ShowLayer(SpriteRenderer* renderer, int index) const;  // takes the nearest layer that has a picture
};

// Hides the piece that something covers, and shows it again afterwards.
class HiddenPiece {
 public:
  void Set(Object* piece) {
    if (piece_ == piece) return;
    if (piece_) piece_->SetActive(true);
    piece_ = piece;
    if (piece) piece->SetActive(false);
  }

 private:
  Ref<Object> piece_;
};

class MultiLayerItemBehaviour : public PieceVisual {
 public:
  struct LayerSet : Layers {
    ChipType chipType = ChipType::Unknown;
    Ref<Sprite> shadow;

    FIELDS(chipType, pictures, shadow)
  };

  Ref<SpriteRenderer> picture, shadowSprite;
  std::vector<LayerSet> layerSetList;
  Ref<Object> emptyChipTransform;   // shown in a basket without a piece
  Ref<Object> slotPatterTransform;  // shown on the darker half of the floor
  bool isChipActive = true;         // the piece in it stays visible

  void Show(const Shown& shown, BoardView& view) override;
  float OnGone() override;

  FIELDS_WITH(PieceVisual, picture, shadowSprite, layerSetList, emptyChipTransform, slotPatterTransform,
              isChipActive)

 private:
  const LayerSet* shownSet_ = nullptr;
  int shownLayer_ = 0;
  HiddenPiece hidden_;

  const LayerSet* GetLayerSet(ChipType chipType) const;
};

// Ice. Its look depends on the piece under it, and it may hide that piece.
class IceBehaviour : public PieceVisual {
 public:
  struct GraphicsDefinition : Layers {
    struct TypeDefinition {
      ChipType chipType = ChipType::Chip;
      ItemColor itemColor = ItemColor::Unknown;

      FIELDS(chipType, itemColor)
    };

    std::vector<TypeDefinition> types;
    bool isForAnyChip = false;
    bool isChipActive = true;  // the piece stays visible

    bool ContainsType(ChipType type, ItemColor color) const;

    FIELDS(types, isForAnyChip, isChipActive, pictures)
  };

  Ref<SpriteRenderer> picture;
  std::vector<GraphicsDefinition> graphics;

  void Show(const Shown& shown, BoardView& view) override;
  float OnGone() override;

  FIELDS_WITH(PieceVisual, picture, graphics)

 private:
  struct Key {
    ChipType type = ChipType::Unknown;
    ItemColor color = ItemColor::Unknown;
    int layer = -1;

    bool operator==(const Key&) const = default;
  };
  Key shown_;
  const GraphicsDefinition* definition_ = nullptr;
  HiddenPiece hidden_;
};

}  // namespace QvMatch3
