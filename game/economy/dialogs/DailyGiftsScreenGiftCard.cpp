#include "game/economy/dialogs/DailyGiftsScreenGiftCard.h"

#include "game/core/Localization.h"
#include "game/core/QvFormat.h"
#include "game/core/QvUtil.h"

void DailyGiftsScreenGiftCard::Init(int giftIndex, bool isSelected, bool isGot) {
  QvUtil::Hide(widgetsToHide);
  const auto place = static_cast<size_t>(giftIndex);
  if (place < sprites.size()) {
    QvUtil::SetSprite(image, sprites[place]);
    QvUtil::ChangeText(label, giftIndex + 1);
  } else {
    const std::string day = Orvane::Utils::Localization::GetTranslation("Day {0}");
    QvUtil::ChangeText(label, QvFormat::Fill(day, giftIndex + 1));
  }
  const bool shown[] = {!isSelected, isSelected, isGot};
  for (size_t i = 0; i < std::min(stateImages.size(), std::size(shown)); ++i) {
    QvUtil::SetActive(stateImages[i], shown[i]);
  }
}
