#include "game/spare/AnalyticsState.h"

#include "game/core/Ticks.h"
#include "game/persistence/ProtoIO.h"
#include "game/profile/QvPlayerSettings.h"

namespace Analytics {

void Analytics::Init() {
  if (ProtoIO::LoadFromFile(Filename, model)) return;
  model = std::make_shared<ProtoModels::AnalyticsDAO>();
  model->version = QvPlayerSettings::instance()->Model()->version;
}

void Analytics::Save() {
  ProtoIO::SaveToFile(Filename, model.get());
}

void Analytics::SetExited() {
  model->lastTimeWhenExited = Clock::UtcTicks();
  Save();
}

void Analytics::IncSessionNum() {
  ++model->sessionNum;
  Save();
}

float Analytics::secondsTillExited() const {
  return static_cast<float>(Clock::UtcTicks() - model->lastTimeWhenExited) / Ticks::perSecond;
}

}  // namespace Analytics
