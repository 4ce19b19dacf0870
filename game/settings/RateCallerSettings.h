// When players are asked to rate the game, and what came of it: the document "internalRB.byte". Whoever wants
// to ask looks here whether it is time, and notes that he did.
#pragma once

#include <memory>
#include <vector>

#include "game/core/Singletons.h"
#include "game/models/AppRateDAO.h"

class RateCallerSettings : public AssetSingleton<RateCallerSettings> {
 public:
  struct RateIntervalConfig {
    int levelsPassedThreshold = 0;

    FIELDS(levelsPassedThreshold)

    bool ShouldShow(int levelsPassed) const { return levelsPassed >= levelsPassedThreshold; }
  };

  static constexpr const char* RateFilename = "internalRB.byte";

  std::shared_ptr<ProtoModels::AppRateDAO> model;

  int minStagesBetweenRates = 5;
  std::vector<RateIntervalConfig> checkIntervals;  // one for each time that it is shown

  FIELDS(minStagesBetweenRates, checkIntervals)

  void UpdateData() override;
  void ReloadModel();

  int timesShown() const { return model->timesRateShown; }
  int64_t lastShownTime() const { return model->timestampWhenAskedForRate; }
  const RateIntervalConfig* checkInterval() const;  // for the next time; none after the last

  bool ShouldShow(int levelsPassed) const;
  void OnDialogShow();
  void OnUserRated();
  void OnUserNotLike();
  void Reset();  // but for who does not like it

 private:
  void Save();
};
