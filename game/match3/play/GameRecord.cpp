#include "game/match3/play/GameRecord.h"

#include "engine/base/Json.h"
#include "game/match3/levels/LevelText.h"

namespace QvMatch3 {

GameRecord::GameRecord(const Match3Settings& tuning, const std::vector<LevelDefinition>& levels,
                       const Match3GameParams& params)
    : levels_(levels), params_(params) {
  ValueTypeOf<Match3Settings>().Copy(tuning_.get(), &tuning, Copies());
}

std::unique_ptr<StagePlay> GameRecord::NewStage() const {
  return std::make_unique<StagePlay>(*tuning_, levels_, params_);
}

std::unique_ptr<StagePlay> GameRecord::PlayAgain() const {
  std::unique_ptr<StagePlay> stage = NewStage();
  for (const GameFrame& frame : frames) stage->OnFrame(frame);
  return stage;
}

std::string GameRecord::ToText() const {
  Json text;
  ValueTypeOf<Match3GameParams>().Write(&params_, text["params"]);
  for (const LevelDefinition& level : levels_)
    text["levels"].push_back({{"name", level.name.value_or("")}, {"level", ParseJson(TextOfLevel(level))}});
  ValueTypeOf<Match3Settings>().Write(tuning_.get(), text["tuning"]);
  ValueTypeOf<std::vector<GameFrame>>().Write(&frames, text["frames"]);
  return WriteJson(text);
}

std::optional<GameRecord> GameRecord::FromText(std::string_view text, const std::string& file) {
  FieldReader reader(file);
  GameRecord record;
  try {
    const Json stored = ParseJson(text);
    auto read = [&](const char* name, auto& value) {
      FieldReader::Step step(reader, name);
      ValueTypeOf<std::remove_reference_t<decltype(value)>>().Read(&value, stored.at(name), reader);
    };
    read("params", record.params_);
    read("tuning", *record.tuning_);
    read("frames", record.frames);
    for (const Json& told : stored.at("levels")) {
      std::optional<LevelDefinition> level = LevelFromText(told.at("level").dump(), file);
      if (!level) return {};
      level->name = told.at("name").get<std::string>();
      record.levels_.push_back(std::move(*level));
    }
  } catch (const std::exception& mistake) {
    reader.Error(mistake.what());
  }
  if (reader.errors() > 0) return {};
  return record;
}

}  // namespace QvMatch3
