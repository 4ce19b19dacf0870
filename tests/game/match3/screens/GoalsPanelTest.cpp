// What the panels around a board show.
#include "game/match3/screens/GoalsPanel.h"

#include "game/match3/screens/AdaptiveHints.h"
#include "game/match3/tuning/Match3Settings.h"
#include "tests/game/match3/TestGame.h"
#include "tests/game/shell/ShellTest.h"

namespace QvMatch3 {
namespace {

class Panel : public ShellTest {
 protected:
  GoalsPanel* panel_ = nullptr;

  void SetUp() override {
    ShellTest::SetUp();
    Register<Match3Settings>();
    Register<GoalsPanel>();
    Register<GoalsPanelGoal>();
    Content::AddFile("assets/QvMatch3.Match3Settings.json", R"({"type": "QvMatch3.Match3Settings"})");
    Load(R"({"name": "Panel", "rect": {},
      "QvMatch3.GoalsPanel": {"movesCountLabel": "Panel/Moves", "pointsLabel": "Panel/Points",
        "goalsPool": {"parent": "Panel/Goals", "template": "Panel/Goals/Goal"}},
      "children": [{"name": "Moves", "rect": {}, "Label": {}}, {"name": "Points", "rect": {}, "Label": {}},
        {"name": "Goals", "rect": {}, "children": [{"name": "Goal", "rect": {"size": [10, 100]},
          "QvMatch3.GoalsPanelGoal": {"collectedCount": "Panel/Goals/Goal/Count",
                                      "completeTickMark": "Panel/Goals/Goal/Tick"},
          "children": [{"name": "Count", "rect": {}, "Label": {}}, {"name": "Tick", "rect": {}}]}]}]})");
    panel_ = &Get<GoalsPanel>("Panel");
  }
  static std::string Text(const Object* object) { return object->Get<Label>()->text; }
};

TEST_F(Panel, CountsTheScoreUpAtAnyPictureRate) {
  TestGame game{"R"};
  for (float time : {1 / 60.0f, 1 / 500.0f, 0.1f}) {
    game.board().userScore = 0;
    panel_->Init(game.stage().state);
    const Object* points = World::Find("Panel/Points");
    EXPECT_EQ(Text(points), "0") << "a new stage starts at 0";
    game.board().userScore = 1000;
    panel_->UpdateScore();
    int last = 0;
    for (float passed = 0; passed < 4; passed += time) {
      Frame(time);
      const int shown = std::stoi(Text(points));
      EXPECT_GE(shown, last);
      last = shown;
    }
    EXPECT_EQ(last, 1000) << time;
  }
}

TEST_F(Panel, HasOneGoalForTheSameThingOnAllBoards) {
  const GoalConfig red{.chipType = ChipType::Chip, .itemColor = ItemColor::Red, .collectCount = 3},
      blue{.chipType = ChipType::Chip, .itemColor = ItemColor::Blue, .collectCount = 5},
      hats{.chipType = ChipType::BunnyChip, .collectCount = 1},
      yellowMonsters{.chipType = ChipType::MonsterBlocker, .itemColor = ItemColor::Yellow, .collectCount = 2},
      greenMonsters{.chipType = ChipType::MonsterBlocker, .itemColor = ItemColor::Green, .collectCount = 4};
  std::vector<LevelDefinition> levels(2, LevelFromRows({"R"}));
  levels[0].goals = {7, {red, hats}};
  levels[1].goals = {8, {blue, red, yellowMonsters, greenMonsters}};
  Match3Settings tuning;
  MakeEven(tuning, TestGame::cellTime);
  StagePlay stage(tuning, levels, {});
  panel_->Init(stage.state);
  EXPECT_EQ(Text(World::Find("Panel/Moves")), "15");

  std::vector<CollectItemsGoal*> goals;
  for (auto& game : stage.games()) {
    for (auto& goal : game->goals.goals) goals.push_back(&goal);
  }
  struct {
    CollectItemsGoal* goal;
    float height;
    const char* count;
  } shown[] = {{goals[0], 200, "6"}, {goals[3], 200, "6"},  {goals[1], 100, "1"},
               {goals[2], 0, "5"},   {goals[4], -100, "2"}, {goals[5], -200, "4"}};
  for (auto& [goal, height, count] : shown) {
    GoalsPanelGoal* widget = panel_->GetGoal(goal);
    ASSERT_TRUE(widget);
    EXPECT_EQ(widget->transform().LocalPosition().y, height);
    EXPECT_EQ(Text(&widget->collectedCount->object()), count);
  }

  stage.games()[0]->goals.GetChipTypeCounter({ChipType::BunnyChip}).count = 2;  // more than was asked
  GoalsPanelGoal* hat = panel_->GetGoal(goals[1]);
  hat->UpdateCollectedCount();
  EXPECT_EQ(Text(&hat->collectedCount->object()), "0");
  EXPECT_TRUE(hat->completeTickMark->object().active());
  EXPECT_FALSE(hat->collectedCount->object().active());
}

TEST(Hints, LeaveTimeToThinkWhereAStageIsHard) {
  Match3StagesDB::Stage stage;
  stage.difficulty_ = Match3StagesDB::Stage::Difficulty::Hard;
  LevelDefinition silent, fast;
  fast.suggestMoveSetting = ShowPotentialMatchSetting::ShowFast;
  for (LevelDefinition* level : {&silent, &fast}) SlowHintsWhereHard(*level, stage);
  EXPECT_EQ(silent.suggestMoveSetting, ShowPotentialMatchSetting::AllowToThink);
  EXPECT_EQ(fast.suggestMoveSetting, ShowPotentialMatchSetting::ShowFast) << "this level sets its own timing";
}

TEST(AdaptiveHints, HelpInLaterStages) {
  Statics::Reset();
  using Difficulty = Match3StagesDB::Stage::Difficulty;
  struct {
    int index, played;
    Difficulty difficulty;
    bool isFaster, isBetter;
  } cases[] = {{15, 0, Difficulty::Normal, false, false}, {18, 1, Difficulty::Normal, true, true},
               {18, 2, Difficulty::Normal, false, false}, {19, 0, Difficulty::Normal, true, false},
               {20, 0, Difficulty::Hard, false, false},   {31, 5, Difficulty::Normal, true, false},
               {32, 2, Difficulty::Normal, true, true},   {32, 3, Difficulty::Normal, true, false},
               {32, 0, Difficulty::Hard, true, true},     {32, 1, Difficulty::Nightmare, false, false},
               {73, 2, Difficulty::Normal, true, true},   {73, 3, Difficulty::Normal, true, false}};
  Match3StagesDB stages;
  stages.stages.resize(74);
  for (size_t i = 0; i < stages.stages.size(); ++i) {
    stages.stages[i].index = static_cast<int>(i);
    stages.stages[i].stages = &stages;
  }
  for (auto& c : cases) {
    auto& stage = stages.stages[static_cast<size_t>(c.index)];
    stage.difficulty_ = c.difficulty;
    stage.model().timesPlayed = c.played;
    LevelDefinition level;
    AdaptHints(level, stage);
    EXPECT_EQ(level.suggestMoveSetting == ShowPotentialMatchSetting::FastMedium, c.isFaster) << c.index;
    EXPECT_EQ(level.suggestMoveType == SuggestMoveType::GoodOnFirstAndLast2, c.isBetter) << c.index;
  }
  Statics::Reset();
}

}  // namespace
}  // namespace QvMatch3
