// Converts the players' actions to analytics records: named texts and numbers, with the player, the time and
// the active experiments.
//
// Records never leave the device. They are only passed to analyticsManager. The game doesn't set one, and
// then no records are created. To receive them, set your own:
//
//   World::Find<AWSFirehoseAnalytics>()->analyticsManager = std::make_unique<Listener>();
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "game/core/QvNotificationCenter.h"
#include "game/models/AnalyticsDAO.h"

namespace Analytics {
struct IAPEvent;
}

class AWSFirehoseAnalytics : public Component {
 public:
  class CustomEvent {
   public:
    template <class Value>
    using Dictionary = std::vector<std::pair<std::string, std::optional<Value>>>;  // in the order of arrival

    Dictionary<std::string> attributeDictionary;
    Dictionary<double> metricDictionary;

    virtual ~CustomEvent() = default;

    // An existing name gets the new value and keeps its position.
    void AddAttribute(const std::string& name, const std::string& value);  // empty values are left out
    void AddMetric(const std::string& name, double value);
    bool HasAttribute(const std::string& name) const;

    virtual std::string SerializeToJSON() const;  // {"attributes":{...},"metrics":{...}}
  };

  // A purchase. These entries always exist, even if the store provides no value.
  class MonetizationEvent : public CustomEvent {
   public:
    using Text = std::optional<std::string>;

    void SetProductId(Text value);
    void SetItemPrice(double value);
    void SetItemPriceFormatted(Text value);
    void SetCurrency(Text value);
    void SetStore(Text value);
  };

  class AnalyticsManager {
   public:
    virtual ~AnalyticsManager() = default;
    virtual void RecordEvent(const CustomEvent&) {}
    virtual void OnDisabled() {}
    virtual void OnUpdate() {}
  };

  std::unique_ptr<AnalyticsManager> analyticsManager;

  int maxPauseBetweenSameSessionSeconds = 30;  // a new session begins after a longer pause
  bool supportIOS = false;

  // Settings for a manager that uploads records. Otherwise never read.
  float timeInterval = 5, localStackTrashingPercentage = 0.1f;
  int maxRowsInBatch = 100, maxRowsBeforeSend = 10, maxBytes = 500'000, bytesPerRecordEstimation = 500;
  std::string IdentityPoolId;
  std::shared_ptr<ProtoModels::EventLog> model;

  void ResetModel();

  // There is no session until the progress is reset (SettingsScreen.h). Setting an ID begins a session.
  const std::string& sessionID() const { return sessionID_; }
  void SetSessionID(const std::string& id);

  CustomEvent CreateEvent(const std::string& eventName) const;
  void RecordEvent(const CustomEvent& record);

  void OnCreated() override;
  void OnFrame() override;
  void OnAppFocused(bool focused) override;
  void OnAppPaused(bool paused) override;
  void OnDisabled() override;
  void OnDestroyed() override;

  FIELDS(timeInterval, maxRowsInBatch, maxRowsBeforeSend, bytesPerRecordEstimation,
         maxPauseBetweenSameSessionSeconds, localStackTrashingPercentage, maxBytes, IdentityPoolId,
         supportIOS)

 private:
  EventDispatcher eventDispatcher;
  Ref<QvNotificationCenter> center_;
  std::string sessionID_;
  int64_t lastTimestamp = 0;  // UTC ticks: when the player left, or the session began

  template <class Told>
  void ListenTo(const char* eventName);
  void OnPurchase(const Analytics::IAPEvent& purchase);

  void Record(const char* eventName);
  bool BeginSessionAfterAbsence();
};
