#include "game/match3/stages/Stages.h"

#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/stages/StagesAnalyticsDB.h"

namespace QvMatch3 {

void RegisterStages() {
  Register<Match3StagesDB>();
  Register<StagesAnalyticsDB>();
}

}  // namespace QvMatch3
