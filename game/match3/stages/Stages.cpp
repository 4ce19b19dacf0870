#include "game/match3/stages/Stages.h"

#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

void RegisterStages() {
  Register<Match3StagesDB>();
}

}  // namespace QvMatch3
