#include "game/settings/RateCallerSettings.h"

#include "engine/base/Clock.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/persistence/FileIOChanges.h"
#include "game/persistence/ProtoIO.h"

using ProtoModels::AppRateDAO;

void RateCallerSettings::UpdateData() {
  ReloadModel();
  FileIOChanges::instance()->OnChange({this, &RateCallerSettings::ReloadModel});
}

void RateCallerSettings::ReloadModel() {
  if (!ProtoIO::LoadFromFileLocal(RateFilename, model)) model = std::make_shared<AppRateDAO>();
}

void RateCallerSettings::Save() {
  ProtoIO::SaveToFileCS(RateFilename, model.get());
}

const RateCallerSettings::RateIntervalConfig* RateCallerSettings::checkInterval() const {
  const auto next = static_cast<size_t>(std::max(timesShown(), 0));
  return next < checkIntervals.size() ? &checkIntervals[next] : nullptr;
}

bool RateCallerSettings::ShouldShow(int levelsPassed) const {
  if (model->userRatedApp) return false;
  if (levelsPassed - model->stagesPassedSinceLastRate < minStagesBetweenRates) return false;
  const RateIntervalConfig* interval = checkInterval();
  return interval && interval->ShouldShow(levelsPassed);
}

void RateCallerSettings::OnDialogShow() {
  model->timestampWhenAskedForRate = Clock::LocalTicks();
  ++model->timesRateShown;
  model->stagesPassedSinceLastRate = QvMatch3::Match3StagesDB::instance()->passedStages();
  Save();
}

void RateCallerSettings::OnUserRated() {
  model->userRatedApp = true;
  Save();
}

void RateCallerSettings::OnUserNotLike() {
  model->userDoesNotLikeApp = true;
  Save();
}

void RateCallerSettings::Reset() {
  *model = AppRateDAO{.userDoesNotLikeApp = model->userDoesNotLikeApp};
  Save();
}
