// Everything that determines a stage: the tuning, the levels, the parameters, and the input of each frame. It
// can be stored as text and replayed without a screen, with the same result.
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

  // The constructor makes copies, since content may change before the game is replayed.
  GameRecord(const Match3Settings& tuning, const std::vector<LevelDefinition>& levels,
             const Match3GameParams& params);

  // Create the stage at its start, or as it is after all frames. The record must outlive the stage.
  std::unique_ptr<StagePlay> NewStage() const;
  std::unique_ptr<StagePlay> PlayAgain() const;

  std::string ToText() const;
  // Logs all errors.
  static std::optional<GameRecord> FromText(std::string_view text, const std::string& file);

 private:
  std::shared_ptr<Match3Settings> tuning_ = std::make_shared<Match3Settings>();
  std::vector<LevelDefinition> levels_;
  Match3GameParams params_;

  GameRecord() = default;
};

}  // namespace QvMatch3
