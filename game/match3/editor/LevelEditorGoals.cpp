#include "game/match3/editor/LevelEditorGoals.h"

#include "game/core/QvUtil.h"
#include "game/match3/kinds/ChipTypeDef.h"
#include "game/match3/levels/LevelSupply.h"
#include "game/match3/rendering/Icons.h"

namespace QvMatch3 {
namespace {

constexpr int usualCount = 10, most = 999;
constexpr int stepsWithShift = 5;

int StepsOf(const PointerEvent& event) {
  return event.wheel * (event.isShiftHeld ? stepsWithShift : 1);
}

template <class Goals>
auto Find(Goals& goals, const GoalConfig& kind) {
  const ChipTypeDef wanted{kind.chipType, kind.itemColor};
  return std::ranges::find_if(goals,
                              [&](auto& goal) { return wanted.IsEqual({goal.chipType, goal.itemColor}); });
}

// A goal can't ask for "all" pieces of a kind if new ones keep coming, if they get their colours only in the
// game, or if none are there at the start, as with flowers.
bool CanAskForAll(const LevelDefinition& level, const GoalConfig& kind) {
  return kind.chipType != ChipType::Chip && kind.chipType != ChipType::GrowingElementPiece &&
         !LevelSupply::IsEndless(level, kind.chipType, kind.itemColor);
}

}  // namespace

void LevelEditorGoal::Init(LevelEditorGoals& goals, const GoalConfig& kind, Sprite* picture) {
  goals_ = &goals;
  kind_ = kind;
  icon->SetSprite(picture);
}

void LevelEditorGoal::Show(const GoalsDefinition& goals) {
  auto asked = Find(goals.goals, kind_);
  const bool isAsked = asked != goals.goals.end();
  QvUtil::SetColor(background, isAsked ? chosen : plain);
  QvUtil::ChangeText(countLabel, !isAsked                              ? ""
                                 : asked->isCollectAllPresentAtStart() ? "all"
                                                                       : Concat(asked->collectCount));
}

void LevelEditorGoal::OnPointerClick(const PointerEvent&) {
  goals_->Toggle(kind_);
}
void LevelEditorGoal::OnWheel(const PointerEvent& event) {
  goals_->Count(kind_, StepsOf(event));
}

// Makes an entry for each piece that counts for goals and has a picture.
void LevelEditorGoals::MakeKinds() {
  const Match3Settings* tuning = Match3Settings::instance();
  if (!tuning || !goalPool.usedObjects.empty()) return;
  goalPool.Init();
  const Vector2 size(goalPool.templateWidth(), goalPool.templateHeight());
  for (int i = 0; const ChipDisplaySettings& display : tuning->chipDisplays) {
    if (!CountsForGoals(display.chipType)) continue;
    GoalConfig kind{.chipType = display.chipType};
    if (ChipTypeDef::HasColor(kind.chipType)) kind.itemColor = display.itemColor;
    auto* goal = goalPool.Next<LevelEditorGoal>(true);
    goal->Init(*this, kind, IconOf(*tuning, display.chipType, display.itemColor));
    goal->object().rect()->SetOffset(size * Vector2(i % columns, -(i / columns)));
    ++i;
  }
}

void LevelEditorGoals::Show(const GoalsDefinition& goals) {
  MakeKinds();
  QvUtil::ChangeText(movesLabel, Concat(goals.movesCount, goals.movesCount == 1 ? " move" : " moves"));
  for (Object* goal : goalPool.usedObjects) goal->Get<LevelEditorGoal>()->Show(goals);
}

void LevelEditorGoals::Toggle(const GoalConfig& kind) {
  edit([&](LevelDefinition& level) {
    auto& goals = level.goals.goals;
    auto asked = Find(goals, kind);
    if (asked != goals.end()) return void(goals.erase(asked));
    GoalConfig added = kind;
    if (!CanAskForAll(level, kind)) added.collectCount = usualCount;
    goals.push_back(added);
  });
}

void LevelEditorGoals::Count(const GoalConfig& kind, int steps) {
  edit([&](LevelDefinition& level) {
    auto asked = Find(level.goals.goals, kind);
    if (asked != level.goals.goals.end())
      asked->collectCount = std::clamp(asked->collectCount + steps, 0, most);
  });
}

void LevelEditorGoals::CountMoves(int steps) {
  edit([&](LevelDefinition& level) {
    level.goals.movesCount = std::clamp(level.goals.movesCount + steps, 0, most);
  });
}

void LevelEditorGoals::OnWheel(const PointerEvent& event) {
  CountMoves(StepsOf(event));
}

}  // namespace QvMatch3
