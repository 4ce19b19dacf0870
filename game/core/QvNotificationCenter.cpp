#include "game/core/QvNotificationCenter.h"

#include <algorithm>

// A listener that is added during the loop receives the same event.
void EventDispatcher::EventDelegateList::NotifyListeners(Event& data) const {
  for (size_t i = 0; i < eventList.size(); ++i) {
    auto listener = eventList[i].onMessageCall;
    try {
      listener(data);
    } catch (const std::exception& error) {
      Log::Info("ERROR IN DELEGATE");
      Log::Info(error.what());
    }
  }
}

void EventDispatcher::AssignListener(std::type_index type, EventDelegateListener listener) {
  auto& list = eventMap[type].eventList;
  if (std::ranges::find(list, listener, &EventDelegate::onMessageCall) == list.end())
    list.push_back({listener});
}

void EventDispatcher::NotifyListeners(std::type_index type, Event& data) {
  auto found = eventMap.find(type);
  if (found != eventMap.end()) found->second.NotifyListeners(data);
}

void QvNotificationCenter::Init() {
  ComponentInit::Init();
  default_ = std::make_unique<EventDispatcher>();
  AddEventDispatcher(default_.get());
}

void QvNotificationCenter::Broadcast(const std::string& message) {
  Log::Info("QvNotificationCenter.Broadcast('", message, "')");
  onMessage.Call(message);
}

void QvNotificationCenter::BroadcastEvent(Event& e) {
  NotifyEventDispatchers(typeid(e), e);
}

void QvNotificationCenter::NotifyEventDispatchers(std::type_index type, Event& data) {
  for (size_t i = 0; i < eventDispatchers.size(); ++i) {
    if (eventDispatchers[i]) eventDispatchers[i]->NotifyListeners(type, data);
  }
}

void QvNotificationCenter::RemoveEventDispatcher(EventDispatcher* dispatcher) {
  auto found = std::ranges::find(eventDispatchers, dispatcher);
  if (found != eventDispatchers.end()) eventDispatchers.erase(found);
}
