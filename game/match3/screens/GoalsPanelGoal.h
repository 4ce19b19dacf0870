// One goal of a stage: its picture, and how many are still missing.
#pragma once

#include "engine/scene/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/ComponentPool.h"
#include "game/match3/play/MultiLevelGoals.h"

namespace QvMatch3 {

class GoalsPanelGoal : public Component {
 public:
  // Widgets for pieces that have no picture in the tuning.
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
  Ref<Animator> animator;  // may be null; has a state "Collected"

  void Init(const MultiLevelGoals::Goal& of);  // the goal must live as long as this shows it
  void UpdateCollectedCount();

  const MultiLevelGoals::Goal* goal() const { return goal_; }

  FIELDS(genericChipImage, chips, chipsTypes, widgetsToHide, collectedCount, completeTickMark, animator)

 private:
  const MultiLevelGoals::Goal* goal_ = nullptr;
  int shownCount_ = 0;
};

// Shows the open goals in a dialog. The words above them give praise only if little is missing.
void ShowOpenGoals(MultiLevelGoals& goals, ComponentPool& pool, Label* words);

}  // namespace QvMatch3
