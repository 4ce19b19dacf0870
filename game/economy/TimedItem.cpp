#include "game/economy/TimedItem.h"

#include <algorithm>

#include "game/core/Ticks.h"

int64_t ActiveTimespanLeft(const ProtoModels::OwnedItemDAO* item) {
  if (!item) return -Ticks::perSecond;
  if (item->totalDuration <= 0) return 365 * Ticks::perDay;
  if (item->timeLeft <= 0) return -Ticks::perSecond;
  int64_t end = item->purchaseTime + item->totalDuration;
  return std::min(end - std::max(item->lastCheckTime, Clock::LocalTicks()), item->timeLeft);
}

bool IsActive(const ProtoModels::OwnedItemDAO& item) {
  if (item.totalDuration == 0) return true;
  return item.timeLeft > 0 && ActiveTimespanLeft(&item) >= 0;
}
