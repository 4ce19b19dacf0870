#include "game/match3/stages/Match3StagesDB.h"

#include <algorithm>

#include "engine/base/Static.h"
#include "game/match3/play/Match3Game.h"
#include "game/match3/play/StageState.h"
#include "game/match3/stages/StageEvents.h"
#include "game/persistence/FileIOChanges.h"
#include "game/persistence/MinorNews.h"
#include "game/persistence/NoNews.h"
#include "game/persistence/ProtoIO.h"

namespace QvMatch3 {
namespace {

Static<ChosenAsset<Match3StagesDB>> chosen;

template <class Event>
void Send(StageState* stageState) {
  Event event;
  event.stageState = stageState;
  event.Send();
}

}  // namespace

LevelDB* Match3StagesDB::LevelReference::levelDB() const {
  return levelDBName.value_or("").empty() ? LevelDB::instance() : LevelDB::NamedInstance(*levelDBName);
}

LevelDefinition* Match3StagesDB::LevelReference::level() const {
  LevelDB* levels = levelDB();
  return levels ? levels->Get(levelName) : nullptr;
}

// Stages.

std::vector<Match3StagesDB::LevelReference> Match3StagesDB::Stage::allLevelReferences() const {
  return multiLevelReference.empty() ? std::vector{levelReference} : multiLevelReference;
}

bool Match3StagesDB::Stage::shouldUseStarDialog() const {
  if (showStarDialog) return true;
  auto* level = levelReference.level();
  return level && !level->tutorialMatches.empty();
}

bool Match3StagesDB::Stage::canPlaceBoosters() const {
  return std::ranges::any_of(allLevelReferences(), [](const LevelReference& reference) {
    const LevelDefinition* level = reference.level();
    return level && !level->isPowerupPlacementSuspended;
  });
}

std::vector<BoosterConfig> Match3StagesDB::Stage::OfferedBoosters() const {
  if (!canPlaceBoosters()) return {};
  std::vector<BoosterConfig> offered = stages->defaultBoosters;
  std::erase_if(offered, [&](const BoosterConfig& booster) {
    return std::ranges::count(forbittenBoosters, booster.boosterType) > 0;
  });
  return offered;
}

void Match3StagesDB::Stage::SetIntroMessageShown(bool shown) {
  model().isIntroMessageShown = shown;
  const MinorNews read;
  stages->SaveModel();
}

void Match3StagesDB::Stage::OnGameStarted(const GameStartedParams& params) {
  ++model().timesPlayed;
  stages->SaveModel();
  Send<Analytics::StageStartedEvent>(params.stageState);
}

void Match3StagesDB::Stage::OnGameComplete(const GameCompleteParams& params) {
  if (params.isWin) {
    model().isPassed = true;
    if (stages->passedStages() == index) {
      ++stages->model_->passedStages;
      if (stages->areAllPassed()) model().isIntroMessageShown = false;  // the end is still to be shown
    }
    stages->SaveModel();
    Send<Analytics::StageCompletedEvent>(params.stageState);
    return;
  }

  // A game that was left before the first move doesn't count as played. Moves on earlier boards of the stage
  // count, and so do those of the game itself, in case the state doesn't list it.
  const bool wasPlayed = (params.stageState && params.stageState->wasPlayed()) ||
                         (params.game && params.game->board.userMovesCount > 0);
  if (params.game && !wasPlayed) {
    model().timesPlayed = std::max(0, timesPlayed() - 1);
    stages->SaveModel();
  }
  if (wasPlayed && params.stageState) Send<Analytics::StageFailedEvent>(params.stageState);
}

// The list.

Match3StagesDB* Match3StagesDB::instance() {
  return chosen->Get();
}

void Match3StagesDB::LetChoose(AssetChoice choice) {
  chosen->choice = choice;
}

void Match3StagesDB::OnDestroyed() {
  chosen->OnDestroyed(this);
}

void Match3StagesDB::UpdateData() {
  if (stages.empty()) {
    Log::Error(name(), " has no stages");
    stages.emplace_back();  // there must always be a current one
  }
  for (size_t i = 0; i < stages.size(); ++i) {
    stages[i].index = static_cast<int>(i);
    stages[i].stages = this;
    if (i > 0 && stages[i].backdrop.empty()) stages[i].backdrop = stages[i - 1].backdrop;
  }
  ReloadModel();

  // When files were replaced from the cloud, the list that is in force then reads them.
  static const Callback<> reload([] {
    if (auto* current = instance()) current->ReloadModel();
  });
  FileIOChanges::instance()->OnChange(reload);
}

int Match3StagesDB::CurrentIndex() const {
  return std::clamp(passedStages(), 0, static_cast<int>(stages.size()) - 1);
}

Match3StagesDB::Stage& Match3StagesDB::currentStage() {
  return stages[static_cast<size_t>(CurrentIndex())];
}

void Match3StagesDB::SetPassedStages(int count) {
  model_->passedStages = count;
  SaveModel();
}

int Match3StagesDB::PassedStagesInRow(int maxStage) {
  if (currentStage().timesPlayed() > 0) return 0;
  int count = 0;
  for (int i = CurrentIndex() - 1; i >= std::max(0, maxStage) && count < 4; --i) {
    ++count;
    if (stages[static_cast<size_t>(i)].timesPlayed() > 1) break;
  }
  return count;
}

Match3StagesDB::Stage* Match3StagesDB::GetStageForLevelName(const std::optional<std::string>& levelDBName,
                                                            const std::optional<std::string>& levelName) {
  const LevelReference wanted{levelDBName, levelName};
  auto found = std::ranges::find_if(stages, [&](auto& stage) {
    return stage.levelReference == wanted || std::ranges::count(stage.multiLevelReference, wanted) > 0;
  });
  return found == stages.end() ? nullptr : &*found;
}

Match3StagesDB::Progress::Stage& Match3StagesDB::GetModelForStage(const Stage& stage) {
  for (auto& record : model_->stages) {
    if (record->stageIndex == stage.index) return *record;
  }
  Progress::Stage record;
  record.stageIndex = stage.index;
  record.stageName = stage.levelReference.levelName;
  for (BoosterType booster : stage.forbittenBoosters) {
    record.forbittenBoosters.Add(BoosterConfig::BoosterToProtoType(booster));
  }
  auto added = model_->stages.Add(std::move(record));
  const NoNews asked;
  SaveModel();
  return *added;
}

// The document.

bool Match3StagesDB::SaveModel() {
  return ProtoIO::SaveToFileCS(Filename, model_.get());
}

void Match3StagesDB::ReloadModel() {
  if (!ProtoIO::LoadFromFileLocal(Filename, model_)) model_ = std::make_shared<Progress>();
}

void Match3StagesDB::ResetAll() {
  model_ = std::make_shared<Progress>();
  SaveModel();
}

std::shared_ptr<Match3StagesDB::Progress> Match3StagesDB::ModelFromData(
    const ProtoModels::CloudSyncData* data) const {
  std::shared_ptr<Progress> stored;
  auto file = ProtoModelExtensions::GetFile(data, Filename);
  if (file && ProtoIO::LoadFromBase64String(file->data, stored)) return stored;
  return ProtoIO::Clone(model_.get());
}

}  // namespace QvMatch3
