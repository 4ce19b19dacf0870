// Shows the landscape of a stage behind its boards.
#pragma once

#include "engine/ui/Image.h"
#include "game/core/QvUtil.h"
#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

// A level without a stage keeps the current picture.
inline void ShowLandscape(const Match3StagesDB::Stage* stage, Object* background) {
  if (!stage || stage->backdrop.empty() || !background) return;
  QvUtil::SetSprite(background->Get<Image>(), LoadAsset<Sprite>(stage->backdrop));
}

}  // namespace QvMatch3
