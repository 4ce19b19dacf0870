#include "game/analytics/QvOptimize.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Random.h"
#include "game/core/ConfigBase.h"
#include "game/persistence/NoNews.h"
#include "game/profile/QvPlayerSettings.h"

namespace QvOptimize {

const NamedProperty* Variation::GetProperty(const std::string& wanted) const {
  for (const NamedProperty& property : properties | std::views::reverse) {
    if (property.name == wanted) return &property;
  }
  return nullptr;
}

// The order matters: an experiment that is inactive for other reasons must not draw a bucket.
bool Experiment::IsActive(Optimize& optimize) const {
  if (isArchived) return false;
  if (onlyNewUsers && !optimize.IsNewUserOnExperiment(*this)) return false;
  return bucketRange.IsAcceptable(optimize.GetUserBucket(*this));
}

const Variation* Experiment::GetActiveVariation(int userBucket) const {
  if (!bucketRange.IsAcceptable(userBucket) || variations.empty()) return nullptr;
  int count = static_cast<int>(variations.size()), width = bucketRange.count() / count;
  int index = width == 0 ? 0 : (userBucket - bucketRange.min) / width;
  return &variations[std::min(index, count - 1)];
}

void Optimize::Init(ExperimentsDefinition definition) {
  experimentsDefinition = std::move(definition);
  auto* settings = QvPlayerSettings::instance();
  settings->onDocumentReplaced.Add([] { ++*changes; });
  ++*changes;
  dataModel = settings->Model()->experiments;
  if (dataModel && dataModel->isUserBucketSet) return;

  dataModel = std::make_shared<ProtoModels::ExperimentsData>();
  if (settings->Model()->version == ConfigBase::instance()->initialPlayerVersion) {
    for (const Experiment& experiment : experimentsDefinition.experiments) {
      if (experiment.acceptsNewUsers) SetUserIsNewOnExperiment(experiment);
    }
  }
  dataModel->userBucket = Draw();
  dataModel->isUserBucketSet = true;
  settings->Model()->experiments = dataModel;
  const NoNews drawn;
  settings->Save();
}

int Optimize::Draw() {
  ++*changes;
  return Random::Game().Range(0, 100);
}

ProtoModels::ExperimentsData& Optimize::Data() {
  if (!dataModel) dataModel = std::make_shared<ProtoModels::ExperimentsData>();
  return *dataModel;
}

std::shared_ptr<Optimize::ExperimentData> Optimize::GetExperimentData(const Experiment& experiment) {
  for (auto& data : Data().experiments) {
    if (data->guid == experiment.guid) return data;
  }
  return nullptr;
}

std::shared_ptr<Optimize::ExperimentData> Optimize::GetOrCreate(const Experiment& experiment) {
  if (auto data = GetExperimentData(experiment)) return data;
  auto data = Data().experiments.Add();
  data->guid = experiment.guid;
  return data;
}

bool Optimize::IsNewUserOnExperiment(const Experiment& experiment) {
  auto data = GetExperimentData(experiment);
  return data && data->isNewUserOnExperiment;
}

void Optimize::SetUserIsNewOnExperiment(const Experiment& experiment) {
  GetOrCreate(experiment)->isNewUserOnExperiment = true;
}

int Optimize::userBucket() {
  return Data().userBucket;
}

int Optimize::GetUserBucket(const Experiment& experiment) {
  if (!experiment.useLocalBucket) return userBucket();

  auto* settings = QvPlayerSettings::instance();
  auto& stored = settings->Model()->experiments;
  auto data = GetExperimentData(experiment);
  if ((!data || !data->isBucketSet) && stored)
    dataModel = stored;  // the player's document may have been replaced

  data = GetOrCreate(experiment);
  if (data->isBucketSet) return data->userBucket;
  data->isBucketSet = true;
  data->userBucket = Draw();
  // After a reset of the progress, the document has no record until the next start. A bucket drawn until then
  // must not bring the old record back.
  const NoNews drawn;
  if (stored) settings->Save();
  return data->userBucket;
}

const std::vector<const Experiment*>& Optimize::GetActiveExperiments() {
  activeExperiments.clear();
  for (const Experiment& experiment : experimentsDefinition.experiments) {
    if (experiment.IsActive(*this)) activeExperiments.push_back(&experiment);
  }
  return activeExperiments;
}

const NamedProperty* Optimize::GetNamedProperty(const std::string& name) {
  for (const Experiment* experiment : GetActiveExperiments() | std::views::reverse) {
    const Variation* variation = experiment->GetActiveVariation(GetUserBucket(*experiment));
    if (auto* property = variation ? variation->GetProperty(name) : nullptr) return property;
  }
  return experimentsDefinition.defaultProperties.GetProperty(name);
}

int Optimize::GetInt(const std::string& propertyName, int defaultValue) {
  auto* property = GetNamedProperty(propertyName);
  return property ? property->intVal : defaultValue;
}

bool Optimize::GetBool(const std::string& propertyName, bool defaultValue) {
  auto* property = GetNamedProperty(propertyName);
  return property ? property->boolVal : defaultValue;
}

std::optional<std::string> Optimize::GetString(const std::string& propertyName,
                                               std::optional<std::string> defaultValue) {
  auto* property = GetNamedProperty(propertyName);
  return property ? property->strVal : defaultValue;
}

}  // namespace QvOptimize
