#include "game/match3/screens/PreGameDialogGoalsPrefab.h"

#include "game/core/QvUtil.h"
#include "game/match3/rendering/Icons.h"

namespace QvMatch3 {
namespace {

void Show(const PreGameDialogGoalsPrefab::VisualConfig& look, bool isShown, int count) {
  QvUtil::SetActive(look.image, isShown);
  QvUtil::SetActive(look.label, isShown);
  if (isShown) QvUtil::ChangeText(look.label, count);
}

}  // namespace

void PreGameDialogGoalsPrefab::Init(const GoalConfig& goal) {
  Sprite* icon = IconOf(*Match3Settings::instance(), goal.chipType, goal.itemColor);
  if (icon) QvUtil::SetSprite(genericIconWithText.image, icon);
  Show(genericIconWithText, icon, goal.collectCount);
  for (const NamedSprite& named : namedSprites)
    Show(named.iconWithText, !icon && named.Matches(goal), goal.collectCount);
}

}  // namespace QvMatch3
