// An event for analytics. Whoever creates one fills its fields and sends it.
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
