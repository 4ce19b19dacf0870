#include "game/match3/screens/RankedBoostersStartAnimation.h"

#include "engine/base/Clock.h"
#include "game/core/QvUtil.h"

namespace QvMatch3 {

void RankedBoostersStartAnimation::Show(int rankLevel) {
  boosters->Init(rankLevel);
  time_ = 0;
  QvUtil::Show(this);
}

void RankedBoostersStartAnimation::OnFrame() {
  time_ += Clock::FrameTime();
  if (time_ > timeToLive) QvUtil::Hide(this);
}

}  // namespace QvMatch3
