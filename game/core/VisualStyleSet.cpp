#include "game/core/VisualStyleSet.h"

#include "game/core/QvUtil.h"
#include "game/core/VisibilityHelper.h"

void VisualStyleSet::ObjectStyle::Apply() const {
  QvUtil::SetActive(visual, action == Action::Show);
}

void VisualStyleSet::ObjectStyle::Apply(VisibilityHelper& visibility) const {
  visibility.SetActive(visual, action == Action::Show);
}

void VisualStyleSet::Apply() const {
  for (const ObjectStyle& style : objects) style.Apply();
}

void VisualStyleSet::Apply(VisibilityHelper& visibility) const {
  for (const ObjectStyle& style : objects) style.Apply(visibility);
}
