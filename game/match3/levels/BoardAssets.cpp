#include "game/match3/levels/BoardAssets.h"

#include "game/match3/levels/LevelDB.h"
#include "game/match3/tuning/Match3Settings.h"

namespace QvMatch3 {

void RegisterBoardAssets() {
  Register<LevelDB>();
  Register<Match3Settings>();
}

}  // namespace QvMatch3
