// The analytics events about stages. A listener hears events of exactly one class, and reads the stage while
// the event is sent.
#pragma once

#include "game/core/EventBase.h"

namespace QvMatch3 {
struct StageState;
}

namespace Analytics {

struct StageEvent : EventBase {
  QvMatch3::StageState* stageState = nullptr;
};

struct StageStartedEvent final : StageEvent {};
struct StageCompletedEvent final : StageEvent {};
struct StageFailedEvent final : StageEvent {};  // lost or left, after a move or a hammer

}  // namespace Analytics
