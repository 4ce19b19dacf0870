// The values that the experiments set for this player, by property name.
#pragma once

#include "game/analytics/QvOptimize.h"
#include "game/core/Singletons.h"

class QvAB : public SingletonInit<QvAB> {
 public:
  static int GetInt(const std::string& propertyName, int defaultValue);
  static bool GetBool(const std::string& propertyName, bool defaultValue);
  static std::optional<std::string> GetString(const std::string& propertyName,
                                              std::optional<std::string> defaultValue);
  static const std::vector<const QvOptimize::Experiment*>& GetActiveExperiments();

  // The player's variation in an experiment; null if the player has none.
  static const QvOptimize::Variation* GetActiveVariation(const QvOptimize::Experiment& experiment);

  void Init() override;

 private:
  QvOptimize::Optimize optimize;
};
