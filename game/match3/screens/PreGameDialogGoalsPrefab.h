// One goal of the next stage: its picture, and how many pieces it needs.
#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Engine.h"
#include "game/match3/levels/LevelDefinition.h"

namespace QvMatch3 {

class PreGameDialogGoalsPrefab : public Component {
 public:
  struct VisualConfig {
    Ref<Image> image;
    Ref<Label> label;

    FIELDS(image, label)
  };

  // A picture for pieces that have none in the tuning.
  struct NamedSprite {
    ChipType chipType = ChipType::Chip;
    GoalType goalType = GoalType::CollectItems;
    ItemColor itemColor = ItemColor::Red;
    bool useItemColor = false;
    VisualConfig iconWithText;

    FIELDS(chipType, goalType, itemColor, useItemColor, iconWithText)

    bool Matches(const GoalConfig& goal) const {
      return goalType == goal.goalType && chipType == goal.chipType &&
             (!useItemColor || itemColor == goal.itemColor);
    }
  };

  VisualConfig genericIconWithText;
  std::vector<NamedSprite> namedSprites;

  void Init(const GoalConfig& goal);

  FIELDS(genericIconWithText, namedSprites)
};

}  // namespace QvMatch3
