// The button of one powerup, with how many the player owns.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/economy/PriceTables.h"

namespace QvMatch3 {

class PowerupsPanel;

class PowerupsPanelPowerup : public Component {
 public:
  struct PowerupDefinition {
    PowerupType powerupType = PowerupType::Hammer;
    Ref<RectTransform> container;  // its look

    FIELDS(powerupType, container)
  };

  struct ItemStyle {
    Ref<Image> image;
    Color color;

    FIELDS(image, color)

    void Apply() const;
  };
  struct ItemStyleSet {
    std::vector<ItemStyle> styleChanges;

    FIELDS(styleChanges)

    void Apply() const {
      for (const ItemStyle& style : styleChanges) style.Apply();
    }
  };

  std::vector<Ref<RectTransform>> objectsToHide;
  std::vector<PowerupDefinition> powerups;
  Ref<RectTransform> arrowAnimator;  // points at it when only a powerup can help
  Ref<Label> countLabel;
  ItemStyleSet activeStyle, notActiveStyle;

  void Init(const PowerupsDB::PowerupDefinition& of, PowerupsPanel& in);
  void ShowArrow();  // if the player owns one
  const PowerupDefinition* GetDefinition(const PowerupsDB::PowerupDefinition& of) const;

  const PowerupsDB::PowerupDefinition* powerup() const { return powerup_; }

  void ButtonCallback_OnPressed();

  HANDLERS(ButtonCallback_OnPressed)
  FIELDS(objectsToHide, powerups, arrowAnimator, countLabel, activeStyle, notActiveStyle)

 private:
  PowerupsPanel* panel_ = nullptr;
  const PowerupsDB::PowerupDefinition* powerup_ = nullptr;
};

}  // namespace QvMatch3
