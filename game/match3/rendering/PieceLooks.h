// The looks of pieces and figures on the board. Each class is a part of a template and shows one kind of
// thing.
#pragma once

#include <optional>

#include "engine/scene/Animator.h"
#include "engine/ui/Label.h"
#include "game/match3/rendering/ClothDemo.h"
#include "game/match3/rendering/PieceVisual.h"
#include "game/match3/rendering/SolidPieceRenderer.h"
#include "game/match3/rendering/SquareClothRenderer.h"

namespace QvMatch3 {

// An ordinary piece: soft, in its colour, and marked while it counts for a goal or a monster. It can vanish
// with an animation of its own, if the tuning allows that.
class ChipBehaviour : public PieceVisual {
 public:
  Ref<SquareClothRenderer> clothRenderer;
  Ref<ClothDemo> cloth;
  Ref<Animator> chipAnimator;    // plays when the piece vanishes; its object is inactive until then
  Ref<Transform> chipTransform;  // chipAnimator animates its scale
  Ref<Object> scalerTransform;   // takes that scale on top of the piece's own

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, clothRenderer, cloth, chipAnimator, chipTransform, scalerTransform)

 private:
  ItemColor color_ = ItemColor::Unknown;
  bool isWanted_ = false;
  int resets_ = -1;
  float height_ = 0;
  std::optional<Vector3> shadowPosition_;  // while the piece is on the ground

  void PutShadow();
};

// A powerup, which is not soft. A rocket may turn.
class PowerupBehaviour : public PieceVisual {
 public:
  Ref<SolidPieceRenderer> pieceRenderer;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, pieceRenderer)

 private:
  ChipType chipType_ = ChipType::Unknown;
};

// A hat with the figure that rises from it. If the hat's supply is limited, it also shows how much is left.
class MagicHatBehaviour : public PieceVisual {
 public:
  struct ChipTypeLook {
    ChipType chipType = ChipType::Unknown;
    std::vector<Ref<Object>> widgetsToShow;

    FIELDS(chipType, widgetsToShow)
  };

  Ref<Object> bunnyTransform;
  Ref<Label> text;
  Ref<Object> nonCountObject;  // shown instead of the count
  std::vector<ChipTypeLook> chipLooks;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, bunnyTransform, text, nonCountObject, chipLooks)

 private:
  ChipType chipType_ = ChipType::Unknown;
  int count_ = -1;
};

// A pot whose flowers come up one by one.
class GrowingElementBehaviour : public PieceVisual {
 public:
  std::vector<Ref<Object>> growingElements;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, growingElements)

 private:
  int level_ = 0;
  float time_ = 0;  // since the last one began to grow
};

// A monster, as large as its place, with what it still wants to eat.
class MonsterElementBehaviour : public PieceVisual {
 public:
  struct Look {
    ItemColor itemColor = ItemColor::Unknown;
    Ref<Sprite> sprite;
    Ref<Sprite> wanted;  // the piece that it eats

    FIELDS(itemColor, sprite, wanted)
  };

  Ref<Object> scalerTransform;
  Ref<SpriteRenderer> monsterSprite;
  Ref<SpriteRenderer> wantedSprite;  // keeps its proportions when the monster is stretched
  std::vector<Look> looks;
  Ref<Label> label;
  Ref<Animator> monsterAnimator;  // has a trigger "eat"

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, scalerTransform, monsterSprite, wantedSprite, looks, label, monsterAnimator)

 private:
  int count_ = -1;

  void ShowKind(const PieceLook& kind);
};

// A figure below the board, upright or on its side.
class BurriedElementBehaviour : public PieceVisual {
 public:
  struct ElementDescriptor {
    IntVector2 size;
    Ref<Object> image;

    FIELDS(size, image)
  };

  std::vector<ElementDescriptor> elements;
  Ref<Object> rotationTransform;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, elements, rotationTransform)

 private:
  bool isShown_ = false;
};

// Shows above a disco ball which pieces it takes.
class FlyingSaucerBehaviour : public PieceVisual {
 public:
  struct VisualStyle {
    ChipType chipType = ChipType::Chip;
    ItemColor itemColor = ItemColor::Unknown;
    std::vector<Ref<Object>> visualItems;

    bool IsApplicable(ChipType type, ItemColor color) const;

    FIELDS(chipType, itemColor, visualItems)
  };

  Ref<SpriteRenderer> iconSprite;
  std::vector<VisualStyle> visualStyles;

  void Show(const Shown& shown, BoardView& view) override;

  FIELDS_WITH(PieceVisual, iconSprite, visualStyles)

 private:
  bool isShown_ = false;
};

}  // namespace QvMatch3
