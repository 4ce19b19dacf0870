#include "game/home/HomeCard.h"

#include "game/core/Localization.h"
#include "game/core/QvUtil.h"

using Orvane::Utils::Localization;

void HomeCard::Init(const Content& content, Callback<> onClick) {
  onClick_ = std::move(onClick);
  QvUtil::ChangeText(titleLabel, Localization::GetTranslation(content.title));
  QvUtil::ChangeText(descriptionLabel, Localization::GetTranslation(content.description));
  QvUtil::SetSprite(mainImage, content.picture);
  QvUtil::Hide(mainImage.get());  // until it is loaded
  ShowOnly(content.isPassed ? completeStyle.get() : content.isOpen ? nullptr : lockedStyle.get());
}

void HomeCard::ShowOnly(RectTransform* look) {
  QvUtil::Hide(widgetsToHide);
  QvUtil::Show(look);
  QvUtil::SetColor(mainImage, look && look == lockedStyle ? lockedColor : Color());
}

void HomeCard::ShowLocked() {
  ShowOnly(lockedStyle);
}

void HomeCard::ShowOpenNotPassed() {
  ShowOnly(nullptr);
}

Steps HomeCard::PassedAnimation() {
  ShowOnly(passAnimation);
  co_await Seconds{passAnimationDuration};
}

Steps HomeCard::UnlockAnimation() {
  ShowOnly(unlockAnimation);
  co_await Seconds{unlockAnimationDuration};
}
