// An analytics event. Fill in its fields, then call Send.
#pragma once

#include "game/core/QvNotificationCenter.h"

namespace Analytics {

class EventBase : public Event {
 public:
  virtual void Send() {
    if (auto* center = QvNotificationCenter::instance()) center->BroadcastEvent(*this);
  }
};

}  // namespace Analytics
