// The moves of a level and its goals. It shows everything that can be collected, and how much of it this
// level asks for. A click adds a goal or removes it; the wheel changes its count.
#pragma once

#include <functional>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerEvents.h"
#include "game/match3/editor/UIElementPool.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class LevelEditorGoals;

class LevelEditorGoal : public Component, public PointerClickHandler, public MouseHandler {
 public:
  Ref<Image> icon, background;
  Ref<Label> countLabel;
  Color plain, chosen;

  void Init(LevelEditorGoals& goals, const GoalConfig& kind, Sprite* picture);
  void Show(const GoalsDefinition& goals);
  const GoalConfig& kind() const { return kind_; }

  void OnPointerClick(const PointerEvent&) override;
  void OnWheel(const PointerEvent& event) override;

  FIELDS(icon, background, countLabel, plain, chosen)

 private:
  Ref<LevelEditorGoals> goals_;
  GoalConfig kind_;
};

class LevelEditorGoals : public Component, public MouseHandler {
 public:
  using Change = std::function<void(LevelDefinition&)>;

  UIElementPool goalPool;
  int32_t columns = 10;
  Ref<Label> movesLabel;

  std::function<void(const Change&)> edit;  // set by the owner of the level

  void Show(const GoalsDefinition& goals);
  void Toggle(const GoalConfig& kind);
  void Count(const GoalConfig& kind, int steps);
  void CountMoves(int steps);

  void OnWheel(const PointerEvent& event) override;  // over the number of moves

  HANDLERS(CountMoves)
  FIELDS(goalPool, columns, movesLabel)

 private:
  void MakeKinds();
};

}  // namespace QvMatch3
