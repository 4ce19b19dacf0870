#include "game/match3/play/RecordedStage.h"

namespace QvMatch3 {

// A request is handled at once, but recorded with the next frame. That is equivalent, as nothing
// happens in between.
void RecordedStage::Ask(const PanelRequest& request) {
  if (isPlayedAgain()) return;
  stage_->Handle(request);
  asked_.push_back(request);
}

const GameFrame& RecordedStage::OnFrame(float time, Fingers fingers) {
  if (isPlayedAgain()) {
    stage_->OnFrame(record_.frames[next_]);
  } else {
    record_.frames.push_back(
        {.time = time, .fingers = std::move(fingers), .requests = std::exchange(asked_, {})});
    stage_->OnFrame(time, record_.frames.back().fingers);
  }
  return record_.frames[next_++];
}

}  // namespace QvMatch3
