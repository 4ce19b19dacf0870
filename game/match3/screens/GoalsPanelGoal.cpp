#include "game/match3/screens/GoalsPanelGoal.h"

#include "game/core/LineUp.h"
#include "game/core/Localization.h"
#include "game/core/QvUtil.h"
#include "game/match3/rendering/Icons.h"

namespace QvMatch3 {

using Orvane::Utils::Localization;

void GoalsPanelGoal::Init(const MultiLevelGoals::Goal& of) {
  goal_ = &of;
  QvUtil::Hide(widgetsToHide);
  const ChipType chipType = of.config.chipType;
  const ItemColor itemColor = of.config.itemColor;
  const Match3Settings* tuning = Match3Settings::instance();
  if (Sprite* icon = tuning ? IconOf(*tuning, chipType, itemColor) : nullptr) {
    QvUtil::SetSprite(genericChipImage, icon);
    QvUtil::Show(genericChipImage);
  } else {
    for (const ChipDescriptor& chip : chips)
      QvUtil::SetActive(chip.container, chipType == ChipType::Chip && chip.color == itemColor);
    for (const ChipTypeDescriptor& chip : chipsTypes)
      QvUtil::SetActive(chip.container, chip.chipType == chipType);
  }
  shownCount_ = goal_->RemainingCount();
  QvUtil::ChangeText(collectedCount, shownCount_);
  QvUtil::Hide(completeTickMark);
  QvUtil::Show(collectedCount);
}

void GoalsPanelGoal::UpdateCollectedCount() {
  const int left = std::max(goal_->RemainingCount(), 0);
  QvUtil::ChangeText(collectedCount, left);
  QvUtil::SetActive(collectedCount, left > 0);
  QvUtil::SetActive(completeTickMark, left == 0);
  if (std::exchange(shownCount_, left) != left && animator) animator->Play("Collected");
}

void ShowOpenGoals(MultiLevelGoals& goals, ComponentPool& pool, Label* words) {
  constexpr float close = 0.25f;
  QvUtil::ChangeText(words, Localization::GetTranslation(
                                goals.ShareLeft() <= close ? "So close! Still missing:" : "Still missing:"));
  pool.Clear();
  std::vector<GoalsPanelGoal*> row;
  for (const MultiLevelGoals::Goal* goal : goals.GetActiveGoals()) {
    auto* shown = pool.Next<GoalsPanelGoal>(true);
    if (!shown) break;
    shown->Init(*goal);
    row.push_back(shown);
  }
  pool.HideNotUsed();
  LineUp(row, Line::Column);
}

}  // namespace QvMatch3
