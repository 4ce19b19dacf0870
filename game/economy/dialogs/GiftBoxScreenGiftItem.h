// One gift of a set: its picture and amount.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/VisualStyleSet.h"
#include "game/economy/Gift.h"
#include "game/match3/kinds/ChipType.h"

class GiftBoxScreenGiftItem : public Component {
 public:
  struct GiftTypeStyle {
    GiftType giftType = GiftType::Coins;
    QvMatch3::PowerupType powerupType = QvMatch3::PowerupType::Hammer;
    QvMatch3::BoosterType boosterType = QvMatch3::BoosterType::BombBooster;
    QvMatch3::ChipType chipTypeUsedForRepresentation = QvMatch3::ChipType::Chip;
    Ref<Image> imageRepresentation;  // shows the icon of that piece
    VisualStyleSet style;
    Ref<Label> label;

    bool isApplicable(const Gift& gift) const;
    void Apply() const;

    FIELDS(giftType, powerupType, boosterType, chipTypeUsedForRepresentation, imageRepresentation, style,
           label)
  };

  std::vector<Ref<Transform>> widgetsToHide;
  std::vector<GiftTypeStyle> giftStyles;

  void Init(const Gift& gift);
  const GiftTypeStyle* GetApplicableStyle(const Gift& gift) const;  // the first match; may be null

  FIELDS(widgetsToHide, giftStyles)
};
