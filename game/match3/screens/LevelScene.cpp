#include "game/match3/screens/LevelScene.h"

#include <algorithm>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Static.h"
#include "engine/draw/CameraShaker.h"
#include "engine/ui/Image.h"
#include "game/match3/levels/LevelDB.h"
#include "game/match3/rendering/BoardFingers.h"
#include "game/match3/rendering/Icons.h"
#include "game/match3/tuning/TuningToPlay.h"
#include "game/shell/QvSoundSystem.h"

namespace QvMatch3 {
namespace {

Static<LevelScene::Choice> choice;

constexpr float goalWidth = 150;
constexpr float pauseAfterEnd = 1.5f;  // before it starts again

}  // namespace

void LevelScene::Choose(const Choice& chosen) {
  *choice = chosen;
}

bool LevelScene::MakeRecord() {
  if (!choice->replay.empty()) {
    std::ifstream file(choice->replay);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    record_ = GameRecord::FromText(text, choice->replay);
    return record_.has_value();
  }
  LevelDB* levels = LevelDB::instance();
  const LevelDefinition* level = levels ? levels->Get(choice->level) : nullptr;
  const Match3Settings* tuning = TuningToPlay();
  if (!tuning) return false;
  if (!level) {
    Log::Error("there is no level \"", choice->level, "\"");
    return false;
  }
  const int seed = choice->randomSeed ? choice->randomSeed : Random::Game().Range(1, 1 << 30);
  record_.emplace(
      *tuning, std::vector{*level},
      Match3GameParams{.setRandomSeed = true, .randomSeed = seed, .isAIPlayer = choice->playsItself});
  return true;
}

void LevelScene::KeepRecord() const {
  if (record_ && !choice->record.empty()) std::ofstream(choice->record) << record_->ToText();
}

void LevelScene::StartLevel() {
  stage_.reset();  // it refers to its record
  if (!MakeRecord()) return;
  stage_ = record_->NewStage();
  nextFrame_ = 0;
  sinceEnd_ = 0;

  goals.Clear();
  goalObjects_.clear();
  goalCounts_.clear();
  Match3Game& game = stage_->game();
  for (const CollectItemsGoal& goal : game.goals.goals) {
    Object* shown = goals.Next(true);
    if (!shown) break;
    goalObjects_.push_back(shown);
    Sprite* icon = IconOf(game.tuning, goal.config.chipType, goal.config.itemColor);
    if (Object* place = shown->Find("Icon")) place->Get<Image>()->SetSprite(icon);
  }
  goals.HideNotUsed();
  for (size_t i = 0; i < goalObjects_.size(); ++i) {
    const float place = static_cast<float>(i) - static_cast<float>(goalObjects_.size() - 1) / 2;
    goalObjects_[i]->transform().SetLocalPosition({place * goalWidth, 0, 0});
  }
  goalCounts_.assign(goalObjects_.size(), -1);

  board->placeOfTarget = [this](const Shown& shown) { return PlaceOfTarget(shown); };
  board->Init(game);
  ShowDifficulty(game.level);
  shuffleContainer->Reset();
  OnScreenChanged();
  ShowCounters();
}

void LevelScene::OnScreenChanged() {
  if (!stage_ || !surface) return;
  const auto corners = surface->object().rect()->WorldCorners();
  board->FitInto({corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y});
}

void LevelScene::OnFrame() {
  if (!stage_) return;
  if (!isReplay()) record_->frames.emplace_back(Clock::FrameTime(), FingersOn(*board, *surface));
  const GameFrame& frame = record_->frames[nextFrame_++];
  stage_->OnFrame(frame);
  follower->Follow(frame.fingers);
  for (const GameNews& news : stage_->game().news) Hear(news);
  board->Refresh();
  particles->Follow([this](int64_t number) { return board->PlaceOf(number); });
  ShowCounters();
  if (!stage_->outcome()) return;
  sinceEnd_ += Clock::FrameTime();
  if (sinceEnd_ < pauseAfterEnd) return;
  KeepRecord();
  StartLevel();
}

void LevelScene::Hear(const GameNews& news) {
  if (auto* heard = std::get_if<SoundNews>(&news))
    QvSoundSystem::Play({.soundType = heard->sound, .variationIndex = heard->variationIndex});
  if (auto* effect = std::get_if<EffectNews>(&news)) particles->Show(*effect);
  if (auto* heard = std::get_if<CameraShakeNews>(&news)) {
    const auto& shake = heard->shake;
    if (auto* shaker = board->boardContainer->Get<CameraShaker>())
      shaker->Start({shake.magnitude, shake.roughness, shake.fadeInTime, shake.fadeOutTime,
                     shake.posInfluence, shake.rotInfluence});
  }
  auto* screen = std::get_if<ScreenNews>(&news);
  if (!screen) return;
  if (screen->kind == ScreenNews::ShuffleBannerShown) Run(shuffleContainer->DoShow());
  if (screen->kind == ScreenNews::ShuffleBannerHidden) Run(shuffleContainer->DoHide());
}

// That of the stage in which the level is played.
void LevelScene::ShowDifficulty(const LevelDefinition& level) const {
  Match3StagesDB* stages = Match3StagesDB::instance();
  const Match3StagesDB::Stage* stage = stages ? stages->GetStageForLevelName({}, level.name) : nullptr;
  difficultyChanger->Apply(stage ? stage->difficulty : DifficultyChanger::Difficulty::Normal);
}

void LevelScene::ShowCounters() {
  if (std::exchange(movesShown_, stage_->state.MovesRemaining()) != stage_->state.MovesRemaining() && moves)
    moves->SetText(std::to_string(movesShown_));
  const auto& list = stage_->game().goals.goals;
  for (size_t i = 0; i < goalObjects_.size(); ++i) {
    const int left = list[i].RemainingCount();
    if (std::exchange(goalCounts_[i], left) == left || !goalObjects_[i]) continue;
    if (Object* count = goalObjects_[i]->Find("Count")) count->Get<Label>()->SetText(std::to_string(left));
  }
}

std::optional<Vector3> LevelScene::PlaceOfTarget(const Shown& shown) const {
  if (shown.target == Shown::Target::Moves && moves) return moves->transform().Position();
  const auto& list = stage_->game().goals.goals;
  for (size_t i = 0; i < goalObjects_.size(); ++i) {
    if (&list[i] == shown.goal && goalObjects_[i]) return goalObjects_[i]->transform().Position();
  }
  return {};
}

}  // namespace QvMatch3
