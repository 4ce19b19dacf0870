#include "game/match3/screens/LevelScene.h"

#include <fstream>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "game/core/AuthoringTool.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/rendering/BoardFingers.h"
#include "game/match3/screens/AuthorsKey.h"
#include "game/match3/screens/Landscape.h"
#include "game/match3/tuning/TuningToPlay.h"

namespace QvMatch3 {
namespace {

Static<LevelScene::Choice> choice;

constexpr float pauseAfterEnd = 1.5f;  // seconds before the level starts again

// The stage in which the level is played; may be null.
const Match3StagesDB::Stage* StageOf(const LevelDefinition& level) {
  Match3StagesDB* stages = Match3StagesDB::instance();
  return stages ? stages->GetStageForLevelName({}, level.name) : nullptr;
}

}  // namespace

bool LevelScene::Choose(const Choice& chosen) {
  *choice = chosen;
  return MakeRecord().has_value();
}

std::optional<GameRecord> LevelScene::MakeRecord() {
  if (!choice->replay.empty()) {
    std::ifstream file(choice->replay);
    if (!file) {
      Log::Error("there is no file \"", choice->replay, "\"");
      return {};
    }
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    return GameRecord::FromText(text, choice->replay);
  }
  LevelDB* levels = LevelDB::instance();
  const LevelDefinition* level = levels ? levels->Get(choice->level) : nullptr;
  const Match3Settings* tuning = TuningToPlay();
  if (!tuning) return {};
  if (!level) {
    Log::Error("content/levels/ has no level \"", choice->level, "\"");
    return {};
  }
  const int seed = choice->randomSeed ? choice->randomSeed : Random::Game().Range(1, 1 << 30);
  return GameRecord(*tuning, std::vector{*level},
                    Match3GameParams{.setRandomSeed = true,
                                     .randomSeed = seed,
                                     .isAuthorPlaying = AuthoringTool::isOpen(),
                                     .isAIPlayer = choice->playsItself});
}

void LevelScene::KeepRecord() const {
  if (!played_ || choice->record.empty()) return;
  if (!(std::ofstream(choice->record) << record().ToText() << std::flush))
    Log::Error("the game can't be saved to \"", choice->record, "\"");
}

void LevelScene::StartLevel() {
  std::optional<GameRecord> record = MakeRecord();
  if (!record) return played_.reset();
  played_ = std::make_unique<RecordedStage>(*std::move(record));
  sinceEnd_ = 0;
  board->view->placeOfTarget = [this](const Shown& shown) { return goalsPanel->PlaceOfTarget(shown); };
  const Match3StagesDB::Stage* stageOfLevel = StageOf(stage().game().level);
  board->Init(stage().game(),
              stageOfLevel ? stageOfLevel->difficulty() : DifficultyChanger::Difficulty::Normal);
  ShowLandscape(stageOfLevel, background);
  goalsPanel->Init(stage().state);
  shuffleContainer->Reset();
  OnScreenChanged();
}

void LevelScene::OnScreenChanged() {
  if (played_) board->view->FitInto(*surface->object().rect());
}

void LevelScene::OnFrame() {
  if (!played_) return;
  FollowAuthorsKey(*played_);
  const GameFrame& frame = played_->OnFrame(Clock::FrameTime(), FingersOn(*board->view, *surface));
  board->OnPlayed(frame.fingers);
  for (const GameNews& news : stage().game().news) {
    if (auto* screen = std::get_if<ScreenNews>(&news)) Hear(*screen);
  }
  goalsPanel->UpdateMovesCount();
  goalsPanel->UpdateScore();
  if (!stage().outcome()) return;
  sinceEnd_ += Clock::FrameTime();
  if (sinceEnd_ < pauseAfterEnd) return;
  KeepRecord();
  StartLevel();
}

void LevelScene::Hear(const ScreenNews& news) {
  if (news.kind == ScreenNews::ShuffleBannerShown) Run(shuffleContainer->DoShow());
  if (news.kind == ScreenNews::ShuffleBannerHidden) Run(shuffleContainer->DoHide());
  goalsPanel->Hear(news, *board->particles);
}

}  // namespace QvMatch3
