#include "game/analytics/AWSFirehoseAnalytics.h"

#include <charconv>

#include "engine/app/Application.h"
#include "game/analytics/EventDetails.h"
#include "game/analytics/QvAB.h"
#include "game/core/ConfigBase.h"
#include "game/core/QvFormat.h"
#include "game/core/Ticks.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/QvUID.h"
#include "game/profile/QvPlayerSettings.h"
#include "game/sdk/SdkProxyController.h"

namespace {

using CustomEvent = AWSFirehoseAnalytics::CustomEvent;

void AddDevice(CustomEvent& record) {
  const std::string version = Orvane::Utils::SdkProxyController::GetVersionName();
  record.AddAttribute("application_version_code",
                      version.empty() ? ConfigBase::instance()->appVersion : version);
  record.AddAttribute("client_id", QvUIDPrivate::InstallId());
  record.AddAttribute("event_timestamp", QvFormat::FormatMoment(Clock::UtcTicks()));
  record.AddAttribute("platform", Application::platform());
}

void AddExperiments(CustomEvent& record) {
  for (const QvOptimize::Experiment* experiment : QvAB::GetActiveExperiments()) {
    const std::string& mark = experiment->customDimensionToMark;
    const auto* variation = mark.empty() ? nullptr : QvAB::GetActiveVariation(*experiment);
    if (variation) record.AddAttribute(mark, Concat(experiment->name, "-", variation->name.value_or("")));
  }
}

void AddPlayer(CustomEvent& record, const std::string& sessionID) {
  QvPlayerSettings& player = *QvPlayerSettings::instance();
  const bool isTester = ConfigBase::instance()->debug() || player.Model()->isTestUser;
  record.AddAttribute("session_id", sessionID);
  record.AddAttribute("session_num", "-1");  // sessions aren't counted
  record.AddAttribute("client_type", isTester ? Concat("Tester.", player.GetName()) : "User");
  AddExperiments(record);
  record.AddAttribute("player_version", std::to_string(player.Model()->version));
  record.AddMetric("stages_passed", QvMatch3::Match3StagesDB::instance()->passedStages());
  record.AddMetric("total_iap_num", static_cast<double>(player.GetPurchases().size()));
}

// Converts a price from millionths of the currency; 0 if the store provides none.
double ReadPrice(const std::string& micros) {
  int64_t price = 0;
  const char* end = micros.data() + micros.size();
  const auto read = std::from_chars(micros.data(), end, price);
  if (read.ec != std::errc() || read.ptr != end) return 0;
  return double{static_cast<float>(price) / 1'000'000};
}

}  // namespace

// Life cycle.

template <class Told>
void AWSFirehoseAnalytics::ListenTo(const char* eventName) {
  auto record = [this, eventName](Event& event) {
    if (!analyticsManager) return;
    CustomEvent told = CreateEvent(eventName);
    AddDetails(told, static_cast<const Told&>(event));
    RecordEvent(told);
  };
  eventDispatcher.AssignListener(typeid(Told), {this, record});
}

void AWSFirehoseAnalytics::OnCreated() {
  if (!supportIOS && Application::platform() == std::string("iOS")) return;
  ListenTo<Analytics::StageStartedEvent>("stage_started");
  ListenTo<Analytics::StageCompletedEvent>("stage_completed");
  ListenTo<Analytics::StageFailedEvent>("stage_failed");
  auto onPurchase = [this](Event& event) { OnPurchase(static_cast<const Analytics::IAPEvent&>(event)); };
  eventDispatcher.AssignListener(typeid(Analytics::IAPEvent), {this, onPurchase});
  ListenTo<Analytics::MovesBoughtEvent>("moves_bought_event");
  ListenTo<Analytics::LivesRefillBoughtEvent>("lives_refill_bought_event");
  ListenTo<Analytics::RoomItemBoughtEvent>("room_item_bought_event");
  ListenTo<Analytics::RoomItemChangedEvent>("room_item_changed_event");
  ListenTo<Analytics::BoosterUsedEvent>("booster_used_event");
  ListenTo<Analytics::RateDialog>("rate_dialog");
  center_ = QvNotificationCenter::instance();
  if (center_) center_->AddEventDispatcher(&eventDispatcher);
}

void AWSFirehoseAnalytics::OnFrame() {
  if (analyticsManager) analyticsManager->OnUpdate();
}

void AWSFirehoseAnalytics::OnDisabled() {
  if (Application::quitting()) Record("application_quit");
  if (analyticsManager) analyticsManager->OnDisabled();
}

void AWSFirehoseAnalytics::OnDestroyed() {
  if (center_) center_->RemoveEventDispatcher(&eventDispatcher);
}

void AWSFirehoseAnalytics::ResetModel() {
  if (model) *model = {};
}

// Sessions.

void AWSFirehoseAnalytics::SetSessionID(const std::string& id) {
  sessionID_ = id;
  lastTimestamp = Clock::UtcTicks();  // a return is reported twice, but begins one session
  Record("session_start");
}

bool AWSFirehoseAnalytics::BeginSessionAfterAbsence() {
  const int64_t longest = maxPauseBetweenSameSessionSeconds * Ticks::perSecond;
  if (Clock::UtcTicks() - lastTimestamp <= longest) return false;
  SetSessionID(QvUID::NewGuid());
  return true;
}

void AWSFirehoseAnalytics::OnAppFocused(bool focused) {
  if (!focused) {
    lastTimestamp = Clock::UtcTicks();
  } else if (!sessionID_.empty()) {
    BeginSessionAfterAbsence();
  }
}

void AWSFirehoseAnalytics::OnAppPaused(bool paused) {
  if (paused) {
    lastTimestamp = Clock::UtcTicks();
    Record("application_pause_true");
  } else if (!sessionID_.empty() && !BeginSessionAfterAbsence()) {
    Record("application_pause_false");
  }
}

// Records.

AWSFirehoseAnalytics::CustomEvent AWSFirehoseAnalytics::CreateEvent(const std::string& eventName) const {
  CustomEvent record;
  record.AddAttribute("event_type", eventName);
  AddDevice(record);
  AddPlayer(record, sessionID_);
  return record;
}

void AWSFirehoseAnalytics::RecordEvent(const CustomEvent& record) {
  if (analyticsManager) analyticsManager->RecordEvent(record);
}

void AWSFirehoseAnalytics::Record(const char* eventName) {
  if (analyticsManager) RecordEvent(CreateEvent(eventName));
}

void AWSFirehoseAnalytics::OnPurchase(const Analytics::IAPEvent& purchase) {
  if (!analyticsManager || !purchase.inAppObject) return;
  const std::string& product = purchase.inAppObject->productID;
  QvInAppPurchase& store = *QvInAppPurchase::instance();
  const std::string currency = store.GetPriceCurrencyCode(product);
  const bool isAmazon = dynamic_cast<QvInAppPurchaseAmazon*>(&store);

  MonetizationEvent record;
  AddDevice(record);
  record.AddAttribute("event_type", "_monetization.purchase");
  record.SetProductId(product);
  record.SetItemPrice(ReadPrice(store.GetPriceAmountMicros(product)));
  record.SetItemPriceFormatted(store.GetFormatedPrice(product));
  record.SetCurrency(currency.empty() ? "XXX" : currency);
  record.SetStore(isAmazon ? "QvInAppPurchaseAmazon" : "QvInAppPurchaseAndroid");
  AddPlayer(record, sessionID_);
  record.AddAttribute("purchase_token", purchase.purchaseToken.empty() ? "empty" : purchase.purchaseToken);
  record.AddAttribute("context", "no_check");
  RecordEvent(record);
}
