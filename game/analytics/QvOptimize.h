// Experiments: every player has a bucket, 0 to 99, drawn once. An experiment takes some of the buckets and
// divides them among its variations, each of which sets properties that the game asks for by name.
#pragma once

#include <optional>

#include "engine/base/Assets.h"
#include "engine/base/Static.h"
#include "game/Engine.h"
#include "game/models/PlayerModel.h"

namespace QvOptimize {

class Optimize;

struct BucketRange {
  int min = 0, max = 100;  // max is the first one beyond

  int count() const { return max - min; }
  bool IsAcceptable(int bucket) const { return min <= bucket && bucket < max; }

  FIELDS(min, max)
};

enum class NamedPropertyDataType : int { Int, String, Bool, Float };

struct NamedProperty {
  std::optional<std::string> name;
  NamedPropertyDataType dataType = NamedPropertyDataType::Int;  // as its author meant it; readers take any
  int intVal = 0;
  bool boolVal = false;
  std::optional<std::string> strVal;
  float floatVal = 0;

  FIELDS(name, dataType, intVal, boolVal, strVal, floatVal)
};

struct Variation {
  std::optional<std::string> name;
  std::vector<NamedProperty> properties;

  const NamedProperty* GetProperty(const std::string& name) const;  // the last one of that name

  FIELDS(name, properties)
};

struct Experiment {
  std::string name, guid;
  BucketRange bucketRange;
  std::string customDimensionToMark;  // the attribute that tells analytics of the variation
  bool onlyNewUsers = false;
  bool acceptsNewUsers = true;  // players who are new at the first start are marked for it
  bool useLocalBucket = false;  // it draws a bucket of its own
  bool isArchived = false;
  std::vector<Variation> variations;  // in this order they get equal shares of the buckets

  bool IsActive(Optimize& optimize) const;
  const Variation* GetActiveVariation(int userBucket) const;

  FIELDS(name, guid, bucketRange, customDimensionToMark, onlyNewUsers, acceptsNewUsers, useLocalBucket,
         isArchived, variations)
};

struct ExperimentsDefinition {
  Variation defaultProperties{"Default_Properties", {}};
  std::vector<Experiment> experiments;  // of two that set the same property, the later one holds

  FIELDS(defaultProperties, experiments)
};

class Optimize {
 public:
  // Grows whenever an answer may be another one than before. For those who ask thousands of times.
  static inline Static<int> changes;

  void Init(ExperimentsDefinition definition);

  int userBucket();
  int GetUserBucket(const Experiment& experiment);

  bool IsNewUserOnExperiment(const Experiment& experiment);
  void SetUserIsNewOnExperiment(const Experiment& experiment);

  // Overwritten by the next call.
  const std::vector<const Experiment*>& GetActiveExperiments();
  const NamedProperty* GetNamedProperty(const std::string& name);

  int GetInt(const std::string& propertyName, int defaultValue);
  bool GetBool(const std::string& propertyName, bool defaultValue);
  std::optional<std::string> GetString(const std::string& propertyName,
                                       std::optional<std::string> defaultValue);

 private:
  using ExperimentData = ProtoModels::ExperimentsData::ExperimentData;

  ExperimentsDefinition experimentsDefinition;
  std::shared_ptr<ProtoModels::ExperimentsData> dataModel;  // the profile's own record
  std::vector<const Experiment*> activeExperiments;

  ProtoModels::ExperimentsData& Data();
  std::shared_ptr<ExperimentData> GetExperimentData(const Experiment& experiment);
  std::shared_ptr<ExperimentData> GetOrCreate(const Experiment& experiment);
  int Draw();
};

}  // namespace QvOptimize
