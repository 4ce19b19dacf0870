// Experiments. Every player has a bucket from 0 to 99, drawn once. An experiment uses a range of buckets and
// divides it among its variations. Each variation sets properties, which the game looks up by name.
#pragma once

#include <optional>

#include "engine/base/Assets.h"
#include "engine/base/Static.h"
#include "game/Engine.h"
#include "game/models/PlayerModel.h"

namespace QvOptimize {

class Optimize;

struct BucketRange {
  int min = 0, max = 100;  // max is excluded

  int count() const { return max - min; }
  bool IsAcceptable(int bucket) const { return min <= bucket && bucket < max; }

  FIELDS(min, max)
};

enum class NamedPropertyDataType : int { Int, String, Bool, Float };

struct NamedProperty {
  std::optional<std::string> name;
  NamedPropertyDataType dataType = NamedPropertyDataType::Int;  // the author's choice; not checked on reading
  int intVal = 0;
  bool boolVal = false;
  std::optional<std::string> strVal;
  float floatVal = 0;

  FIELDS(name, dataType, intVal, boolVal, strVal, floatVal)
};

struct Variation {
  std::optional<std::string> name;
  std::vector<NamedProperty> properties;

  const NamedProperty* GetProperty(const std::string& name) const;  // the last one of that name; may be null

  FIELDS(name, properties)
};

struct Experiment {
  std::string name, guid;
  BucketRange bucketRange;
  std::string customDimensionToMark;  // analytics attribute that contains the variation
  bool onlyNewUsers = false;
  bool acceptsNewUsers = true;  // new players are marked for it at their first start
  bool useLocalBucket = false;  // draws a separate bucket for this experiment
  bool isArchived = false;
  std::vector<Variation> variations;  // get equal shares of the buckets, in this order

  bool IsActive(Optimize& optimize) const;
  const Variation* GetActiveVariation(int userBucket) const;

  FIELDS(name, guid, bucketRange, customDimensionToMark, onlyNewUsers, acceptsNewUsers, useLocalBucket,
         isArchived, variations)
};

struct ExperimentsDefinition {
  Variation defaultProperties{"Default_Properties", {}};
  std::vector<Experiment> experiments;  // if two set the same property, the later one wins

  FIELDS(defaultProperties, experiments)
};

class Optimize {
 public:
  // Incremented whenever results may have changed, so that frequent callers can cache them.
  static inline Static<int> changes;

  void Init(ExperimentsDefinition definition);

  int userBucket();
  int GetUserBucket(const Experiment& experiment);

  bool IsNewUserOnExperiment(const Experiment& experiment);
  void SetUserIsNewOnExperiment(const Experiment& experiment);

  // The result is overwritten by the next call.
  const std::vector<const Experiment*>& GetActiveExperiments();
  const NamedProperty* GetNamedProperty(const std::string& name);

  int GetInt(const std::string& propertyName, int defaultValue);
  bool GetBool(const std::string& propertyName, bool defaultValue);
  std::optional<std::string> GetString(const std::string& propertyName,
                                       std::optional<std::string> defaultValue);

 private:
  using ExperimentData = ProtoModels::ExperimentsData::ExperimentData;

  ExperimentsDefinition experimentsDefinition;
  std::shared_ptr<ProtoModels::ExperimentsData> dataModel;  // the record in the player's document
  std::vector<const Experiment*> activeExperiments;

  ProtoModels::ExperimentsData& Data();
  std::shared_ptr<ExperimentData> GetExperimentData(const Experiment& experiment);
  std::shared_ptr<ExperimentData> GetOrCreate(const Experiment& experiment);
  int Draw();
};

}  // namespace QvOptimize
