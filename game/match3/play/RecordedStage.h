// A stage that is recorded while it is played. If it starts from an earlier record, it first replays that,
// frame by frame, and then goes on.
//
//   RecordedStage played(GameRecord(tuning, levels, params));
//   played.Ask({.kind = PanelRequest::Kind::StartBoard});
//   while (...) played.OnFrame(time, fingers);
#pragma once

#include "game/match3/play/GameRecord.h"

namespace QvMatch3 {

class RecordedStage {
 public:
  explicit RecordedStage(GameRecord from) : record_(std::move(from)), stage_(record_.NewStage()) {}

  StagePlay& stage() const { return *stage_; }
  const GameRecord& record() const { return record_; }

  void Ask(const PanelRequest& request);
  const GameFrame& OnFrame(float time, Fingers fingers);  // returns the frame that was played

 private:
  GameRecord record_;
  std::unique_ptr<StagePlay> stage_;
  size_t next_ = 0;                  // of the record's frames
  std::vector<PanelRequest> asked_;  // since the last frame

  bool isPlayedAgain() const { return next_ < record_.frames.size(); }
};

}  // namespace QvMatch3
