#include "game/economy/dialogs/GiftBoxDisplay.h"

#include "game/core/QvUtil.h"
#include "game/economy/dialogs/GiftBoxScreen.h"

void GiftBoxDisplay::Init() {
  auto* gift = GiftsDefinitionDB::instance()->currentGift();
  QvUtil::SetActive(mainContainer, gift);
  if (!gift) return;
  const auto [passed, needed] = gift->stagesPassedDescriptor();
  QvUtil::SetFill(fillSprite, gift->progress());
  QvUtil::ChangeText(countLabel, Concat(passed, "/", needed));
  QvUtil::SetActive(buttonContainer, gift->isAvailableToCollect());
}

void GiftBoxDisplay::ButtonCallback_OnClick() {
  if (!GiftBoxScreen::ShowStageGift()) Init();
}
