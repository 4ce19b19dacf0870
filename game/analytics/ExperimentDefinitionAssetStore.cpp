#include "game/analytics/ExperimentDefinitionAssetStore.h"

#include "game/core/ConfigBase.h"

ExperimentDefinitionAssetStore* ExperimentDefinitionAssetStore::instance() {
  Shared& s = *shared;
  if (s.instance || s.applicationIsQuitting) return s.instance;
  const std::string& named = ConfigBase::instance()->experimentsResourceName;
  if (!named.empty()) s.instance = Assets::Load<ExperimentDefinitionAssetStore>(named);
  if (!s.instance)
    s.instance = Assets::Load<ExperimentDefinitionAssetStore>("ExperimentDefinitionAssetStore");
  return s.instance;
}
