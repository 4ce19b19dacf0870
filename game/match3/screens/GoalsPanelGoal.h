// One thing that a stage wants: its picture, and how many are still missing.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"
#include "game/match3/play/MultiLevelGoals.h"

namespace QvMatch3 {

class GoalsPanelGoal : public Component {
 public:
  // Widgets of their own for what the tuning has no picture of.
  struct ChipDescriptor {
    ItemColor color = ItemColor::Unknown;
    Ref<RectTransform> container;

    FIELDS(color, container)
  };
  struct ChipTypeDescriptor {
    ChipType chipType = ChipType::Unknown;
    Ref<RectTransform> container;

    FIELDS(chipType, container)
  };

  Ref<Image> genericChipImage;
  std::vector<ChipDescriptor> chips;
  std::vector<ChipTypeDescriptor> chipsTypes;
  std::vector<Ref<RectTransform>> widgetsToHide;
  Ref<Label> collectedCount;
  Ref<RectTransform> completeTickMark;
  Ref<Animator> animator;  // none, or with a state "Collected"

  void Init(const MultiLevelGoals::Goal& of);  // which lives as long as this shows it
  void UpdateCollectedCount();

  const MultiLevelGoals::Goal* goal() const { return goal_; }

  FIELDS(genericChipImage, chips, chipsTypes, widgetsToHide, collectedCount, completeTickMark, animator)

 private:
  const MultiLevelGoals::Goal* goal_ = nullptr;
  int shownCount_ = 0;
};

// What is still missing, as a row of them in a dialog. The words above it praise only who has nearly done it.
void ShowOpenGoals(MultiLevelGoals& goals, ComponentPool& pool, Label* words);

}  // namespace QvMatch3
