// In the authoring tool, the board in play counts as won and at rest while W is held. The key is part of the
// game's record, like everything else that reaches the board.
#pragma once

#include "engine/ui/InputModule.h"
#include "game/core/AuthoringTool.h"
#include "game/match3/play/RecordedStage.h"

namespace QvMatch3 {

inline void FollowAuthorsKey(RecordedStage& played) {
  const bool isHeld = AuthoringTool::isOpen() && engine::InputModule::IsHeld('w');
  if (isHeld == played.stage().game().isTakenAsWon) return;
  played.Ask({.kind = isHeld ? PanelRequest::Kind::TakeAsWon : PanelRequest::Kind::StopTakingAsWon});
}

}  // namespace QvMatch3
