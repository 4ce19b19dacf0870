// Turns what players do into records for analytics: texts and numbers by their names, with who it was, when,
// and in which experiments.
//
// None of them leaves the device. They go to the manager and no further, and the game has none: then nothing
// is even put together. Whoever wants to hear them hands in his own:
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
    using Dictionary = std::vector<std::pair<std::string, std::optional<Value>>>;  // as they came

    Dictionary<std::string> attributeDictionary;
    Dictionary<double> metricDictionary;

    virtual ~CustomEvent() = default;

    // A name that is there already keeps its place.
    void AddAttribute(const std::string& name, const std::string& value);  // an empty one is left out
    void AddMetric(const std::string& name, double value);
    bool HasAttribute(const std::string& name) const;

    virtual std::string SerializeToJSON() const;  // {"attributes":{...},"metrics":{...}}
  };

  // A purchase. It has these names whatever the store tells, even nothing.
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

  int maxPauseBetweenSameSessionSeconds = 30;  // who is away for longer comes back in another session
  bool supportIOS = false;

  // For a manager that uploads, should there ever be one. Nothing else reads them.
  float timeInterval = 5, localStackTrashingPercentage = 0.1f;
  int maxRowsInBatch = 100, maxRowsBeforeSend = 10, maxBytes = 500'000, bytesPerRecordEstimation = 500;
  std::string IdentityPoolId;
  std::shared_ptr<ProtoModels::EventLog> model;

  void ResetModel();

  // There is no session until somebody starts anew (SettingsScreen.h). Setting one begins it.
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
  int64_t lastTimestamp = 0;  // UTC ticks: the player left, or the session began

  template <class Told>
  void ListenTo(const char* eventName);
  void OnPurchase(const Analytics::IAPEvent& purchase);

  void Record(const char* eventName);
  bool BeginSessionAfterAbsence();
};
