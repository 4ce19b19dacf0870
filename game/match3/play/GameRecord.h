// A stage that a person plays, with all that it follows from: tuning, levels, parameters, and what reached it
// in each frame. It can be kept as text and played again, without a screen, to the same end.
//
//   GameRecord record(tuning, levels, params);
//   auto stage = record.NewStage();
//   while (...) stage->OnFrame(record.frames.emplace_back(frame));
//   ...
//   auto again = GameRecord::FromText(text, "a file")->PlayAgain();
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/match3/play/StagePlay.h"

namespace QvMatch3 {

class GameRecord {
 public:
  std::vector<GameFrame> frames;

  // It keeps copies, since content may change before the game is played again.
  GameRecord(const Match3Settings& tuning, const std::vector<LevelDefinition>& levels,
             const Match3GameParams& params);

  // At its start, or after all frames. The record has to outlive it.
  std::unique_ptr<StagePlay> NewStage() const;
  std::unique_ptr<StagePlay> PlayAgain() const;

  std::string ToText() const;
  static std::optional<GameRecord> FromText(std::string_view text,
                                            const std::string& file);  // the log says why not

 private:
  std::shared_ptr<Match3Settings> tuning_ = std::make_shared<Match3Settings>();
  std::vector<LevelDefinition> levels_;
  Match3GameParams params_;

  GameRecord() = default;
};

}  // namespace QvMatch3
