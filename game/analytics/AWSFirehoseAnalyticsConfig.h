// Where a manager that uploads would send the analytics records. The game has no such manager.
#pragma once

#include "game/core/Singletons.h"

class AWSFirehoseAnalyticsConfig : public AssetSingleton<AWSFirehoseAnalyticsConfig> {
 public:
  std::string kinesisFirehoseStreamName;
  bool sendEventsInEditor = false;

  FIELDS(kinesisFirehoseStreamName, sendEventsInEditor)
};
