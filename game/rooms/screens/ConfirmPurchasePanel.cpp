#include "game/rooms/screens/ConfirmPurchasePanel.h"

#include "game/core/QvUtil.h"
#include "game/rooms/screens/DecorateRoomScreen.h"

void ConfirmPurchasePanel::Show(DecorateRoomSceneVisualItem& item, DecorateRoomScreen& owner) {
  visualItem = &item;
  screen = &owner;
  auto& thing = item.visualObjectBehaviour->visualObject;
  auto target = std::ranges::find(iconSprites, thing.sceneObjectInfo.iconSpriteName, &NamedSprites::name);
  if (target == iconSprites.end()) target = iconSprites.begin();
  if (target != iconSprites.end()) QvUtil::SetSprite(targetImage, target->backgroundSprite);
  const SingleCurrencyPrice& price = thing.sceneObjectInfo.price;
  priceIcon->Show(price.currency);
  QvUtil::SetActive(how, price.currency == CurrencyType::diamonds);
  ShowDrag(thing.displayName(), price.cost, thing.sceneObjectInfo.autoSelect);
}

Vector3 ConfirmPurchasePanel::TargetPlace() const {
  return visualItem->scene().PSDToWorldPoint(visualItem->visualObjectBehaviour->iconHandlePosition());
}

void ConfirmPurchasePanel::OnConfirmed() {
  screen->ConfirmPurchasePanelCallback_OnConfirm(*visualItem);
}

void ConfirmPurchasePanel::OnCancelled() {
  screen->ConfirmPurchasePanelCallback_OnClosed();
}
