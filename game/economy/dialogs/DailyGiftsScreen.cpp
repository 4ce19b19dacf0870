#include "game/economy/dialogs/DailyGiftsScreen.h"

#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/economy/dialogs/DailyGiftsScreenGiftCard.h"
#include "game/economy/dialogs/GiftBoxScreen.h"
#include "game/persistence/SavedTogether.h"
#include "game/sdk/AdsController.h"
#include "game/shell/QvSoundSystem.h"

using Orvane::Utils::AdsController;

namespace {

const char* takenTwiceKey = "_daily_gift_double_get";  // 1 if today's gift was taken twice

constexpr int smallCards = 6, columns = 2;

const GiftsDefinitionDB::DailyGifts& Daily() {
  return GiftsDefinitionDB::instance()->dailyGifts;
}

void SaveTakenTwice(bool isTakenTwice) {
  Preferences::SetInt(takenTwiceKey, isTakenTwice);
  Preferences::Save();
}

GiftsDefinition Times(int factor, GiftsDefinition set) {
  for (Gift& gift : set.gifts) {
    gift.amount *= factor;
    gift.hours *= static_cast<float>(factor);
  }
  return set;
}

}  // namespace

void DailyGiftsScreen::Init() {
  isGot_ = Daily().IsGot();
  if (!isGot_) SaveTakenTwice(false);
  const bool isTakenTwice = Preferences::GetInt(takenTwiceKey) > 0;
  QvUtil::SetActive(getButton, !isGot_);
  QvUtil::SetActive(watchVideoButton, !isGot_);
  QvUtil::SetActive(getAgainButton, isGot_ && !isTakenTwice);
  QvUtil::SetActive(gotButton, isGot_ && isTakenTwice);
  ShowCards();
}

// Midnight may pass while the screen is open.
void DailyGiftsScreen::OnFrame() {
  if (Daily().IsGot() != isGot_) Init();
}

void DailyGiftsScreen::ShowCards() {
  const Vector2 card = smallGiftPanels.templateSizeDelta(), big = bigGiftPanels.templateSizeDelta();
  const auto gap = static_cast<float>(padding);
  const Vector2 content(columns * card.x + big.x + 2 * gap, big.y);
  if (RectTransform* screen = object().rect(); screen && scalingTransform) {
    const Rect area = screen->rect();
    const Vector2 fit = Vector2(area.width, area.height) * screenSizePercent / content;
    scalingTransform->SetLocalScale(Vector3(std::min({fit.x, fit.y, 1.0f})));
  }

  auto show = [&](ComponentPool& pool, int index, Vector2 place) {
    auto* panel = pool.Next<DailyGiftsScreenGiftCard>(true);
    if (!panel) return;
    panel->Init(index, Daily().IsSelected(index), Daily().IsGot(index));
    panel->transform().SetLocalPosition(Vector3(place - content / 2.0f, 0));
  };
  smallGiftPanels.Clear();
  bigGiftPanels.Clear();
  for (int index = 0; index < smallCards; ++index) {
    const auto column = static_cast<float>(index % columns), row = static_cast<float>(index / columns);
    show(smallGiftPanels, index,
         {card.x * (column + 0.5f) + gap * (column - 1), big.y / 2 + (card.y + gap) * (1 - row)});
  }
  show(bigGiftPanels, smallCards, Vector2(columns * card.x + gap, 0) + big / 2.0f);
  smallGiftPanels.HideNotUsed();
  bigGiftPanels.HideNotUsed();
}

std::optional<DailyGiftsScreen::Promise> DailyGiftsScreen::TodaysGift() {
  auto* gift = Daily().currentDailyGift();
  if (!gift) return {};
  return Promise{gift->gifts, gift->index, Daily().currentGiftIndex()};
}

void DailyGiftsScreen::ButtonCallback_OnGetButtonClick() {
  auto gift = TodaysGift();
  if (!gift || Daily().IsGot()) return Hide(true);
  GetReward(*gift, false, this);
}

void DailyGiftsScreen::GetRewardForVideo() {
  auto gift = TodaysGift();
  if (!gift) return Hide(true);
  AdsController::ShowRewardVideo(
      [gift = *gift, screen = Ref(this)](int) { GetReward(gift, true, screen.get()); });
}

// A video doubles the gift of a day that is not claimed yet. If the day was claimed before or meanwhile, the
// video gives the gift once more.
void DailyGiftsScreen::GetReward(const Promise& promise, bool isForVideo, DailyGiftsScreen* screen) {
  const int claimed = Daily().currentGiftIndex() + (Daily().IsGot() ? 1 : 0);
  const bool isClaimed = promise.claimed < claimed;
  const GiftsDefinition gifts = Times(isForVideo && !isClaimed ? 2 : 1, promise.gifts);

  SavedTogether given;
  if (!isClaimed) Daily().OnClaimedDailyCoins(promise.moment);
  if (promise.claimed == Daily().currentGiftIndex()) SaveTakenTwice(isForVideo);

  auto* box = screen && screen->object().active() ? FindScreen<GiftBoxScreen>() : nullptr;
  if (!box) {  // the player has left the screen
    gifts.ConsumeGift();
    return AdsController::ShowRewardVideoRewardedToast();
  }
  screen->Hide(false);
  const std::string title = Orvane::Utils::Localization::GetTranslation("Day {0} gift");
  box->Show({.title = QvFormat::Fill(title, promise.index + 1), .giftsDefinition = gifts});
}

void DailyGiftsScreen::ButtonCallback_OnHide() {
  Hide(true);
  QvSoundSystem::Play(SFXType::CancelPress);
}

void DailyGiftsScreen::Hide(bool activateNextScreen) {
  CloseScreen(this, activateNextScreen);
}
