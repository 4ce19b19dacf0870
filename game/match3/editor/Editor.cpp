#include "game/match3/editor/Editor.h"

#include "game/match3/editor/LevelEditorChoosers.h"
#include "game/match3/editor/LevelEditorTools.h"
#include "game/match3/editor/ToolText.h"
#include "game/match3/editor/ToolWheel.h"

namespace QvMatch3 {

void RegisterEditor() {
  Register<LevelEditor>();
  Register<LevelEditorBurriedElement>();
  Register<LevelEditorChoosers>();
  Register<LevelEditorGeneratorSetup>();
  Register<LevelEditorGeneratorSetupChip>();
  Register<LevelEditorGoal>();
  Register<LevelEditorGoals>();
  Register<LevelEditorMark>();
  Register<LevelEditorMarks>();
  Register<LevelEditorMonster>();
  Register<LevelEditorPalette>();
  Register<LevelEditorSign>();
  Register<LevelEditorSlot>();
  Register<LevelEditorTools>();
  Register<LevelEditorVisualizer>();
  Register<MovesChart>();
  Register<ToolText>();
  Register<ToolWheel>();
}

}  // namespace QvMatch3
