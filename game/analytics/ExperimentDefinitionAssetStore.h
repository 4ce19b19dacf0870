// The authored experiments. The configuration names the asset.
#pragma once

#include "engine/base/Static.h"
#include "game/analytics/QvOptimize.h"

class ExperimentDefinitionAssetStore : public Asset {
 public:
  QvOptimize::ExperimentsDefinition experimentsDefinition;

  static ExperimentDefinitionAssetStore* instance();  // null if there is no such asset, or when quitting

  void OnDestroyed() override { shared->applicationIsQuitting = true; }

  FIELDS(experimentsDefinition)

 private:
  struct Shared {
    Ref<ExperimentDefinitionAssetStore> instance;
    bool applicationIsQuitting = false;
  };
  static inline Static<Shared> shared;
};
