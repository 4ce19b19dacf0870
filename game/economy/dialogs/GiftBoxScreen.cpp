#include "game/economy/dialogs/GiftBoxScreen.h"

#include "game/core/LineUp.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/SavedTogether.h"
#include "game/shell/PlayToEnd.h"
#include "game/shell/QvSoundSystem.h"

using QvMatch3::BoosterType;
using QvMatch3::PowerupType;

namespace {

// The gifts stay for at least this many seconds. Otherwise two quick taps would open and close the box.
constexpr float shortestView = 0.4f;

// One gift of each kind, for developers who switch the screen on without calling Show.
GiftsDefinition Samples() {
  return {{Gift::CreateCoins(1000), Gift::CreatePowerup(PowerupType::Hammer, 2),
           Gift::CreatePowerup(PowerupType::PowerHammer, 3), Gift::CreateBooster(BoosterType::BombBooster, 4),
           Gift::CreateBooster(BoosterType::DiscoBooster, 5),
           Gift::CreateBooster(BoosterType::VerticalRocketBooster, 6), Gift::CreateStars(2),
           Gift::CreateEnergy(1)}};
}

}  // namespace

void GiftBoxScreen::Show(const ShowArguments& arguments) {
  Give(arguments);
  OpenScreen(this);
}

bool GiftBoxScreen::ShowStageGift() {
  auto* gift = GiftsDefinitionDB::instance()->currentGift();
  if (!gift || !gift->isAvailableToCollect()) return false;
  auto* screen = FindScreen<GiftBoxScreen>();
  if (!screen) return false;
  const SavedTogether given;
  const MinorNews ofCelebration;
  gift->ClaimGifts();
  screen->Show(
      {.title = Orvane::Utils::Localization::GetTranslation("Gift Box"), .giftsDefinition = gift->gifts});
  return true;
}

void GiftBoxScreen::Give(const ShowArguments& arguments) {
  showArguments_ = arguments;
  hasGifts_ = true;
  arguments.giftsDefinition.ConsumeGift();
}

void GiftBoxScreen::OnEnabled() {
  if (!hasGifts_) Give({.giftsDefinition = Samples()});
  Init();
  Run(Present());
}

void GiftBoxScreen::Init() {
  QvUtil::SetActive(titleContainer, !showArguments_.title.empty());
  QvUtil::ChangeText(titleText, showArguments_.title);
  QvUtil::Hide(widgetsToHide);
  if (waitForTap) waitForTap->Hide();
  giftItemPool.Clear();
  std::vector<GiftBoxScreenGiftItem*> items;
  for (const Gift& gift : showArguments_.giftsDefinition.gifts) {
    auto* item = giftItemPool.Next<GiftBoxScreenGiftItem>();
    if (!item) break;
    item->Init(gift);
    items.push_back(item);
  }
  giftItemPool.HideNotUsed();
  LineUp(items, Line::Row, padding);
}

Steps GiftBoxScreen::Present() {
  QvUtil::Show(giftBoxContainer);
  QvSoundSystem::Play(SFXType::GiftPresented);
  co_await PlayToEnd(giftBoxAnimator, giftBoxInAnimationName);
  if (waitForTap) co_await waitForTap->DoWaitForTap();
  QvUtil::Hide(giftBoxContainer);
  QvUtil::Show(openContainer);
  QvSoundSystem::Play(SFXType::GiftOpen);
  co_await Seconds{shortestView};
  if (waitForTap) co_await waitForTap->DoWaitForTap();
  QvSoundSystem::Play(SFXType::FlyIn);
  if (showArguments_.onComplete) co_return showArguments_.onComplete();
  CloseScreen(this);
}

void GiftBoxScreen::OnBackKey() {
  if (waitForTap) waitForTap->ButtonCallback_OnTap();
}
