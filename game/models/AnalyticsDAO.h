// Data of the analytics: their state, which is the document "ans.bytes", and a queue of events.
#pragma once

#include "game/models/Record.h"

namespace ProtoModels {

// No field is stored: the document is always empty, and each start begins with initial values.
struct AnalyticsDAO final {
  int32_t version = 0;  // of the player's document at the time of creation
  int32_t sessionNum = 0;
  int64_t lastTimeWhenExited = 0;  // UTC ticks

  FIELD_NUMBERS()
};

struct EventLog final {
  struct Event final {
    int64_t time = 0;
    Text dataJSON;

    FIELD_NUMBERS((1, time), (2, dataJSON))
  };

  List<Event> events;
  int32_t sessionNum = 0;

  FIELD_NUMBERS((1, events), (2, sessionNum))
};

}  // namespace ProtoModels
