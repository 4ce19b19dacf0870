// Sells a thing of the room: the player drags a star onto it.
#pragma once

#include "game/home/DragToConfirm.h"
#include "game/rooms/screens/DecorateRoomSceneVisualItem.h"

class ConfirmPurchasePanel : public DragToConfirm {
 public:
  void Show(DecorateRoomSceneVisualItem& item, DecorateRoomScreen& owner);
  void Close() { HideDrag(); }

 protected:
  Vector3 TargetPlace() const override;
  void OnConfirmed() override;
  void OnCancelled() override;

 private:
  Ref<DecorateRoomSceneVisualItem> visualItem;
  Ref<DecorateRoomScreen> screen;
};
