// The stages of the game, and the player's way through them.
#include "engine/store/Files.h"
#include "game/core/QvNotificationCenter.h"
#include "game/match3/levels/BoardAssets.h"
#include "game/match3/play/StageState.h"
#include "game/match3/stages/Match3StagesDB.h"
#include "game/match3/stages/StageEvents.h"
#include "game/match3/stages/Stages.h"
#include "game/persistence/ProtoIO.h"
#include "tests/game/match3/TestGame.h"

namespace QvMatch3 {
namespace {

using Stages = Match3StagesDB;

class StageList : public testing::Test {
 protected:
  void SetUp() override {
    Statics::Reset();
    Files::KeepInMemory();
    Log::Keep();
  }
  void TearDown() override { Statics::Reset(); }

  static constexpr const char* name = "QvMatch3.Match3StagesDB";

  // Makes a list of this many stages with one board each.
  static Stages& Make(int count) {
    auto list = std::make_unique<Stages>();
    list->stages.resize(static_cast<size_t>(count));
    for (int i = 0; auto& stage : list->stages) stage.levelReference.levelName = Concat("level ", i++);
    Assets::Add(name, std::move(list));
    return *Stages::instance();
  }

  static std::shared_ptr<Stages::Progress> Saved() {
    std::shared_ptr<Stages::Progress> saved;
    ProtoIO::LoadFromFileLocal(Stages::Filename, saved);
    return saved;
  }
};

TEST_F(StageList, OfTheGameCanBePlayed) {
  RegisterBoardAssets();
  RegisterStages();
  Stages* list = Stages::instance();
  ASSERT_TRUE(list);
  ASSERT_FALSE(list->stages.empty());
  EXPECT_FALSE(list->defaultBoosters.empty());
  std::set<const LevelDefinition*> played;
  for (auto& stage : list->stages) {
    int moves = 0;
    for (auto& reference : stage.allLevelReferences()) {
      ASSERT_TRUE(reference.level()) << "stage " << stage.index + 1 << " of " << list->name()
                                     << " names the level " << reference.levelName.value_or("")
                                     << ", which is not in " << reference.levelDB()->name();
      played.insert(reference.level());
      moves += reference.level()->goals.movesCount;
    }
    EXPECT_TRUE(moves >= 10 && moves <= 35) << "stage " << stage.index + 1 << " has " << moves << " moves";
  }
  for (auto& level : LevelDB::instance()->levels) {
    EXPECT_TRUE(played.contains(&level)) << "no stage of " << list->name() << " has the level " << *level.name
                                         << " of " << LevelDB::instance()->name();
  }
  EXPECT_TRUE(list->stages[0].shouldUseStarDialog());
  EXPECT_EQ(Log::Count(Log::Level::Error), 0);
}

TEST_F(StageList, TheProgressStartsEmptyAndIsSavedWithTheFirstQuestion) {
  Stages& list = Make(30);
  list.stages[2].forbittenBoosters = {BoosterType::SeekingMissle, BoosterType::DiscoBooster};
  EXPECT_EQ(&list.currentStage(), &list.stages[0]);
  EXPECT_FALSE(Saved());
  EXPECT_EQ(list.stages[2].timesPlayed(), 0);

  auto saved = Saved();
  ASSERT_TRUE(saved && saved->stages.size() == 1);
  EXPECT_EQ(saved->stages[0]->stageIndex, 2);
  EXPECT_EQ(saved->stages[0]->stageName, "level 2");
  using Saved = ProtoModels::BoosterType;
  EXPECT_EQ(saved->stages[0]->forbittenBoosters[0], Saved::VericalRocketBooster);
  EXPECT_EQ(saved->stages[0]->forbittenBoosters[1], Saved::DiscoBooster);

  list.SetPassedStages(45);
  EXPECT_EQ(&list.currentStage(), &list.stages[29]);
}

TEST_F(StageList, IsReadAgainWhenTheFilesWereReplaced) {
  Stages& list = Make(3);
  Assets::Add("Other", std::make_unique<Stages>())->stages.resize(1);
  static int changes = 0;
  Stages::LetChoose({&changes, [] { return std::string(changes == 1 ? "Other" : ""); }});
  ++changes;
  EXPECT_EQ(Stages::instance()->stages.size(), 1u);
  ++changes;
  EXPECT_EQ(Stages::instance(), &list);

  Stages::Progress other;
  other.passedStages = 2;
  ProtoIO::SaveToFile(Stages::Filename, &other);
  EXPECT_EQ(list.passedStages(), 0);
  QvNotificationCenter::instance()->Broadcast("MessageConflictResolved");
  EXPECT_EQ(list.passedStages(), 2);
}

TEST_F(StageList, CloudDataGivesItsProgressOrACopyOfOurs) {
  Stages& list = Make(3);
  list.SetPassedStages(1);
  EXPECT_EQ(list.ModelFromData(nullptr)->passedStages, 1);

  Stages::Progress theirs;
  theirs.passedStages = 2;
  ProtoModels::CloudSyncData data;
  auto file = data.files.Add({.key = Stages::Filename, .data = ProtoIO::SerializeToByte64(theirs)});
  EXPECT_EQ(list.ModelFromData(&data)->passedStages, 2);
  file->data = "???";
  EXPECT_EQ(list.ModelFromData(&data)->passedStages, 1);
}

TEST_F(StageList, AStageMayPayMoreThanTheOthersOrNothing) {
  Stages& list = Make(3);
  list.coinsOfWin = 50;
  list.stages[1].coinsCount = 80;
  list.stages[2].coinsCount = 0;
  std::string coins;
  for (auto& stage : list.stages) coins += Concat(stage.coinsOfWin(), " ");
  EXPECT_EQ(coins, "50 80 0 ");
}

TEST_F(StageList, ALandscapeStaysUntilAStageNamesTheNext) {
  Stages& list = Make(5);
  list.stages[1].backdrop = "valley";
  list.stages[3].backdrop = "sea";
  list.UpdateData();
  std::string seen;
  for (auto& stage : list.stages) seen += stage.backdrop + " ";
  EXPECT_EQ(seen, " valley valley sea sea ");
}

// A player who had passed all stages of a shorter list continues with the first new one. Stages that were won
// stay won, and nothing is celebrated twice.
TEST_F(StageList, GrowsWithoutTakingAnythingBack) {
  Stages::Progress before;
  before.passedStages = 2;
  for (int i : {0, 1}) before.stages.Add({.stageName = Concat("old ", i), .stageIndex = i, .isPassed = true});
  ProtoIO::SaveToFileCS(Stages::Filename, &before);
  Stages& list = Make(4);
  EXPECT_EQ(&list.currentStage(), &list.stages[2]);
  EXPECT_FALSE(list.areAllPassed());
  EXPECT_TRUE(list.stages[1].isPassed());
  EXPECT_FALSE(list.stages[2].isPassed());
}

TEST_F(StageList, CountsTheStagesBeforeTheCurrentOneThatWentWell) {
  Stages& list = Make(12);
  list.SetPassedStages(10);
  for (int i : {6, 7, 8, 9}) list.stages[static_cast<size_t>(i)].model().timesPlayed = i == 6 ? 3 : 1;
  EXPECT_EQ(list.PassedStagesInRow(0), 4);
  EXPECT_EQ(list.PassedStagesInRow(8), 2);
  list.stages[8].model().timesPlayed = 2;
  EXPECT_EQ(list.PassedStagesInRow(0), 2);
  list.stages[10].model().timesPlayed = 1;
  EXPECT_EQ(list.PassedStagesInRow(0), 0);
}

// A stage of two boards in play.
class StageInPlay : public StageList {
 protected:
  Match3Settings tuning;
  StagePlay play{tuning, {Board(20), Board(15)}, {}};
  StageState& state = play.state;
  std::string heard;  // by analytics

  void SetUp() override {
    StageList::SetUp();
    Hear<Analytics::StageStartedEvent>("started ");
    Hear<Analytics::StageCompletedEvent>("completed ");
    Hear<Analytics::StageFailedEvent>("failed ");
  }

  Match3Game& Game(size_t index) { return *play.games()[index]; }
  void End(Stages::Stage& stage, bool isWin) {
    stage.OnGameComplete({.isWin = isWin, .stageState = &state, .game = &Game(1)});
  }

 private:
  static LevelDefinition Board(int moves) {
    LevelDefinition level = LevelFromRows({"R G"});
    level.goals = {moves, {{.collectCount = 9}}};
    return level;
  }
  template <class Event>
  void Hear(const char* word) {
    auto hear = [this, word](::Event& event) {
      heard += word;
      EXPECT_EQ(static_cast<Event&>(event).stageState, &state);
    };
    QvNotificationCenter::instance()->defaultEventDispatcher()->AssignListener(typeid(Event), hear);
  }
};

TEST_F(StageInPlay, TheBoardsShareTheirMoves) {
  Game(0).board.collectedAdditionalMoves = 3;
  Game(0).board.userMovesCount = 18;
  Game(1).board.userMovesCount = 12;
  EXPECT_EQ(state.MovesRemaining(), 8);
  Game(1).board.userMovesCount = 22;
  EXPECT_EQ(state.MovesRemaining(), -2);
  EXPECT_EQ(state.GameProgressForGame(&Game(1)), state.currentGameProgress() + 1);
  state.currentGameProgressIndex = 2;
  EXPECT_EQ(state.currentGameProgress(), nullptr);
  EXPECT_EQ(StageState().MovesRemaining(), 0);
}

TEST_F(StageInPlay, AWinMovesThePlayerOnOnce) {
  Stages& list = Make(6);
  list.SetPassedStages(4);
  list.stages[4].OnGameStarted({.stageState = &state});
  EXPECT_EQ(Saved()->stages[0]->timesPlayed, 1) << "the try is saved as soon as the game starts";
  End(list.stages[4], true);
  EXPECT_EQ(Saved()->passedStages, 5);
  EXPECT_TRUE(list.stages[4].isPassed());
  End(list.stages[2], true);
  EXPECT_EQ(Saved()->passedStages, 5);
  EXPECT_EQ(heard, "started completed completed ");
}

TEST_F(StageInPlay, AGameLeftBeforeTheFirstMoveDoesNotCount) {
  Stages::Stage& stage = Make(1).stages[0];
  stage.OnGameStarted({.stageState = &state});
  End(stage, false);
  EXPECT_EQ(stage.timesPlayed(), 0);
  End(stage, false);
  EXPECT_EQ(stage.timesPlayed(), 0);
  EXPECT_EQ(heard, "started ");

  stage.OnGameStarted({.stageState = &state});
  Game(0).board.userMovesCount = 9;  // the first board is won, and the second is left at once
  End(stage, false);
  EXPECT_EQ(stage.timesPlayed(), 1);
  EXPECT_EQ(heard, "started started failed ");

  Game(0).board.userMovesCount = 0;
  state.hammersUsed = 1;
  stage.OnGameStarted({.stageState = &state});
  End(stage, false);
  EXPECT_EQ(stage.timesPlayed(), 2);
}

// The code that reports the end of a stage may not know its boards.
TEST_F(StageInPlay, TheMovesOfTheLostGameCountByThemselves) {
  Stages::Stage& stage = Make(1).stages[0];
  state.gameProgressList.clear();
  stage.OnGameStarted({.stageState = &state});
  End(stage, false);
  EXPECT_EQ(stage.timesPlayed(), 0);

  Game(1).board.userMovesCount = 3;
  stage.OnGameStarted({.stageState = &state});
  End(stage, false);
  EXPECT_EQ(stage.timesPlayed(), 1);
  EXPECT_EQ(heard, "started started failed ");

  stage.OnGameStarted({.stageState = &state});
  stage.OnGameComplete({.isWin = false, .game = &Game(1)});
  EXPECT_EQ(stage.timesPlayed(), 2);
}

}  // namespace
}  // namespace QvMatch3
