#include "game/analytics/Analytics.h"

#include "game/analytics/AWSFirehoseAnalytics.h"
#include "game/analytics/AWSFirehoseAnalyticsConfig.h"
#include "game/analytics/ExperimentDefinitionAssetStore.h"

void RegisterAnalytics() {
  Register<AWSFirehoseAnalytics>();
  Register<AWSFirehoseAnalyticsConfig>();
  Register<ExperimentDefinitionAssetStore>();
}
