#include "game/economy/dialogs/GiftBoxDisplay.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/shell/QvSoundSystem.h"
#include "game/shell/Toast.h"

using Orvane::Utils::Localization;
using Orvane::Utils::Toast;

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
  if (GiftBoxScreen::ShowStageGift()) return;
  Init();
  auto* gift = GiftsDefinitionDB::instance()->currentGift();
  if (!gift || gift->isAvailableToCollect()) return;
  const auto [passed, needed] = gift->stagesPassedDescriptor();
  const int left = needed - passed;
  QvSoundSystem::Play(SFXType::ButtonPress);
  Toast::ShowMessage(
      left == 1
          ? Localization::GetTranslation("One more level, and the gift is yours!")
          : QvFormat::Fill(Localization::GetTranslation("{0} more levels, and the gift is yours!"), left));
}
