#include "game/economy/dialogs/OutOfLivesDialog.h"

#include "engine/store/Preferences.h"
#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"
#include "game/core/Ticks.h"
#include "game/economy/EconomyEvents.h"
#include "game/economy/EnergyControlConfig.h"
#include "game/economy/EnergyManager.h"
#include "game/economy/SpecialOfferManager.h"
#include "game/economy/dialogs/OfferCoins.h"
#include "game/persistence/SavedTogether.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/AdsController.h"
#include "game/sdk/SdkProxyController.h"
#include "game/shell/QvSoundSystem.h"

namespace {

constexpr float updateInterval = 1;  // seconds

constexpr const char* videosSeenKey = "_unlimited_life_free_count";
constexpr int videosForGift = 3;
constexpr int hoursOfGift = 2;
constexpr int giftPacksPerDay = 2;

int VideosSeen() {
  return std::min(videosForGift, Preferences::GetInt(videosSeenKey));
}

int MaxLives() {
  return EnergyControlConfig::instance()->totalCoin;
}

}  // namespace

void OutOfLivesDialog::Show(const LivesPriceConfig::PriceConfig& priceConfig, Callback<> onAllLivesRefilled,
                            Callback<> onMinLivesAvailable, Callback<> onHide) {
  priceConfig_ = priceConfig;
  onAllLivesRefilled_ = std::move(onAllLivesRefilled);
  onMinLivesAvailable_ = std::move(onMinLivesAvailable);
  onHide_ = std::move(onHide);
  told_ = StateNow();
  isOpen_ = true;
  OpenModal(this);
  QvSoundSystem::Play(SFXType::FlyIn);
}

bool OutOfLivesDialog::Hide() {
  if (!std::exchange(isOpen_, false)) return false;
  onHide_();
  CloseScreen(this);
  QvSoundSystem::Play(SFXType::CancelPress);
  return true;
}

OutOfLivesDialog::State OutOfLivesDialog::StateNow() {
  EnergyManager& energy = *EnergyManager::instance();
  const auto timeToNextLife = static_cast<int64_t>(double{energy.secToNextCoin()} * Ticks::perSecond);
  return {energy.ownedPlayCoins(), timeToNextLife, std::max<int64_t>(0, energy.limitedEnergyTimespanLeft())};
}

void OutOfLivesDialog::OnEnabled() {
  InAppBackend::AddListener(this);
  InitGiftPack();
  currentState_ = StateNow();
  UpdateVisuals();
  sinceUpdate_ = updateInterval;  // updates in the next frame, since a life may have regenerated meanwhile
}

void OutOfLivesDialog::OnFrame() {
  sinceUpdate_ += Clock::FrameTime();
  if (sinceUpdate_ >= updateInterval) Update();
}

void OutOfLivesDialog::Update() {
  sinceUpdate_ = 0;
  currentState_ = StateNow();
  UpdateVisuals();
  const State now = currentState_, before = std::exchange(told_, now);
  if (!before.canPlay() && now.canPlay()) onMinLivesAvailable_();
  if (before.lives < MaxLives() && now.lives >= MaxLives()) onAllLivesRefilled_();
}

void OutOfLivesDialog::UpdateVisuals() {
  const auto& [lives, timeToNextLife, unlimitedLife] = currentState_;
  const int missing = MaxLives() - lives;
  const std::string format = Orvane::Utils::Localization::GetTranslation(priceFormat);
  QvUtil::ChangeText(priceLabel, QvFormat::Fill(format, priceConfig_.GetPriceForLives(missing).cost));
  QvUtil::ChangeText(coinsLabel,
                     QvPlayerSettings::instance()->walletManager().CurrencyCount(CurrencyType::coins));
  QvUtil::ChangeText(livesCountLabel, lives);
  QvUtil::ChangeText(timeCountLabel, QvFormat::FormatTimeSpan(timeToNextLife));
  QvUtil::ChangeText(unlimitedTimeCountLabel, QvFormat::FormatTimeSpan(unlimitedLife));
  QvUtil::SetFill(livesIcon, static_cast<float>(lives) / static_cast<float>(MaxLives()));

  VisibilityHelper look;
  look.SetActive(widgetsToHide, false);
  const VisualStyleSet& style = unlimitedLife > 0 ? unlimitedLivesStyle
                                : lives == 0      ? noLivesStyle
                                : missing <= 0    ? fullLivesStyle
                                                  : someLivesStyle;
  style.Apply(look);
  look.Complete();
  UpdateGiftPack();
}

void OutOfLivesDialog::UpdateGiftPack() {
  const bool isLeft = SpecialOfferManager::instance()->GetUnlimitedLifeGiftPurcharsed() < giftPacksPerDay;
  const bool isSold = Orvane::Utils::SdkProxyController::IsIAP();
  const bool isEarned = VideosSeen() == videosForGift;
  QvUtil::SetActive(giftPackPanel, currentState_.unlimitedLife == 0 && isLeft);
  QvUtil::SetActive(giftPackBuy, isSold);
  QvUtil::SetActive(giftPackBuyTip, isSold);
  QvUtil::SetActive(giftPackFree, !isSold && !isEarned);
  QvUtil::SetActive(giftPackFreeGet, !isSold && isEarned);
  QvUtil::SetActive(giftPackFreeTip, !isSold);
  QvUtil::ChangeText(giftPackFreeLabel, Concat(VideosSeen(), " / ", videosForGift));
}

void OutOfLivesDialog::ButtonCallback_RefillLives() {
  QvSoundSystem::Play(SFXType::ButtonPress);
  const int missing = MaxLives() - EnergyManager::instance()->ownedPlayCoins();
  if (missing <= 0) return ButtonCallback_OnHide();
  const SingleCurrencyPrice price = priceConfig_.GetPriceForLives(missing);
  WalletManager& wallet = QvPlayerSettings::instance()->walletManager();
  if (!wallet.CanBuyItemWithPrice(price)) return OfferCoins();
  Analytics::LivesRefillBoughtEvent event;
  event.livesBeforeRefill = MaxLives() - missing;
  event.livesAfterRefill = MaxLives();
  event.config = priceConfig_;
  event.Send();
  {
    SavedTogether bought;
    wallet.BuyItem(price);
    EnergyManager::instance()->FillEnergy();
  }
  Update();
}

void OutOfLivesDialog::ButtonCallback_OnWatchVideo() {
  Orvane::Utils::AdsController::ShowRewardVideo([dialog = Ref(this)](int) {
    EnergyManager::instance()->GainEnergy(1);
    if (dialog && dialog->object().active()) dialog->Update();
  });
}

// The video counts whenever it ends, even if the dialog is closed.
void OutOfLivesDialog::ButtonCallback_OnGiftWatchVideo() {
  Orvane::Utils::AdsController::ShowRewardVideo([dialog = Ref(this)](int) {
    Preferences::SetInt(videosSeenKey, VideosSeen() + 1);
    Preferences::Save();
    if (dialog && dialog->object().active()) dialog->Update();
  });
}

void OutOfLivesDialog::ButtonCallback_OnGiftFreeGet() {
  if (VideosSeen() < videosForGift) return;
  {
    SavedTogether given;
    Preferences::SetInt(videosSeenKey, 0);
    PlayerInventory::instance()->BuyTimedItem(PlayerInventory::Item::FreeEnergyLimited,
                                              hoursOfGift * Ticks::perHour);
  }
  Update();
}
