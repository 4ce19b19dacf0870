// Decides when players are asked to rate the game, and stores their answers: the document "internalRB.byte".
// Before asking, check ShouldShow; after asking, call OnDialogShow.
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
  std::vector<RateIntervalConfig> checkIntervals;  // one for each time the question is shown

  FIELDS(minStagesBetweenRates, checkIntervals)

  void UpdateData() override;
  void ReloadModel();

  int timesShown() const { return model->timesRateShown; }
  int64_t lastShownTime() const { return model->timestampWhenAskedForRate; }
  const RateIntervalConfig* checkInterval() const;  // for the next time; null after the last one

  bool ShouldShow(int levelsPassed) const;
  void OnDialogShow();
  void OnUserRated();
  void OnUserNotLike();
  void Reset();  // keeps only userDoesNotLikeApp

 private:
  void Save();
};
