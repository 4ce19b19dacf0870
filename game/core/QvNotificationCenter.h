// The event centre. Text messages are broadcast to all listeners; typed events reach only the listeners of
// exactly their type.
#pragma once

#include <map>
#include <typeindex>

#include "engine/base/Callback.h"
#include "game/core/Singletons.h"

// Base of all typed events.
struct Event {
  virtual ~Event() = default;
};

class EventDispatcher {
 public:
  using EventDelegateListener = Callback<Event&>;

  struct EventDelegate {
    EventDelegateListener onMessageCall;
  };

  struct EventDelegateList {
    std::vector<EventDelegate> eventList;

    void NotifyListeners(Event& data) const;
  };

  std::map<std::type_index, EventDelegateList> eventMap;  // by exact type

  void AssignListener(std::type_index type, EventDelegateListener listener);  // a repeated call adds nothing
  void NotifyListeners(std::type_index type, Event& data);
};

class QvNotificationCenter : public BehaviourSingletonInit<QvNotificationCenter> {
 public:
  using QvNotificationCenterDelegate = Callback<const std::string&>;

  static constexpr const char* PurchaseIAPSuccess = "Purchase.IAP.Success";

  std::vector<EventDispatcher*> eventDispatchers;  // only the first is owned
  Listeners<const std::string&> onMessage;

  EventDispatcher* defaultEventDispatcher() const { return default_.get(); }

  void Init() override;

  void Broadcast(const std::string& message);
  void BroadcastEvent(Event& e);

  void AddEventDispatcher(EventDispatcher* dispatcher) { eventDispatchers.push_back(dispatcher); }
  void RemoveEventDispatcher(EventDispatcher* dispatcher);

 private:
  std::unique_ptr<EventDispatcher> default_;

  void NotifyEventDispatchers(std::type_index type, Event& data);
};
