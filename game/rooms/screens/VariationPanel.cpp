#include "game/rooms/screens/VariationPanel.h"

#include "engine/base/Clock.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/rooms/screens/DecorateRoomScreen.h"
#include "game/rooms/screens/RoomEvents.h"
#include "game/shell/FadingPicture.h"

void VariationPanel::Show(DecorateRoomScreen& owner, DecorateRoomSceneVisualItem& item, InitParams params) {
  screen = &owner;
  uiItem = &item;
  initParams = params;
  isVariationChanged = false;
  time_ = 0;
  VisualObjectBehaviour& thing = *item.visualObjectBehaviour;
  variationIndexAtStart = thing.visualObject.ownedVariationIndex();
  QvUtil::Show(&item);
  item.HideButton();
  item.ShowMarkers();
  QvUtil::ChangeText(nameLabel, Orvane::Utils::Localization::GetTranslation(
                                    Concat("RoomItemName/", thing.visualObject.displayName())));
  QvUtil::Show(this);

  buttonPool.Clear();
  buttons_.clear();
  arePicturesShown_ = false;
  const int count = static_cast<int>(thing.variations.size());
  const float step = buttonPool.templateSizeDelta().x + buttonPadding;
  for (int i = 0; i < count; ++i) {
    auto* button = buttonPool.Next<VariationButton>(true);
    button->transform().SetLocalPosition(
        {step * (static_cast<float>(i) - static_cast<float>(count - 1) / 2), 0, 0});
    button->Init(*this, thing, i);
    buttons_.push_back(button);
  }
  buttonPool.HideNotUsed();
  if (auto* look = thing.activeVariation())
    look->ScaleAnimation(0, false, thing.visualObject.animationSettingsName());
}

float VariationPanel::CoveredHeight() const {
  return highest->WorldCorners()[1].y - object().rect()->WorldCorners()[0].y;
}

void VariationPanel::OnFrame() {
  time_ += Clock::FrameTime();
  const auto* scene = screen->scene();  // null if another device's progress has another room
  if (arePicturesShown_ || !scene || !scene->pictures.done()) return;
  arePicturesShown_ = true;
  if (RoomsDB::instance()->ActiveRoom()->LeaveOutDamaged()) {
    for (VariationButton* button : buttons_)
      button->Init(*this, *button->visualObjectBehaviour, button->variationIndex);
  }
  for (VariationButton* button : buttons_) button->ShowPicture();
}

void VariationPanel::OnDisabled() {
  QvUtil::Hide(this);
  thanks_.reset();
}

void VariationPanel::OnChosen() {
  isVariationChanged = true;
  VisualObjectBehaviour& thing = *uiItem->visualObjectBehaviour;
  thing.SetVisualState();
  if (auto* look = thing.activeVariation())
    look->ScaleAnimation(0, false, thing.visualObject.animationSettingsName());
  for (VariationButton* button : buttons_) button->ShowChosen();
}

void VariationPanel::OnBackgroundClick() {
  if (time_ < introDuration) return;  // the second of two quick taps on the thing that opened it
  FadingPicture::Leave(object());
  QvUtil::Hide(this);
  auto& thing = uiItem->visualObjectBehaviour->visualObject;  // the item may get another thing in the call
  screen->VariationPanelCallback_OnClosed(*this);
  if (thing.ownedVariationIndex() == variationIndexAtStart) return;
  Analytics::RoomItemChangedEvent event;
  event.SetItem(*screen, thing);
  event.Send();
}
