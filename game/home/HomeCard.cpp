#include "game/home/HomeCard.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"

using Orvane::Utils::Localization;

void HomeCard::Init(const Content& content, Callback<> onClick) {
  content_ = content;
  onClick_ = std::move(onClick);
  QvUtil::ChangeText(titleLabel, Localization::GetTranslation(content.title));
  QvUtil::SetSprite(mainImage, content.picture);
  QvUtil::Hide(mainImage.get());  // until it is loaded
  ShowOnly(content.isPassed ? completeStyle.get() : content.isOpen ? nullptr : lockedStyle.get());
}

void HomeCard::ShowOnly(RectTransform* look) {
  QvUtil::Hide(widgetsToHide);
  QvUtil::Show(look);
  const bool isLocked = look && look == lockedStyle;
  QvUtil::SetColor(mainImage, isLocked ? lockedColor : Color());
  std::string words = Localization::GetTranslation(content_.description);
  if (isLocked) {
    words = QvFormat::Fill(Localization::GetTranslation("Finish {0} first!"),
                           {Localization::GetTranslation(content_.titleBefore)});
  }
  QvUtil::ChangeText(descriptionLabel, words);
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
  for (float time = 0; time < unlockAnimationDuration; time += co_await NextFrame{})
    QvUtil::SetColor(mainImage, LerpUnclamped(lockedColor, Color(), time / unlockAnimationDuration));
  QvUtil::SetColor(mainImage, Color());
}
