// Sells a thing of the room: the player drags a star onto it.
#pragma once

#include "engine/ui/Image.h"
#include "game/home/DragToConfirm.h"
#include "game/rooms/screens/DecorateRoomSceneVisualItem.h"

class ConfirmPurchasePanel : public DragToConfirm {
 public:
  struct NamedSprites {
    std::string name;
    Ref<Sprite> iconSprite;  // stored, not read
    Ref<Sprite> backgroundSprite;

    FIELDS(name, iconSprite, backgroundSprite)
  };

  Ref<Image> targetImage;
  Ref<PriceIcon> priceIcon;               // that is dragged
  Ref<Label> how;                         // speaks of a star
  std::vector<NamedSprites> iconSprites;  // that the target can show; a thing that names none has the first

  void Show(DecorateRoomSceneVisualItem& item, DecorateRoomScreen& owner);
  void Close() { HideDrag(); }

  void OnDisabled() override { Close(); }  // the room comes back without it, after thanks for a payment

  FIELDS_WITH(DragToConfirm, targetImage, priceIcon, how, iconSprites)

 protected:
  Vector3 TargetPlace() const override;
  void OnConfirmed() override;
  void OnCancelled() override;

 private:
  Ref<DecorateRoomSceneVisualItem> visualItem;
  Ref<DecorateRoomScreen> screen;
};
