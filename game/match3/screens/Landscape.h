// What one sees behind the boards: the part of the way home that the stage belongs to.
#pragma once

#include "engine/ui/Image.h"
#include "game/core/QvUtil.h"
#include "game/match3/stages/Match3StagesDB.h"

namespace QvMatch3 {

// Behind a level that no stage plays it stays as it is.
inline void ShowLandscape(const Match3StagesDB::Stage* stage, Object* background) {
  if (!stage || stage->backdrop.empty() || !background) return;
  QvUtil::SetSprite(background->Get<Image>(), LoadAsset<Sprite>(stage->backdrop));
}

}  // namespace QvMatch3
