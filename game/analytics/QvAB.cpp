#include "game/analytics/QvAB.h"

#include "game/analytics/ExperimentDefinitionAssetStore.h"

void QvAB::Init() {
  auto* store = ExperimentDefinitionAssetStore::instance();
  optimize.Init(store ? store->experimentsDefinition : QvOptimize::ExperimentsDefinition{});
}

int QvAB::GetInt(const std::string& propertyName, int defaultValue) {
  return instance()->optimize.GetInt(propertyName, defaultValue);
}

bool QvAB::GetBool(const std::string& propertyName, bool defaultValue) {
  return instance()->optimize.GetBool(propertyName, defaultValue);
}

std::optional<std::string> QvAB::GetString(const std::string& propertyName,
                                           std::optional<std::string> defaultValue) {
  return instance()->optimize.GetString(propertyName, std::move(defaultValue));
}

const std::vector<const QvOptimize::Experiment*>& QvAB::GetActiveExperiments() {
  return instance()->optimize.GetActiveExperiments();
}

const QvOptimize::Variation* QvAB::GetActiveVariation(const QvOptimize::Experiment& experiment) {
  return experiment.GetActiveVariation(instance()->optimize.GetUserBucket(experiment));
}
