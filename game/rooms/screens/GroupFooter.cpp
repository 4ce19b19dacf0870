#include "game/rooms/screens/GroupFooter.h"

#include "game/core/Localization.h"
#include "game/core/QvUtil.h"

void GroupFooter::Init(const DecoratingScene& scene) {
  const auto* group = enableFooter ? scene.CurrentGroup() : nullptr;
  const bool isNamed = group && QvUtil::HasText(group->title);
  QvUtil::SetActive(this, isNamed);
  if (isNamed) QvUtil::ChangeText(label, Orvane::Utils::Localization::GetTranslation(group->title));
}
