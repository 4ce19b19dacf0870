#include "game/match3/screens/Screens.h"

#include "game/match3/screens/ExitGameConfirmDialog.h"
#include "game/match3/screens/GameScreen.h"
#include "game/match3/screens/GameScreenMenu.h"
#include "game/match3/screens/LevelScene.h"
#include "game/match3/screens/PreGameDialog.h"
#include "game/match3/screens/StageSelectionScreen.h"
#include "game/match3/screens/WellDoneScreen.h"
#include "game/match3/screens/WinScreen.h"

namespace QvMatch3 {

void RegisterScreens() {
  Register<DifficultyChanger>();
  Register<ExitGameConfirmDialog>();
  Register<GameScreen>();
  Register<GameScreenMenu>();
  Register<GameTapToContinueContainer>();
  Register<GoalsPanel>();
  Register<GoalsPanelGoal>();
  Register<LevelScene>();
  Register<Match3GameStarter>();
  Register<MovesContainer>();
  Register<OutOfMovesDialog>();
  Register<OutOfMovesDialogPowerup>();
  Register<PowerupPlacementHandler>();
  Register<PowerupsPanel>();
  Register<PowerupsPanelPowerup>();
  Register<PreGameDialog>();
  Register<PreGameDialogBoosterPrefab>();
  Register<PreGameDialogGoalsPrefab>();
  Register<RankedBoostersContainer>();
  Register<RankedBoostersStartAnimation>();
  Register<ShownBoard>();
  Register<ShuffleContainer>();
  Register<StageSelectionScreen>();
  Register<WellDoneContainer>();
  Register<WellDoneScreen>();
  Register<WinScreen>();
  Register<WinScreenCoins>();
  Register<WinScreenStar>();
}

}  // namespace QvMatch3
