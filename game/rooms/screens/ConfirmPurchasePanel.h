// Sells a thing of the room: the player drags a star onto it.
#pragma once

#include "engine/ui/Image.h"
#include "game/home/DragToConfirm.h"
#include "game/rooms/screens/DecorateRoomSceneVisualItem.h"

class ConfirmPurchasePanel : public DragToConfirm {
 public:
  struct NamedSprites {
    std::string name;
    Ref<Sprite> iconSprite;  // kept, but not used
    Ref<Sprite> backgroundSprite;

    FIELDS(name, iconSprite, backgroundSprite)
  };

  Ref<Image> targetImage;
  Ref<PriceIcon> priceIcon;               // of the icon that is dragged
  Ref<Label> how;                         // mentions a star, so it is hidden for coins
  std::vector<NamedSprites> iconSprites;  // for the target; a thing that names none gets the first

  void Show(DecorateRoomSceneVisualItem& item, DecorateRoomScreen& owner);
  void Close() { HideDrag(); }

  void OnDisabled() override { Close(); }  // so that it is closed when the room is shown again

  FIELDS_WITH(DragToConfirm, targetImage, priceIcon, how, iconSprites)

 protected:
  Vector3 TargetPlace() const override;
  void OnConfirmed() override;
  void OnCancelled() override;

 private:
  Ref<DecorateRoomSceneVisualItem> visualItem;
  Ref<DecorateRoomScreen> screen;
};
